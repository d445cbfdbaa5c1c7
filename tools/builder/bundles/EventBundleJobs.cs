namespace Farlane.Builder;

/// <summary>
/// Packs each folder of recipes/events into the bundle that the content host serves beside the event's file. The mesh
/// "models/events/NAME" goes with it, where one is built.
/// </summary>
static class EventBundleJobs
{
    const string Recipes = "content/recipes/events";

    public static IEnumerable<Job> All()
    {
        foreach (string name in Directory.EnumerateDirectories(Recipes).Select(Path.GetFileName).OfType<string>())
        {
            Dictionary<string, string> places = PlacesOfFiles(name);
            string[] files = [.. places.Keys.Order(StringComparer.Ordinal)];
            string bundle = $"cdn/events/{name}_assetbundles/u5_{name.ToLowerInvariant()}_android.motra3d";
            yield return new($"events/{name}", ["tools/builder/bundles", .. files.Select(file => places[file])],
                to => to.Bytes(bundle, BundleJobs.Pack(name, files, file => places[file])));
        }
    }

    static Dictionary<string, string> PlacesOfFiles(string name)
    {
        string folder = $"{Recipes}/{name}";
        Dictionary<string, string> places = FolderFiles.In(folder, depth: SearchOption.AllDirectories)
            .ToDictionary(place => Path.GetRelativePath(folder, place).Replace('\\', '/'));
        string mesh = $"meshes/models/events/{name}.mesh";
        if (File.Exists(BundleRecipe.PlaceOf(mesh)))
            places[mesh] = BundleRecipe.PlaceOf(mesh);
        return places;
    }
}
