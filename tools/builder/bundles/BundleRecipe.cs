namespace Farlane.Builder;

/// <summary>One line of the list of bundles.</summary>
sealed record BundleRecipe(string Folder, string Name, bool IsHosted, string[] Files)
{
    /// <summary>Built files that the game must find in a bundle and nowhere else.</summary>
    public const string PackedOnly = "packed";

    static readonly string[] s_places = ["content", "build/content", $"build/content/{PackedOnly}"];

    /// <summary>As in a file's name: "uk", "us". None for a bundle that serves every language.</summary>
    public string[] LanguageCodes { get; init; } = [];

    /// <summary>The same as the game names them: "English_UK", "English_US".</summary>
    public string[] Languages { get; init; } = [];

    /// <summary>Its folder and the name of its file, up to the checksum.</summary>
    public string Stem => LanguageCodes.Length == 0 ? $"{Folder}/{Name}-android" : $"{Folder}/{Name}-{string.Join('_', LanguageCodes)}-android";

    /// <summary>What the game asks the host's list for. US English also stands in for the languages without a variant.</summary>
    public string Key => Languages.Length == 0 || Languages.Contains("English_US") ? Name : $"{Name} (language {string.Join('|', Languages)})";

    public string Type
    {
        get
        {
            if (Files.Contains($"scenes/{Name}.xml"))
                return "Scene";
            return Files.All(file => file.StartsWith("sounds/", StringComparison.Ordinal)) ? "Audio" : "Prefab";
        }
    }

    public static BundleRecipe[] ReadAll(string file) =>
    [
        .. File.ReadLines(file)
            .Select((text, index) => (Words: text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries), Number: index + 1))
            .Where(line => line.Words.Length > 0)
            .Select(line => Read(line.Words) is { Files.Length: > 0 } recipe
                ? recipe
                : throw new RecipeError(file, line.Number, "FOLDER/NAME without '-', package or host, and files are wanted")),
    ];

    public static string PlaceOf(string file) => s_places.Select(place => $"{place}/{file}").FirstOrDefault(File.Exists) ?? $"content/{file}";

    static BundleRecipe? Read(string[] words)
    {
        if (words is not [var path, "package" or "host", .. var rest] || path.Contains('-') || path.Split('/') is not [var folder, var name])
            return null;
        bool isHosted = words[1] == "host";
        if (rest is ["language", var codes, var languages, .. var files])
            return new(folder, name, isHosted, FilesOf(files)) { LanguageCodes = codes.Split(','), Languages = languages.Split(',') };
        return new(folder, name, isHosted, FilesOf(rest));
    }

    static string[] FilesOf(string[] words) => words is ["courier", var name]
        ? [$"meshes/characters/{name}.mesh", $"meshes/balls/{name}.mesh", $"prefabs/couriers/{name}.xml", $"scenes/character_{name.ToLowerInvariant()}.xml"]
        : [.. words.SelectMany(word => word.EndsWith('*') ? BeginningWith(word[..^1]) : [word]).Distinct().Order(StringComparer.Ordinal)];

    static IEnumerable<string> BeginningWith(string start)
        => s_places.Where(place => Directory.Exists(Path.GetDirectoryName($"{place}/{start}")))
            .SelectMany(place => FolderFiles.In(Path.GetDirectoryName($"{place}/{start}")!, depth: SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(place, file).Replace('\\', '/')))
            .Where(file => file.StartsWith(start, StringComparison.Ordinal));
}
