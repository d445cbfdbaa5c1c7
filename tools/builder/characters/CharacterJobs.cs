using Farlane.Characters;

namespace Farlane.Builder;

/// <summary>The couriers, their clips and portraits, and what they ride and wear.</summary>
static class CharacterJobs
{
    public const string Portraits = "content/portraits";

    const string Recipes = "content/recipes/characters";
    const string Clips = "content/clips";
    const string PropClips = "content/clips/props";
    const string Source = "tools/builder/characters";

    // Carving takes nearly all of the time, so it hangs on as little as it can.
    static readonly string[] s_carving = [$"{Source}/maker", $"{Source}/ModelWriter.cs"];

    public static IEnumerable<Job> All()
    {
        string[] names = [.. File.ReadLines($"{Recipes}/order.txt").Where(line => line != "" && !line.StartsWith('#'))];
        foreach (string name in names)
            yield return new($"characters/{name}", [.. s_carving, $"{Recipes}/palette.txt", .. Recipe.Files(Recipes, name)], to => Carve(to, name));
        foreach (Prop prop in Props.All())
            yield return new($"props/{prop.Name}", [.. s_carving, $"{Source}/PropWriter.cs"], to => PropWriter.Write(to, prop.Carve()));
        foreach (string file in FolderFiles.In(PropClips, "*.txt").Select(Path.GetFileNameWithoutExtension).OfType<string>())
            yield return new($"clips/{file}", [$"{Source}/motion", $"{PropClips}/{file}.txt"], to => MakePropClips(to, file));
        yield return new("couriers/clips", [$"{Source}/maker", $"{Source}/motion", .. Clip.Files(Clips)], MakeClips);
        yield return new("couriers/templates", [Source, Recipes, CourierWriter.Voices, CourierWriter.OwnTemplates, .. Clip.Files(Clips)],
            to => MakeTemplates(to, names));
        yield return new("couriers/portraits", [$"{Source}/PortraitWriter.cs", Portraits], to => PortraitWriter.WriteAll(to, Portraits));
    }

    static void Carve(Output to, string name)
    {
        Figure figure = Shape(name);
        Model[] parts = Sculptor.CarveParts(figure);
        to.SkinnedMesh($"characters/{name}", Model.Join(figure.Skeleton, parts));
        to.JointedMesh($"balls/{name}", Ball.Roll(figure, parts), joints: 2);
    }

    static Figure Shape(string name) => new(Recipe.Load(Recipes, name, new Palette($"{Recipes}/palette.txt")));

    static void MakeClips(Output to)
    {
        foreach (Clip clip in Clip.ReadAll(Clips))
            ClipWriter.Write(to, clip.Bake());
    }

    static void MakePropClips(Output to, string file)
    {
        foreach (PropClip clip in PropClip.Load($"{PropClips}/{file}.txt"))
            ClipWriter.Write(to, file, clip);
    }

    static void MakeTemplates(Output to, string[] names)
    {
        var writer = new CourierWriter(to, Clip.ReadAll(Clips));
        writer.WriteRig();
        foreach (string name in names)
            writer.Write(Shape(name));
    }
}
