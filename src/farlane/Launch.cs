using Farlane.Engine;

namespace Farlane;

/// <summary>What the command line asks for.</summary>
sealed record Launch
{
    public const string Usage = "farlane [--size 1280x720] [--profile DIR] [--scene gallery_zones] [--frames N]\n"
        + "        [--services DIR] [--services-port N] [--service \"NAME VALUE\"] [--url TEXT]\n"
        + "        [--log info|warning|error]";

    public WindowSize? Size { get; init; }

    /// <summary>Folder of the player's own files, in place of the usual one.</summary>
    public string? Profile { get; init; }

    /// <summary>One scene in place of the game.</summary>
    public string? Scene { get; init; }

    /// <summary>Quits after so many pictures: to time the start, and to try it where nobody can close a window.</summary>
    public int Frames { get; init; } = int.MaxValue;

    /// <summary>Folder of the local services, in place of the one in the profile. Two profiles on one folder are two devices.</summary>
    public string? Services { get; init; }
    public int ServicesPort { get; init; }

    /// <summary>Lines for the switchboard.</summary>
    public string[] Switches { get; init; } = [];

    /// <summary>Lines of less weight are not printed.</summary>
#if DEVELOPMENT
    public LogLine.Weight Log { get; init; } = LogLine.Weight.Info;
#else
    public LogLine.Weight Log { get; init; } = LogLine.Weight.Warning;
#endif

    /// <summary>The window opens as the player has left it. Not where a size, a scene or a number of frames is asked for: that is the same each time.</summary>
    public bool KeepsWindow => Size is null && Scene is null && Frames == int.MaxValue;

    public static Launch Parse(string[] arguments) => arguments.Chunk(2).Aggregate(new Launch(), (launch, option) => option switch
    {
        ["--size", var size] => launch with { Size = WindowSize.Parse(size) },
        ["--profile", var folder] => launch with { Profile = folder },
        ["--scene", var scene] => launch with { Scene = scene },
        ["--frames", var frames] => launch with { Frames = int.Parse(frames) },
        ["--services", var folder] => launch with { Services = folder },
        ["--services-port", var port] when ushort.TryParse(port, out ushort number) => launch with { ServicesPort = number },
        ["--service", var line] => launch with { Switches = [.. launch.Switches, line] },
        ["--url", var address] => launch with { Switches = [.. launch.Switches, $"bridge.url {address}"] },
        ["--log", var weight] when Enum.TryParse(weight, ignoreCase: true, out LogLine.Weight least) => launch with { Log = least },
        _ => throw new FormatException($"Farlane does not understand \"{string.Join(' ', option)}\"."),
    });
}
