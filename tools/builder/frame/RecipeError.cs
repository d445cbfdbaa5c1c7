namespace Farlane.Builder;

/// <summary>A recipe that cannot be followed. Line 0 speaks of the whole file.</summary>
public sealed class RecipeError(string file, int line, string problem) : Exception(problem)
{
    public string Place => line > 0 ? $"{file}({line})" : file;
}
