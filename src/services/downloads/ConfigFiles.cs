namespace Farlane.Services;

/// <summary>The configuration files. That of the feature flags is put together anew for each request.</summary>
public sealed class ConfigFiles
{
    const string Folder = "/config/1.13.0/", FlagsFile = "state_default.lson";

    readonly ServerFiles m_files;
    readonly Setting<Flag[]> m_flags;

    internal ConfigFiles(LocalServices services)
    {
        m_files = services.Files;
        m_flags = services.Switches.Field(
            "flag",
            "",
            "ROOT/KEY VALUE sets a feature flag at the next download; ROOT/KEY alone takes it out",
            ReadFlags,
            (present, given) => $"{present}\n{given}".Trim());
        services.Routes.Get(Hosts.Api, $"{Folder}*", request => Serve(request.Path[Folder.Length..]));
    }

    /// <summary>A feature adds its flags, on the listener's thread. Those of the switch come after it.</summary>
    public event Action<FlagText>? Composing;

    Reply Serve(string file)
    {
        string? authored = m_files.FindText($"config/{file}");
        if (file != FlagsFile || authored is null)
            return Reply.OfText(authored);
        var flags = new FlagText();
        flags.Append(authored);
        flags.Append(m_files.FindText("cdn/bundles.lson") ?? "");
        Composing?.Invoke(flags);
        foreach (Flag flag in m_flags.Value)
            flags.Set(flag.Root, flag.Key, flag.Value);
        return Reply.OfText(flags.ToString());
    }

    static Flag[] ReadFlags(string lines) => [.. lines.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(ReadFlag)];

    static Flag ReadFlag(string line)
    {
        string[] parts = line.Split(' ', 2);
        return parts[0].Split('/') is [{ Length: > 0 } root, { Length: > 0 } key]
            ? new Flag(root, key, parts.ElementAtOrDefault(1))
            : throw new FormatException("ROOT/KEY VALUE is wanted, or ROOT/KEY");
    }

    sealed record Flag(string Root, string Key, string? Value);
}
