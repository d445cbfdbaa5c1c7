using System.Numerics;
using System.Xml.Linq;
using Farlane.Characters;
using static Farlane.Builder.Markup;

namespace Farlane.Builder;

/// <summary>
/// All couriers have the same bones, so each of their templates is a common one with other measures: characters/NAME is the
/// bare figure on characters/rig, couriers/NAME the runner of a game on presentation/courier.
/// </summary>
sealed class CourierWriter(Output to, List<Clip> clips)
{
    public const string OwnTemplates = "content/prefabs/presentation/couriers";
    public const string Voices = "content/recipes/sound/effects/voices.txt";

    const string LeftGrip = "BipLeftBone", RightGrip = "BipRightBone";

    /// <summary>From wrist to palm, in the hand that the shield's gloves are modelled for.</summary>
    const float PalmInGlove = .073f;

    static readonly Bone[] s_bones = Enum.GetValues<Bone>();
    static readonly Vector3 s_eyesAboveNeck = new(0, .1f, 0);

    readonly string[] m_cast = [.. File.ReadLines(Voices).Where(line => line.StartsWith("cast ")).Select(line => line.Split(' ')[2])];

    public void WriteRig() => to.Template("characters/rig", Object("Rig",
        new XElement("ClipPlayer", Clips(""), Set("playAtStart", "run"), Set("softensCuts", "0.12")),
        Object("Body", Set("layer", "Runner"),
            new XElement("MeshRenderer", Set("material", "character"), Set("bones", s_bones.Select(bone => $"../{PathOf(bone)}")))),
        Object("LookAt"),
        Object("BoneRoot", Set("tag", "BoneRoot"), Branch(Bone.Root))));

    public void Write(Figure figure)
    {
        string name = figure.Name;
        XElement? run = figure.Gait is { } gait ? Run(gait) : null;
        to.Template($"characters/{name}", Object(name, Set("prefab", "characters/rig"), run, Measures(figure)));
        to.Template($"couriers/{name}", Object(name, Set("prefab", Basis(name)), Voice(figure), Colours(figure),
            Part("Mesh", run, Measures(figure), Gloves(figure.Skeleton), RolledUp(figure))));
        to.Text($"{BundleRecipe.PackedOnly}/scenes/character_{name.ToLowerInvariant()}.xml",
            $"<scene>\n  <object prefab=\"couriers/{name}\"/>\n</scene>\n");
    }

    /// <summary>A costume without a template of its own takes that of its wearer.</summary>
    static string Basis(string name) => new[] { name, name.Split('_')[0] }
        .Where(own => File.Exists($"{OwnTemplates}/{own}.xml")).Select(own => $"presentation/couriers/{own}").FirstOrDefault("presentation/courier");

    static IEnumerable<XElement> Colours(Figure figure)
    {
        Vector3 paint = figure.Signature * 255;
        string colour = $"#{(int)paint.X:X2}{(int)paint.Y:X2}{(int)paint.Z:X2}";
        yield return new XElement("KestroRenderManager", Set("trailColor", colour));
        yield return new XElement("MeshRenderer", Set("path", "Car/Model/Body/Paint"), Set("tint", colour));
    }

    /// <summary>A costume does not change the voice: Blix_Pirate speaks as blix.</summary>
    XElement Voice(Figure figure)
    {
        string cast = figure.Name.ToLowerInvariant().Split('_').FirstOrDefault(m_cast.Contains)
            ?? throw new RecipeError(Voices, 0, $"nobody in the cast speaks for {figure.Name}");
        XAttribute Lines(string member, int count) => Set(member, Enumerable.Range(1, count).Select(line => $"{cast}/m_{member}_{line}"));
        return new XElement("KestroAudioControl",
            Lines("voiceJump", 5),
            Lines("voiceCheer", 3),
            Lines("voiceDeathFall", 2),
            Lines("voiceDeathBounced", 2),
            Set("voiceDamage", $"{cast}/m_voiceDamage"));
    }

    XElement Run(Line gait)
    {
        if (!clips.Exists(clip => clip.Name == $"{gait.Style}/run"))
            throw gait.Wrong($"nobody knows how to run '{gait.Style}'");
        return new XElement("ClipPlayer", Clips(gait.Style));
    }

    XAttribute Clips(string gait)
        => Set("clips", clips.Where(clip => !clip.Name.Contains('/')).Select(clip => ClipOf(gait, clip.Name).Name));

    /// <summary>"heavy/run" in place of "run", where the gait has one of its own.</summary>
    Clip ClipOf(string gait, string name) => clips.Find(clip => clip.Name == $"{gait}/{name}") ?? clips.First(clip => clip.Name == name);

    static IEnumerable<XElement> Measures(Figure figure) =>
    [
        new XElement("MeshRenderer", Set("path", "Body"), Set("mesh", $"characters/{figure.Name}")),
        Part("LookAt", Set("position", figure.Skeleton[Bone.Head] + s_eyesAboveNeck)),
        .. s_bones.Select(bone => Part(PathOf(bone), Set("position", figure.Skeleton.Offset(bone)))),
    ];

    static IEnumerable<XElement> Gloves(Skeleton skeleton)
    {
        float size = Vector3.Distance(skeleton[Bone.HandL], skeleton.Tip(Bone.HandL)) / PalmInGlove;
        foreach ((Bone hand, string grip) in new[] { (Bone.HandL, LeftGrip), (Bone.HandR, RightGrip) })
            yield return Part($"{PathOf(hand)}/{grip}/Glove", Set("scale", new Vector3(size)));
    }

    static XElement RolledUp(Figure figure) => Part("Ball", Set("position", Vector3.UnitY * Ball.RadiusOf(figure)),
        new XElement("MeshRenderer", Set("mesh", $"balls/{figure.Name}")));

    static XElement Branch(Bone bone)
        => Object(Skeleton.NameOf(bone), Grip(bone), s_bones.Where(below => below != Bone.Root && Skeleton.ParentOf(below) == bone).Select(Branch));

    /// <summary>Where weapon and gloves are hung: the left one's y runs along the fingers, the right one's against them.</summary>
    static XElement? Grip(Bone bone) => bone switch
    {
        Bone.HandL => Object(LeftGrip, Set("rotation", "0 0 135")),
        Bone.HandR => Object(RightGrip, Set("rotation", "0 0 45")),
        _ => null,
    };

    static string PathOf(Bone bone) => $"{(bone == Bone.Root ? "BoneRoot" : PathOf(Skeleton.ParentOf(bone)))}/{Skeleton.NameOf(bone)}";
}
