/*
 * Writes hazards, pickups, signs and enemies as meshes with levels for distance, then templates
 * that refer to those meshes by name. MakeFor covers what depends on a zone, MakeCommon the rest.
 * Most meshes go through Shown, which writes the levels and returns the renderer; things with
 * moving parts hang further renderers or bones on named child objects. Those names tie objects to
 * motions, so they have to agree within a method.
 */
using System.Numerics;
using System.Xml.Linq;
using Farlane.Meshes;
using Farlane.World;
using static Farlane.Builder.MotionWriter;

namespace Farlane.Builder;

/// <summary>All that stands on the road, as meshes and as templates of the same names below "models". Gameplay wraps them.</summary>
static class ModelMaker
{
    const string Paint = "track";
    const float ThreeLanes = 8.8f, BevelsGoAt = 60, BevelSize = .17f;

    /// <summary>By then it has sunk into the sea at the far end of the mist.</summary>
    const float GoneAt = 185;

    /// <summary>
    /// Closes each list of levels here: from 185 on an empty mesh takes over, so nothing is drawn.
    /// </summary>
    static readonly MeshFile.Level s_gone = new(GoneAt, new Mesh());

    public static void MakeFor(ZoneStyle zone, Output to)
    {
        string folder = $"models/hazards/{zone.Name}";
        (string, Func<HazardTrim, float, Mesh>)[] walls = [("short", Hazards.ShortWall), ("medium", Hazards.MediumWall), ("tall", Hazards.TallWall)];
        foreach ((string kind, Func<HazardTrim, float, Mesh> wall) in walls)
        {
            Plain(to, $"{folder}/{kind}_wall", wall(zone.Trim, Hazards.OneLane));
            Plain(to, $"{folder}/{kind}_wall_wide", wall(zone.Trim, ThreeLanes));
        }
        MakeSolidWall(to, $"{folder}/solid_wall", zone.Trim);
        to.Assemble($"{folder}/mine", Shown(to, $"{folder}/mine", Hazards.Mine(zone.Trim)), Turning(axis: 1, speed: 70));

        string sign = $"models/signs/{zone.Name}";
        Mesh board = Mesh.Join(Pickups.DistanceSign(zone), Pickups.DistancePlate().Paint(Signal.Ivory));
        to.Assemble(sign, Shown(to, sign, board), Xml.Object("Number", Xml.At(Pickups.DistanceNumber)));
    }

    public static void MakeCommon(Output to)
    {
        Plain(to, "models/hazards/spike_pit", Hazards.SpikePit());
        for (int i = 0; i < 4; i++)
            Plain(to, $"models/hazards/shard_{i}", Hazards.Shard(i));
        Plain(to, "models/pickups/star_ring", Pickups.StarRing());
        Plain(to, "models/pickups/capsule", Pickups.Capsule());
        MakeDashPad(to, "models/pickups/dash_pad");
        Plain(to, "models/signs/weather_vane", Pickups.WeatherVane());
        Plain(to, "models/signs/billboard", Billboard.Frame());
        MakeRing(to, "models/pickups/ring");
        MakeSpring(to, "models/pickups/spring");
        MakeSpringSign(to, "models/pickups/spring_sign");
        foreach (Keeper keeper in Enemies.All)
            MakeKeeper(to, $"models/enemies/{keeper.Name}", keeper);
    }

    /// <summary>
    /// Shown runs as an argument, so the mesh is written before the template that names it.
    /// </summary>
    static void Plain(Output to, string name, Mesh mesh) => to.Assemble(name, Shown(to, name, mesh));

    /// <summary>Far off, hazards and helpers keep their form; only their bevels go.</summary>
    static XElement Shown(Output to, string name, Mesh mesh)
    {
        // The full mesh serves from 0, the coarser one from 60 and the empty one from 185.
        to.Mesh(name, [new(0, mesh), new(BevelsGoAt, mesh.Coarser(BevelSize)), s_gone]);
        return Renderer(name, Paint);
    }

    static XElement Renderer(string mesh, string material, string? bones = null) => Xml.Of("MeshRenderer", ("mesh", mesh), ("material", material), ("bones", bones));

    /// <summary>
    /// Wheels are child objects with meshes of their own, so that each turns about its hub while
    /// the wall stands still. The first is the object Wheel0 with the mesh solid_wall_wheel_0.
    /// </summary>
    static void MakeSolidWall(Output to, string name, HazardTrim trim) => to.Assemble(name,
        Shown(to, name, Hazards.SolidWall(trim)),
        Hazards.SolidWallWheels(trim).Select((wheel, index) => Xml.Object(
            $"Wheel{index}",
            Xml.At(wheel.Hub),
            Shown(to, $"{name}_wheel_{index}", wheel.Mesh),
            Turning(axis: 2, wheel.Speed))));

    /// <summary>So many degrees a second, about y (1) or z (2).</summary>
    static XElement Turning(int axis, float speed) => Xml.Of("RotationObject", ("axisRotation", axis), ("speedRotation", speed));

