/*
 * Lists the build jobs of two bosses: for each the whole meshes, the beaten ones, the weapons, and
 * the clips with the model. All only pairs paths with actions; the work starts when an action is
 * called with its Output. Shape reads the recipes anew at each call, so the actions share no
 * figure or machine.
 */
using Farlane.Characters;

namespace Farlane.Builder;

/// <summary>The bosses, whole and beaten, with their clips and weapons.</summary>
static class BossJobs
{
    const string Recipes = "content/recipes/bosses";
    const string Clips = "content/clips/bosses";
    const string Colours = "content/recipes/characters/palette.txt";
    const string Source = "tools/builder/bosses";
    const string Characters = "tools/builder/characters";
    const string Defeated = "-defeated";

    static readonly string[] s_names = ["vorlask", "ombrik"];
    static readonly string[] s_carving = [$"{Characters}/maker", $"{Characters}/ModelWriter.cs", $"{Source}/maker", $"{Source}/BossWriter.cs", Recipes, Colours];

    public static IEnumerable<Job> All()
    {
        foreach (string name in s_names)
        {
            // flight.txt comes first, because a clip can copy, mirror or hold only clips that were
            // read before it.
            string[] clips = [$"{Clips}/flight.txt", $"{Clips}/{name}.txt"];
            yield return new($"bosses/{name}", s_carving, to => Carve(to, name, suffix: ""));
            yield return new($"bosses/{name}{Defeated}", s_carving, to => Carve(to, name, Defeated));
            yield return new($"bosses/{name}-weapons", s_carving, to => CarveWeapons(to, name));
            yield return new($"bosses/{name}-clips", [.. s_carving, $"{Characters}/motion", $"{Source}/motion", .. clips], to => Animate(to, name, clips));
        }
    }

    /// <summary>
    /// The rider is built first, since the machine looks up his bones and head to place its pieces.
    /// For ombrik beaten the recipes are ombrik-defeated and ombrik-machine-defeated.txt.
    /// </summary>
    static BossFigure Shape(string name, string suffix)
    {
        var palette = new Palette(Colours);
        var rider = new Figure(Recipe.Load(Recipes, name + suffix, palette));
        return new BossFigure(rider, new Machine($"{Recipes}/{name}-machine{suffix}.txt", palette, rider));
    }

    static void Carve(Output to, string name, string suffix) => new BossWriter(to, name, Shape(name, suffix)).WriteMeshes(suffix);

    static void CarveWeapons(Output to, string name)
    {
        // No rider is given, so "on" in these recipes can name pieces but not bones.
        foreach (string weapon in (string[])["mine", "missile"])
            BossWriter.WriteWeapon(to, $"bosses/{name}/{weapon}", new Machine($"{Recipes}/{weapon}-{name}.txt", new Palette(Colours)));
    }

    static void Animate(Output to, string name, string[] files)
    {
        BossFigure boss = Shape(name, suffix: "");
        var writer = new BossWriter(to, name, boss);
        List<BossClip> clips = BossClip.ReadAll(files);
        // Bake adds frames to the clip's own lists and returns the same clip, so it must run just
        // once, before writing.
        foreach (BossClip clip in clips)
            writer.WriteClip(clip.Bake(boss));
        writer.WriteModel(clips.Select(clip => clip.Name));
    }
}
