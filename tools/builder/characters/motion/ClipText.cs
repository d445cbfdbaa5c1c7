using System.Globalization;
using Farlane.Builder;

namespace Farlane.Characters;

static class ClipText
{
    /// <summary>Hands on the words of each line; a line that cannot be followed stops all with its place.</summary>
    public static void Read(string file, Action<string[]> follow)
    {
        foreach ((int index, string text) in File.ReadLines(file).Index())
        {
            string[] words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words.Length > 0)
                    follow(words);
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException or IndexOutOfRangeException)
            {
                throw new RecipeError(file, index + 1, fault is FormatException ? fault.Message : $"\"{text.Trim()}\" cannot stand here");
            }
        }
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
