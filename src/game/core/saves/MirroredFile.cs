using System.Text;

namespace Farlane.Game;

/// <summary>A text file of the player with a copy in another folder, which stands in when the file is damaged or gone.</summary>
sealed class MirroredFile(string name, string mirror)
{
    const int LargestBytes = 8 << 20;

    public bool Exists => Files.Exists(name);

    static IFiles Files => Loop.Doors.Files;

    public void Write(string text) => Write(Files, text);

    public void Write(IFiles files, string text)
    {
        files.WriteText(name, text);
        files.WriteText(mirror, text);
    }

    /// <summary>Null when neither can be used. The parser throws a <see cref="FormatException"/> for a damaged text.</summary>
    public T? Read<T>(Func<string, T> parse) where T : class => ReadOrSetAside(name, parse) ?? ReadOrSetAside(mirror, parse);

    /// <summary>A damaged file is kept as NAME.bad, so that nothing written later destroys what a person might still rescue.</summary>
    public static T? ReadOrSetAside<T>(string file, Func<string, T> parse) where T : class
    {
        try
        {
            return Files.Exists(file) ? ParseOrSetAside(file, Files.Read(file), parse) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} cannot be used: {fault.Message}");
            return null;
        }
    }

    static T? ParseOrSetAside<T>(string file, byte[] bytes, Func<string, T> parse) where T : class
    {
        try
        {
            return bytes.Length <= LargestBytes ? parse(Encoding.UTF8.GetString(bytes)) : throw new FormatException("it is far too large");
        }
        catch (FormatException fault)
        {
            Files.Write(file + ".bad", bytes);
            Files.Delete(file);
            Log.Warning($"{file} is damaged and was set aside as {file}.bad: {fault.Message}");
            return null;
        }
    }
}
