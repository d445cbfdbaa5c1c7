using System.Runtime.InteropServices;

namespace Farlane.Engine;

/// <summary>
/// Reads a clip as the builder writes it: seconds, whether it loops, the tracks (name, then turns, moves and sizes) and the
/// events (time, message, argument). Every list stands behind its count, every text behind its length.
/// </summary>
static class ClipFile
{
    internal static Clip Read(string name, byte[] bytes)
    {
        using var file = new BinaryReader(new MemoryStream(bytes));
        return new Clip
        {
            Name = name,
            Length = file.ReadSingle() is > 0 and var length ? length : throw new FormatException("it takes no time"),
            Outside = file.ReadBoolean() ? Clip.Wrap.Loop : Clip.Wrap.Once,
            Tracks = ReadList(file, ReadTrack),
            Events = ReadList(file, ReadEvent),
        };
    }

    static ClipTrack ReadTrack(BinaryReader file) => new(file.ReadString(), ReadKeys<Quaternion>(file), ReadKeys<Vector3>(file), ReadKeys<Vector3>(file));

    static Clip.Event ReadEvent(BinaryReader file) => new(file.ReadSingle(), file.ReadString(), Argument(file.ReadString()));

    static object? Argument(string text)
    {
        if (text == "")
            return null;
        return float.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out float number) ? number : text;
    }

    static T[] ReadList<T>(BinaryReader file, Func<BinaryReader, T> read) => [.. Enumerable.Range(0, ReadCount(file)).Select(_ => read(file))];

    static T[] ReadKeys<T>(BinaryReader file) where T : struct
    {
        var keys = new T[ReadCount(file)];
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(keys.AsSpan()));
        return keys;
    }

    static int ReadCount(BinaryReader file)
        => file.ReadInt32() is >= 0 and var count && count <= file.BaseStream.Length ? count : throw new FormatException("it counts more than it holds");
}
