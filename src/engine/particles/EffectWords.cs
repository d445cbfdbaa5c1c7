/*
 * Walks through the words of one line with the single position m_next. Methods that succeed move
 * it past what they took; Peek and failed attempts leave it, so optional words and numbers can be
 * tried in turn. Errors are made by Wrong, which adds file and line.
 */
using System.Globalization;

namespace Farlane.Engine;

/// <summary>The words of one line of a recipe, read one after the other.</summary>
sealed class EffectWords(string[] words, string file, int line, IReadOnlyDictionary<string, Vector3> palette)
{
    int m_next;

    public bool IsAtEnd => m_next >= words.Length;

    /// <summary>
    /// Empty at the end, so Takes and TryNumber simply fail there without asking IsAtEnd.
    /// </summary>
    public string Peek => IsAtEnd ? "" : words[m_next];

    public string Next() => IsAtEnd ? throw Wrong("a word is missing at the end") : words[m_next++];

    public bool Takes(string word)
    {
        if (Peek != word)
            return false;
        m_next++;
        return true;
    }

    /// <summary>
    /// The message names the word before, so at least one word must have been taken already.
    /// </summary>
    public float Number() => TryNumber(out float number) ? number : throw Wrong($"a number should follow '{words[m_next - 1]}'");

    public float Number(float otherwise) => TryNumber(out float number) ? number : otherwise;

    public float[] Numbers()
    {
        List<float> numbers = [Number()];
        while (TryNumber(out float next))
            numbers.Add(next);
        return [.. numbers];
    }

    public Vector3 Vector() => new(Number(), Number(), Number());

    /// <summary>One number, or the least and the most.</summary>
    public Between Between()
    {
        float low = Number();
        // A single number serves as both ends: "life 2" gives 2 to 2.
        return new(low, Number(low));
    }

    public OverLife OverLife() => new(Numbers());

    public Vector3 Colour() => palette.ContainsKey(Peek) ? palette[Next()] : throw Wrong($"'{Peek}' is no colour");

    public Vector3[] Colours()
    {
        List<Vector3> colours = [Colour()];
        while (palette.ContainsKey(Peek))
            colours.Add(Colour());
        return [.. colours];
    }

    /// <summary>
    /// Only makes the error; the caller has to throw it.
    /// </summary>
    public ContentError Wrong(string what) => new($"{file}({line}): {what}");

    bool TryNumber(out float number)
    {
        // Invariant culture keeps the point as decimal sign on every system.
        if (!float.TryParse(Peek, NumberStyles.Float, CultureInfo.InvariantCulture, out number))
            return false;
        m_next++;
        return true;
    }
}
