namespace Farlane.Builder;

/// <summary>One line of the list of bundles.</summary>
/// <param name="Stem">Its folder and the name of its file, up to the checksum.</param>
/// <param name="Key">What the game asks the host's list for.</param>
sealed record BundleRecipe(string Name, string Stem, string Key, bool IsHosted, string[] Files)
{
    public static BundleRecipe[] ReadAll(string file) =>
    [
        .. File.ReadLines(file)
            .Select((text, index) => (Words: text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries), Number: index + 1))
            .Where(line => line.Words.Length > 0)
            .Select(line => Read(line.Words) ?? throw new RecipeError(file, line.Number, "a name without '-', package or host, and files are wanted")),
    ];

    static BundleRecipe? Read(string[] words)
    {
        if (words is not [var path, "package" or "host", _, ..] || path.Contains('-'))
            return null;
        string name = Path.GetFileName(path);
        bool isHosted = words[1] == "host";
        if (words[2..] is ["language", var codes, var language, .. var files])
            return new(name, $"{path}-{codes.Replace(',', '_')}-android", $"{name} (language {language})", isHosted, FilesOf(files));
        return new(name, $"{path}-android", name, isHosted, FilesOf(words[2..]));
    }

    static string[] FilesOf(string[] words) => words is ["courier", var name]
        ? [$"meshes/characters/{name}.mesh", $"prefabs/couriers/{name}.xml", $"scenes/character_{name.ToLowerInvariant()}.xml"]
        : [.. words.Order(StringComparer.Ordinal)];
}
