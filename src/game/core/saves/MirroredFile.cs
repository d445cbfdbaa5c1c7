namespace Farlane.Game;

/// <summary>A text file of the player with a copy in another folder. When one of the two is damaged or gone, it is restored from the other.</summary>
sealed class MirroredFile(string name, string mirror)
{
    const string Damaged = ".bad";
    const int LargestBytes = 8 << 20;

    public string Name => name;
    public bool Exists => Files.MayExist(name);
    public bool HasAnyCopy => Exists || Files.MayExist(mirror);

    /// <summary>Both copies, then what was set aside of them.</summary>
    public string[] AllNames => [name, mirror, name + Damaged, mirror + Damaged];

    static IFiles Files => Loop.Doors.Files;

    /// <summary>Of one copy, as it is; empty when it is missing or cannot be opened.</summary>
    public static string ReadOrEmpty(IFiles files, string file, out Exception? refusal)
    {
        refusal = null;
        try
        {
            return files.MayExist(file) ? files.ReadText(file) : "";
        }
        catch (Exception fault) when (fault.IsFileFault())
        {
            refusal = fault;
            return "";
        }
    }

    public void Write(string text) => Write(Files, text);

    public void Write(IFiles files, string text)
    {
        files.WriteText(name, text);
        files.WriteText(mirror, text);
    }

    /// <summary>Null when both copies are damaged or gone. The parser throws a <see cref="FormatException"/> for a damaged text.</summary>
    /// <exception cref="IOException">No copy could be used, and one could not even be opened: it may be sound.</exception>
    public T? Read<T>(Func<string, T> parse) where T : class
    {
        Exception? refusal = null;
        foreach ((string copy, string twin) in ((string, string)[])[(name, mirror), (mirror, name)])
        {
            try
            {
                if (ReadOrSetAside(copy, parse) is not { } contents)
                    continue;
                if (refusal is null)
                    ProfileWrites.Try(() => Mend(twin, Files.Read(copy)));
                return contents;
            }
            catch (Exception fault) when (fault.IsFileFault())
            {
                Log.Warning($"{copy} cannot be opened: {fault.Message}");
                refusal = fault;
            }
        }
        return refusal is null ? null : throw new IOException(refusal.Message, refusal);
    }

    /// <summary>A damaged file is kept as NAME.bad, so that nothing written later destroys what a person might still rescue.</summary>
    public static T? ReadOrSetAside<T>(string file, Func<string, T> parse) where T : class
    {
        if (!Files.MayExist(file))
            return null;
        byte[] bytes = Files.Read(file);
        try
        {
            // People write the settings, and some editors and shells of Windows do so in UTF-16.
            using var text = new StreamReader(new MemoryStream(bytes));
            return bytes.Length <= LargestBytes ? parse(text.ReadToEnd()) : throw new FormatException("it is far too large");
        }
        catch (FormatException fault)
        {
            Log.Warning($"{file} is damaged and is set aside as {file}{Damaged}: {fault.Message}");
            if (ProfileWrites.Try(() => Files.Write(file + Damaged, bytes)))
                ProfileWrites.Try(() => Files.Delete(file));
            return null;
        }
    }

    static void Mend(string file, byte[] sound)
    {
        if (!Files.Exists(file) || !Files.Read(file).AsSpan().SequenceEqual(sound))
            Files.Write(file, sound);
    }
}
