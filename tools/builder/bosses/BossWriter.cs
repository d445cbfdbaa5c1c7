/*
 * Turns a carved boss or weapon into meshes, clip tracks and a tree of template objects. A
 * weapon's size is worked into its vertices and positions, while a boss keeps the recipe's measure
 * and is scaled by his template. Mesh joints and renderer paths must agree in order with the joint
 * numbers in BossFigure: bones and then Face for the rider, Body for the vehicle. Clips must be
 * baked with the same boss before WriteClip.
 */
using System.Numerics;
using System.Xml.Linq;
using Farlane.Characters;
using static Farlane.Builder.Markup;

namespace Farlane.Builder;

/// <summary>Writes one boss below bosses/NAME: meshes, clips and the template "model", an object for each joint and spot.</summary>
sealed class BossWriter(Output to, string name, BossFigure boss)
{
    const float FarCoarseness = 4;

    // Metres from the camera. A boss is far while he fires and lays mines, and near for his entrance and the blows.
    const float BossIsFarFrom = 23;
    /// <summary>
    /// Not divided by a scale as the boss's distance is, since a weapon's vertices are already at
    /// full size.
    /// </summary>
    const float WeaponIsFarFrom = 18;

    static readonly Bone[] s_bones = Enum.GetValues<Bone>();

    Machine Machine => boss.Machine;

    /// <summary>A weapon is a template of stiff parts.</summary>
    public static void WriteWeapon(Output to, string name, Machine weapon)
    {
        // A Pivot is a place in the whole weapon, so the parent's is taken off: height 1.5 on a
        // parent at 1, with Size 2, gives 1.
        XElement Branch(Piece piece) => Object(piece.Name,
            Set("position", (piece.Pivot - (piece.Parent?.Pivot ?? Vector3.Zero)) * weapon.Size),
            piece.Solids.Count > 0 ? Renderer(piece) : null,
            weapon.Pieces.Where(below => below.Parent == piece).Select(Branch));

        XElement Renderer(Piece piece)
        {
            to.NearAndFarMesh($"{name}/{piece.Name}", Carve(piece, coarseness: 1), Carve(piece, FarCoarseness), WeaponIsFarFrom, joints: []);
            return new XElement("MeshRenderer", Set("mesh", $"{name}/{piece.Name}"), Set("material", "gear"));
        }

        Model Carve(Piece piece, float coarseness)
        {
            Model model = BossFigure.CarveAlone(piece, coarseness);
            // The object already stands at the pivot; without the subtraction that offset would
            // count twice.
            for (int i = 0; i < model.Positions.Length; i++)
                model.Positions[i] = (model.Positions[i] - piece.Pivot) * weapon.Size;
            return model;
        }

        // The tree is walked from the first piece, so the others must descend from it to be
        // written.
        to.Template(name, Branch(weapon.Pieces[0]));
    }

    public void WriteMeshes(string suffix)
    {
        IEnumerable<Vector3> riderJoints = s_bones.Select(bone => boss.Skeleton[bone]).Concat(boss.Face.Select(piece => piece.Pivot));
        // The distance is put into the mesh's own measure: Size 2 and RiderSize 1.25 turn 23
        // metres into 9.2.
        Write("rider", boss.CarveRider, Machine.Size * Machine.RiderSize, riderJoints);
        Write("vehicle", boss.CarveVehicle, Machine.Size, boss.Body.Select(piece => piece.Pivot));

        void Write(string part, Func<float, Model> carve, float scale, IEnumerable<Vector3> joints)
            => to.NearAndFarMesh($"bosses/{name}/{part}{suffix}", carve(1), carve(FarCoarseness), BossIsFarFrom / scale, joints);
    }

