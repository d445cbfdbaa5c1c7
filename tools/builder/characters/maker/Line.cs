using System.Globalization;
using System.Numerics;
using Farlane.Builder;

namespace Farlane.Characters;

/// <summary>One line of a recipe: what, which kind, colours in order, and numbers or flags by name.</summary>
public sealed class Line(string word, string[] rest, Palette palette, string file, int number)
{
    readonly List<Vector3> m_colours = [.. rest.Where(palette.Knows).Select(t => palette[t])];

    public string Word => word;

    public string Style { get; } = rest.FirstOrDefault(t => !palette.Knows(t) && !IsNumber(t)) ?? "";

    public Vector3 Colour(int which, Vector3 otherwise) => which < m_colours.Count ? m_colours[which] : otherwise;

    public bool Has(string flag) => rest.Contains(flag);

    public float Number(string name, float otherwise = 1) => Numbers(name) is [var first, ..] ? first : otherwise;

    /// <summary>The numbers that follow a name, up to the next word.</summary>
    public float[] Numbers(string name) =>
        [.. rest.SkipWhile(t => t != name).Skip(1).TakeWhile(IsNumber).Select(t => float.Parse(t, CultureInfo.InvariantCulture))];

    public RecipeError Wrong(string problem) => new(file, number, problem);

    static bool IsNumber(string token) => float.TryParse(token, CultureInfo.InvariantCulture, out _);
}
