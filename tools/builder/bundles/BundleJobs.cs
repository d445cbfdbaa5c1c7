using System.IO.Compression;
using System.Xml.Linq;
using Farlane.Engine;

namespace Farlane.Builder;

/// <summary>Packs built content and writes the game's catalogue of it. bundles/ comes with the game, cdn/ is what the content host serves.</summary>
static class BundleJobs
{
    const string Recipes = "content/recipes/bundles.txt";

    /// <summary>The same content must give the same checksum.</summary>
    static readonly DateTimeOffset s_noTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static IEnumerable<Job> All()
    {
        BundleRecipe[] bundles = BundleRecipe.ReadAll(Recipes);
        yield return new("bundles/all", ["tools/builder/bundles", Recipes, .. bundles.SelectMany(bundle => bundle.Files).Select(BundleRecipe.PlaceOf)], to => Make(to, bundles));
    }

    static void Make(Output to, BundleRecipe[] bundles)
    {
        IEnumerable<string> hosted = bundles.AsParallel().AsOrdered().Select(bundle => Write(to, bundle)).OfType<string>();
        to.Text("cdn/bundles.lson", $"[content_management]\n{string.Join('\n', hosted)}\n");
        var catalogue = new XElement("AssetManager", new XElement("bundles", bundles.Select(Describe)));
        to.Text("prefabs/downloads/catalogue.xml", $"{new XElement("object", new XAttribute("name", "Catalogue"), catalogue)}\n");
    }

    static XElement Describe(BundleRecipe bundle)
    {
        const string Prefabs = "prefabs/";

        string[] templates = [.. bundle.Files.Where(file => file.StartsWith(Prefabs, StringComparison.Ordinal)).Select(file => file[Prefabs.Length..^".xml".Length])];
        return new XElement("bundle",
            new XAttribute("bundleName", bundle.Name),
            new XAttribute("type", bundle.Type),
            new XAttribute("sourcePath", Recipes),
            new XAttribute("destinationPath", $"bundles/{bundle.Folder}"),
            templates.Length == 0 ? null : new XAttribute("namedPrefabs", string.Join(", ", templates)),
            bundle.Languages.Length == 0 ? null : new XAttribute("language", string.Join(", ", bundle.Languages)),
            new XElement("platform", new XAttribute("google", bundle.IsHosted ? "DownloadFromCDN" : "IncludeInBuild")));
    }

    /// <summary>Answers the line that tells the game where the host keeps it; null for one in the package.</summary>
    static string? Write(Output to, BundleRecipe bundle)
    {
        byte[] bytes = Pack(bundle);
        if (!bundle.IsHosted)
        {
            to.Bytes($"bundles/{bundle.Stem}.motra3d", bytes);
            return null;
        }
        string file = $"bundles/{bundle.Stem}-{Checksum.Of(bytes)}.motra3d";
        to.Bytes($"cdn/{file}", bytes);
        return $"{bundle.Key} = {file}";
    }

    static byte[] Pack(BundleRecipe bundle) => Pack(bundle.Name, bundle.Files, BundleRecipe.PlaceOf);

    /// <param name="placeOf">Says where a file of the bundle lies in the project.</param>
    public static byte[] Pack(string name, string[] files, Func<string, string> placeOf)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            var contents = new XElement("bundle", new XAttribute("name", name), files.Select(file => new XElement("file", file)));
            Add(archive, "bundle.xml", System.Text.Encoding.UTF8.GetBytes(contents.ToString(SaveOptions.DisableFormatting)));
            foreach (string file in files)
                Add(archive, file, File.ReadAllBytes(placeOf(file)));
        }
        return packed.ToArray();
    }

    static void Add(ZipArchive archive, string name, byte[] bytes)
    {
        ZipArchiveEntry entry = archive.CreateEntry(name);
        entry.LastWriteTime = s_noTime;
        using Stream to = entry.Open();
        to.Write(bytes);
    }
}