    static void MakeRing(Output to, string name)
    {
        to.Mesh(name, [new(0, Pickups.RingMesh), s_gone]);
        to.Assemble(name, Renderer(name, "ring"));
    }

    static void MakeSpring(Output to, string name)
    {
        (Mesh drum, Mesh coil, Mesh cushion) = Pickups.Spring();
        // A state loops just when it names no successor. Coil and cushion follow the same stretch:
        // the cushion rises by CoilHeight times what the coil grows, so it keeps to the coil's
        // top.
        Motion Moving(string state, float seconds, string? then, Func<float, float> stretch) => new(state, seconds, Loops: then is null,
            [("Coil", time => new Pull(Growth: new(0, stretch(time), 0))), ("Cushion", time => new Pull(Move: new(0, Pickups.CoilHeight * stretch(time), 0)))], then);
        // Idle is one whole sine in 1.2 seconds, so the loop closes without a jump. Triggered
        // bounces three times in a second, touching 0 at 1/3, 2/3 and 1; its first peak, near 1/6,
        // is about 3 * .56 = 1.7. It ends at 0, where idle begins. The objects Coil and Cushion
        // must keep the names used in Moving.
        to.Assemble(name,
            Animator(to, name,
                Moving("idle", 1.2f, null, time => .12f * MathF.Sin(time / 1.2f * MathF.Tau)),
                Moving("Triggered", 1, "idle", time => 3 * MathF.Abs(MathF.Sin(time * 3 * MathF.PI)) * MathF.Exp(-3.5f * time))),
            Xml.Object("Drum", Shown(to, $"{name}_drum", drum)),
            Xml.Object("Coil", Xml.At(Vector3.UnitY * Pickups.CoilFoot), Shown(to, $"{name}_coil", coil)),
            Xml.Object("Cushion", Shown(to, $"{name}_cushion", cushion)));
    }

    static void MakeDashPad(Output to, string name)
    {
        // The arrows are a separate mesh because they need another material and a texture, which
        // goes by the mesh's name.
        to.Mesh($"{name}_arrows", [new(0, Pickups.RunningArrows()), s_gone], hasPattern: true);
        to.Texture($"{name}_arrows", Pickups.ArrowsOfLight());
        to.Assemble(name, Shown(to, name, Pickups.DashPad()), Xml.Object("Arrows", Renderer($"{name}_arrows", "running_arrows")));
    }

    static void MakeSpringSign(Output to, string name)
    {
        to.Mesh($"{name}_picture", [new(0, Pickups.SpringPicture()), s_gone], hasPattern: true);
        to.Assemble(name, Shown(to, name, Pickups.SpringSign()), Xml.Object("Picture", Renderer($"{name}_picture", "sign")));
    }

    static void MakeKeeper(Output to, string name, Keeper keeper)
    {
        int[] parts = [.. Enumerable.Range(0, keeper.Parts.Length)];
        // Idle and walk loop; left, right and attack lead back to idle; any other act does
        // neither. Body and each part have a track that asks the keeper for the pose at a given
        // time.
        Motion Acting(Act act) => new(act.ToString().ToLowerInvariant(), Keeper.RecordedFor(act), Loops: act is Act.Idle or Act.Walk,
            [("Body", time => keeper.BodyIn(act, time)), .. parts.Select(part => ($"Part{part}", (Func<float, Pull>)(time => keeper.PartIn(part, act, time))))],
            Then: act is Act.Left or Act.Right or Act.Attack ? "idle" : null);
        XElement animator = Animator(to, name, [.. keeper.Acts.Select(Acting)]);
        animator.SetAttributeValue("scattersLoops", true);
        // One path for each part, in the order of part numbers. Parts on the floor stay outside
        // Body, so its movement leaves them alone: with two parts, the second on the floor, this
        // gives "Body/Part0, Part1". The objects assembled at the end must form the same tree.
        string bones = string.Join(", ", parts.Select(part => keeper.Parts[part].IsOnFloor ? $"Part{part}" : $"Body/Part{part}"));
        IEnumerable<XElement> Parts(bool isOnFloor) => parts
            .Where(part => keeper.Parts[part].IsOnFloor == isOnFloor)
            .Select(part => Xml.Object($"Part{part}", Xml.At(keeper.Parts[part].Pivot)));

        foreach ((string form, Func<Figure, Figure> paint) in new (string, Func<Figure, Figure>)[] { (name, figure => figure), ($"{name}_golden", Keeper.Gilded) })
        {
            (Figure near, Figure far) = (paint(keeper.Near), paint(keeper.Far));
            to.Mesh(form, [new(0, near.Mesh, near.Bones), new(BevelsGoAt, far.Mesh, far.Bones), s_gone], bones: parts.Length);
            // Both forms use the motions written once under the plain name. Each gets its own copy
            // of the animator element, since an XElement has a single parent.
            to.Assemble(form, Renderer(form, "keeper", bones), new XElement(animator), Xml.Object("Body", Parts(isOnFloor: false)), Parts(isOnFloor: true));
        }
    }
}
