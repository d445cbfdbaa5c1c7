/*
 * Turns a text file of settings into a Material. Read splits the file into lines and hands the
 * words of each line, together with the one Material being filled, to Apply, which picks the
 * setting by the pattern of the words. Lines take effect from top to bottom, so a second "shader"
 * or "queue" line replaces the first. A line that fails to parse ends the reading with a
 * ContentError that names file and line.
 */
using System.Globalization;

namespace Farlane.Engine;

/// <summary>
/// Reads materials/NAME.txt. A line each: "shader world", "queue 2100", "keyword PATTERN", "texture pattern NAME",
/// "value tint #FFC42E", "value scroll 0 0.5", "twoSided", "onTop", "onlyFront", "noShadow". A line that begins with # is a comment.
/// </summary>
static class MaterialReader
{
    /// <summary>
    /// Null means that there is no such file. A bad line throws instead, so a half-filled material
    /// is not returned.
    /// </summary>
    internal static Material? Read(string name)
    {
        string file = $"materials/{name}.txt";
        if (!ContentFiles.Exists(file))
            return null;
        var material = new Material { Name = name };
        string[] lines = ContentFiles.ReadText(file).Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            try
            {
                // Trimming also takes the '\r' of Windows line ends off the last word. A blank
                // line leaves an empty array, which Apply skips.
                Apply(lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries), material);
            }
            catch (Exception problem) when (problem is FormatException or OverflowException or ContentError)
            {
                throw new ContentError($"{file}({i + 1}): \"{lines[i].Trim()}\" cannot stand here: {problem.Message}");
            }
        }
        return material;
    }

    static void Apply(string[] words, Material material)
    {
        switch (words)
        {
            // Only a '#' at the start of the first word makes a comment; "queue 2100 # late" has
            // too many words and ends in default.
            case [] or [['#', ..], ..]:
                break;
            case ["shader", string shader]:
                material.Shader = shader;
                break;
            case ["queue", string queue]:
                material.Queue = int.Parse(queue, CultureInfo.InvariantCulture);
                break;
            case ["keyword", string keyword]:
                material.Switch(keyword, true);
                break;
            case ["texture", string uniform, string texture]:
                material.Set(uniform, Assets.Load<Texture>(texture));
                break;
            // Has to stand before the case with numbers, which would match "#FFC42E" as a single
            // number and fail in float.Parse.
            case ["value", string uniform, ['#', ..] colour]:
                material.Set(uniform, Colour.Parse(colour));
                break;
            case ["value", string uniform, .. { Length: >= 1 and <= 4 } numbers]:
                material.Set(uniform, Numbers(numbers));
                break;
            case ["twoSided"]:
                material.IsTwoSided = true;
                break;
            case ["onTop"]:
                material.IsOnTop = true;
                break;
            case ["onlyFront"]:
                material.ShowsOnlyFront = true;
                break;
            case ["noShadow"]:
                material.CastsShadow = false;
                break;
            default:
                throw new FormatException("a line is shader, queue, keyword, texture, value, twoSided, onTop, onlyFront or noShadow, with what belongs to it");
        }
    }

    static Vector4 Numbers(string[] words)
    {
        // Components without a word stay 0: "value scroll 0 0.5" gives (0, 0.5, 0, 0).
        Vector4 value = default;
        for (int i = 0; i < words.Length; i++)
            value[i] = float.Parse(words[i], CultureInfo.InvariantCulture);
        return value;
    }
}