    public void WriteClip(BossClip clip)
    {
        // Only Root and Pelvis carry moves; the other bones get an empty list and just turn.
        ClipWriter.Track OfBone(Bone bone) => new(Skeleton.NameOf(bone),
            [.. clip.Rider.Select(pose => pose[bone])],
            bone is Bone.Root or Bone.Pelvis ? [.. clip.Rider.Select(pose => bone == Bone.Root ? pose.RootMove : pose.HipsMove)] : [],
            []);

        ClipWriter.Track OfPiece(Piece piece, int index) => new(piece.Name,
            [.. clip.Pieces.Select(frame => frame[index].Turn)],
            [.. clip.Pieces.Select(frame => frame[index].Move)],
            [.. clip.Pieces.Select(frame => frame[index].Size)]);

        ClipWriter.Track[] tracks = [.. s_bones.Select(OfBone), .. Machine.Pieces.Select(OfPiece)];
        // Events copied from another clip are added behind those already there, so the list need
        // not be in order of time.
        ClipWriter.Write(to, $"bosses/{name}/{clip.Name}", clip.Length, clip.Loops, tracks, [.. clip.Events.OrderBy(told => told.Time)]);
    }

    public void WriteModel(IEnumerable<string> clips) => to.Template($"bosses/{name}/model", Object("Model",
        new XElement("ClipPlayer", Set("clips", clips.Select(clip => $"bosses/{name}/{clip}")), Set("softensCuts", "0.12")),
        Branch(boss.Body[0])));

    XElement Branch(Piece piece)
    {
        bool isTop = piece == boss.Body[0];
        // A face piece on a bone is measured from that bone at rest, another piece from its
        // parent, the top one from zero.
        Vector3 origin = piece.Bone is { } bone ? boss.Skeleton[bone] : piece.Parent?.Pivot ?? Vector3.Zero;
        // Size is set once, at the top, and reaches everything below, so positions stay unscaled.
        // The recipe must have a "rider" line, as Saddle tells where the rider hangs.
        return Object(piece.Name,
            Set("position", piece.Pivot - origin),
            isTop ? Set("scale", new Vector3(Machine.Size)) : null,
            isTop ? Renderer("BossVehicleRenderer", "vehicle", boss.Body.Select(PathOf)) : null,
            piece == Machine.Saddle!.Parent ? Rider(Machine.Saddle) : null,
            Machine.Spots.Where(spot => spot.Parent == piece).Select(Place),
            Machine.Pieces.Where(below => below.Parent == piece).Select(Branch));
    }

    XElement Branch(Bone bone) => Object(Skeleton.NameOf(bone),
        Set("position", boss.Skeleton.Offset(bone)),
        s_bones.Where(below => below != Bone.Root && Skeleton.ParentOf(below) == bone).Select(Branch),
        boss.Face.Where(piece => piece.Bone == bone).Select(Branch));

    /// <summary>
    /// RiderSize acts inside the machine's Size, so the rider is shown at their product, the scale
    /// that WriteMeshes reckons with.
    /// </summary>
    XElement Rider(Spot saddle) => Object(saddle.Name,
        Set("position", saddle.Place - saddle.Parent.Pivot),
        Set("scale", new Vector3(Machine.RiderSize)),
        Renderer("BossRenderer", "rider", s_bones.Select(PathOf).Concat(boss.Face.Select(PathOf))),
        Branch(Bone.Root));

    XElement Place(Spot spot) => Object(spot.Name,
        Set("position", spot.Place - spot.Parent.Pivot),
        spot.Effect is null ? null : new XElement("ParticleSystem", Set("effect", spot.Effect)));

    /// <summary>It sits beside the root of its joints, so that its bounds go wherever a clip carries the mesh.</summary>
    XElement Renderer(string tag, string mesh, IEnumerable<string> joints) => Object(tag,
        Set("tag", tag),
        new XElement("MeshRenderer", Set("mesh", $"bosses/{name}/{mesh}"), Set("material", "character"), Set("bones", joints)));

    string PathOf(Bone bone) => $"{(bone == Bone.Root ? ".." : PathOf(Skeleton.ParentOf(bone)))}/{Skeleton.NameOf(bone)}";

    string PathOf(Piece piece)
    {
        // A piece on a bone has no Parent, so this is asked first; otherwise it would pass for the
        // top piece.
        if (piece.Bone is { } bone)
            return $"{PathOf(bone)}/{piece.Name}";
        // The vehicle's renderer is a child of the top piece, which is therefore ".."; a piece Arm
        // on it is "../Arm".
        return piece.Parent is null ? ".." : $"{PathOf(piece.Parent)}/{piece.Name}";
    }
}
