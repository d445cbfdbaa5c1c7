/*
 * Turns the words of a line into typed values on demand. Value 0 is the word after the key, and
 * the converters all fetch through Word, so a missing value fails with file and line just as a
 * malformed one does.
 */
using System.Globalization;

namespace Farlane.Game;

/// <summary>One line of a file under content/track: a key and its values. Whatever is wrong with it is told with file and line.</summary>
public sealed record TrackLine(string File, int Number, string[] Words)
{
    public string Key => Words[0];
    public int ValueCount => Words.Length - 1;

    /// <summary>
    /// Only makes the error; the caller has to throw it.
    /// </summary>
    public ContentError Error(string problem) => new($"{File}({Number}): {problem}");

    public ContentError UnknownKey() => Error($"\"{Key}\" means nothing here");

    public string Word(int index = 0) => index < ValueCount ? Words[index + 1] : throw Error($"\"{Key}\" needs at least {index + 1} value(s)");

    public float Float(int index = 0)
        => float.TryParse(Word(index), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : throw NotA("number", index);

    public int Int(int index = 0) => int.TryParse(Word(index), CultureInfo.InvariantCulture, out int value) ? value : throw NotA("whole number", index);

    public float Weight() => Float() > 0 ? Float() : throw Error("a weight is above 0");

    public Vector3 Vector(int index = 0) => new(Float(index), Float(index + 1), Float(index + 2));

    public bool YesOrNo() => Word() is "yes" or "no" ? Word() == "yes" : throw NotA("yes or no", 0);

    /// <summary>
    /// TryParse also accepts bare numbers, even undefined ones such as "99"; IsDefined turns those
    /// away.
    /// </summary>
    public T Choice<T>(int index = 0)
        where T : struct, Enum
        => Enum.TryParse(Word(index), ignoreCase: true, out T value) && Enum.IsDefined(value) ? value : throw NotA(typeof(T).Name, index);

    /// <summary>
    /// Asks for at least one value, so a bare key fails in Word instead of giving an empty
    /// sequence.
    /// </summary>
    public IEnumerable<T> Choices<T>()
        where T : struct, Enum
        => Enumerable.Range(0, Math.Max(1, ValueCount)).Select(Choice<T>);

    ContentError NotA(string kind, int index) => Error($"\"{Word(index)}\" is no {kind}");
}
