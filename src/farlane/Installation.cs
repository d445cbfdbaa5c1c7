using Farlane.Engine;

namespace Farlane;

/// <summary>Where the game's files lie on this machine, wherever it was started from.</summary>
public static class Installation
{
    /// <summary>The nearest folder at or above the program that holds the content; the builder's own has no shaders.</summary>
    /// <exception cref="ContentError"/>
    public static string Folder => field ??= Find();

    /// <summary>What people write, then what the builder makes of it.</summary>
    public static string[] Content => [Path.Combine(Folder, "content"), Path.Combine(Folder, "build", "content")];

    /// <summary>The game runs from its sources, where somebody may be editing it.</summary>
    public static bool IsWorkshop => File.Exists(Path.Combine(Folder, "Farlane.slnx"));

    /// <summary>The player's own files.</summary>
    public static string Profile
        => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Farlane");

    public static string ServicesOf(string profile) => Path.Combine(profile, "user", "services");

    /// <exception cref="ContentError">A folder of the content is not there.</exception>
    public static void Check()
    {
        if (Array.Find(Content, folder => !Directory.Exists(folder)) is { } folder)
            throw Missing(folder);
    }

    static ContentError Missing(string folder) => new($"Farlane cannot start because its folder {folder} is missing. Please install it again.");

    static string Find()
    {
        for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "shaders")))
                return folder.FullName;
        throw Missing(Path.Combine(AppContext.BaseDirectory, "content"));
    }
}
