using System.Numerics;
using System.Xml.Linq;
using Farlane.Characters;
using static Farlane.Builder.Markup;

namespace Farlane.Builder;

/// <summary>
/// All couriers have the same bones, so each of their templates is a common one with other measures: characters/NAME is the
/// bare figure on characters/rig, couriers/NAME the runner of a game on presentation/courier.
/// </summary>
sealed class CourierWriter(Output to)
{
    static readonly Bone[] s_bones = Enum.GetValues<Bone>();
    static readonly Vector3 s_eyesAboveNeck = new(0, .1f, 0);

    public void WriteRig(IEnumerable<string> clips) => to.Template("characters/rig", Object("Rig",
        new XElement("ClipPlayer", Set("clips", clips), Set("playAtStart", "run"), Set("softensCuts", "0.12")),
        Object("Body", Set("layer", "Runner"),
            new XElement("MeshRenderer", Set("material", "character"), Set("bones", s_bones.Select(bone => $"../{PathOf(bone)}")))),
        Object("LookAt"),
        Object("BoneRoot", Set("tag", "BoneRoot"), Branch(Bone.Root))));

    public void Write(Figure figure)
    {
        to.Template($"characters/{figure.Name}", Object(figure.Name, Set("prefab", "characters/rig"), Measures(figure)));
        to.Template($"couriers/{figure.Name}", Object(figure.Name, Set("prefab", "presentation/courier"), Part("Mesh", Measures(figure))));
        to.Text($"scenes/character_{figure.Name.ToLowerInvariant()}.xml", $"{new XElement("scene", new XElement("object", Set("prefab", $"couriers/{figure.Name}")))}\n");
    }

    static IEnumerable<XElement> Measures(Figure figure) =>
    [
        new XElement("MeshRenderer", Set("path", "Body"), Set("mesh", $"characters/{figure.Name}")),
        Part("LookAt", Set("position", figure.Skeleton[Bone.Head] + s_eyesAboveNeck)),
        .. s_bones.Select(bone => Part(PathOf(bone), Set("position", figure.Skeleton.Offset(bone)))),
    ];

    static XElement Branch(Bone bone)
        => Object(Skeleton.NameOf(bone), Grip(bone), s_bones.Where(below => below != Bone.Root && Skeleton.ParentOf(below) == bone).Select(Branch));

    /// <summary>Where weapon and gloves are hung: the left one's y runs along the fingers, the right one's against them.</summary>
    static XElement? Grip(Bone bone) => bone switch
    {
        Bone.HandL => Object("BipLeftBone", Set("rotation", "0 0 135")),
        Bone.HandR => Object("BipRightBone", Set("rotation", "0 0 45")),
        _ => null,
    };

    static string PathOf(Bone bone) => $"{(bone == Bone.Root ? "BoneRoot" : PathOf(Skeleton.ParentOf(bone)))}/{Skeleton.NameOf(bone)}";
}
