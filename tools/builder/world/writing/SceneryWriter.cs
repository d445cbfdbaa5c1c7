using System.Numerics;
using System.Xml.Linq;
using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>Writes the scenery of one zone below "world/ZONE": each mesh once, and templates of the parts that the game draws.</summary>
sealed class SceneryWriter(Output to, ZoneStyle zone)
{
    const string Paint = "track";
    const float PlainRoadFrom = 50;

    readonly Dictionary<object, string> m_meshes = new(ReferenceEqualityComparer.Instance);

    public string Folder => $"world/{zone.Name}";

    public void Template(string name, params object?[] parts) => to.Assemble($"{Folder}/{name}", parts);

    /// <summary>A material of the world's shader with a pattern.</summary>
    public void Material(string name, Pattern pattern, params string[] lines)
    {
        to.Texture($"{Folder}/{name}", pattern);
        to.Text($"materials/{Folder}/{name}.txt", string.Join('\n', ["shader world", "keyword PATTERN", $"texture pattern {Folder}/{name}", .. lines, ""]));
    }

    public string NameOf(Mesh mesh, bool hasPattern = false) => NameOf(mesh, () => [new(0, mesh)], hasPattern);

    public XElement Solid(Mesh mesh, Matrix4x4? place = null) => Part(NameOf(mesh), Paint, place);

    /// <summary>Small and flat: further off it would flicker.</summary>
    public XElement Detail(Mesh mesh, float seenUntil, Matrix4x4? place = null) => Part(NameOf(mesh, () => [new(0, mesh), new(seenUntil, new Mesh())]), "detail", place);

    /// <summary>Flat on the lanes, with the pavement's joints.</summary>
    public XElement Painted(Mesh marks, float seenUntil) => Part(NameOf(marks, () => [new(0, marks), new(seenUntil, new Mesh())], hasPattern: true), $"{Folder}/pavement");

    public XElement Turning(Mesh mesh, Matrix4x4 place, float turnsPerSecond) => Part(NameOf(mesh), Paint, place, ("turns", turnsPerSecond));

    public XElement?[] Road(TrackPiece road) => [Part(NameOf(road.Lanes, hasPattern: true), $"{Folder}/pavement"), Body(road), Shore(road.Shore)];

    public XElement RunningWater(Mesh water) => Part(NameOf(water, hasPattern: true), "shore");

    /// <summary>Land stays at the height of the sea, however high the road runs.</summary>
    public XElement?[] Land((Mesh Land, Mesh Shore) ground, bool bends = false)
        => [Part(NameOf(ground.Land), Paint, null, ("isOnSea", true), ("bends", bends)), Shore(ground.Shore, bends)];

    public XElement? Shore(Mesh skirt, bool bends = false)
    {
        if (skirt.Indices.Count == 0)
            return null;
        XElement part = Part(NameOf(skirt, hasPattern: true), "shore", null, ("isOnSea", true), ("bends", bends));
        part.Add(new XElement("ShoreLine"));
        return part;
    }

    public XElement?[] Prop(Prop prop, Matrix4x4 place, string material = Paint, float? bobs = null) =>
    [
        Part(NameOf(prop, () => LevelsOf(prop)), material, place, ("bobs", bobs)),
        prop.Turning is var (mesh, hub, speed)
            ? Part(NameOf(mesh, () => LevelsOf(new Prop(mesh, prop.Detail))), Paint, Matrix4x4.CreateTranslation(hub) * place, ("turns", speed))
            : null,
    ];

    static MeshFile.Level[] LevelsOf(Prop prop) => [.. prop.Levels.Select(level => new MeshFile.Level(level.From, level.Mesh))];

    /// <summary>For scenery that becomes objects of its own: along the track no component of a template runs.</summary>
    public XElement Moving(Ornament ornament)
    {
        XElement Moved(string component, params (string, object?)[] members) => Xml.Object(null, Xml.Of(component, members), Solid(ornament.Mesh));
        return Xml.Object(null, Xml.At(ornament.Pivot), ornament.Moves switch
        {
            Ornament.Motion.Swings => Moved("MeshRotate", ("rotationAmount", 22), ("rotationSpeed", 3), ("ignoreTimeScale", false)),
            Ornament.Motion.Wheels => Moved("RotationObject", ("axisRotation", 2), ("speedRotation", 70)),
            Ornament.Motion.Spins => Moved("RotationObject", ("axisRotation", 1), ("speedRotation", 120)),
            Ornament.Motion.Breathes => Moved("Squisher", ("offset", "0 1 0"), ("minScale", "0.88 0.88 0.88"), ("maxScale", "1.12 1.12 1.12")),
            _ => Circling(ornament.Mesh),
        });
    }

    /// <summary>A long piece keeps its bevels for longer: its near end may be close by when its middle is not.</summary>
    XElement Body(TrackPiece road) => road.FarBody is { } far
        ? Part(NameOf(road.Body, () => [new(0, road.Body), new(PlainRoadFrom + Length(road) * .7f, far)]), Paint)
        : Solid(road.Body);

    static float Length(TrackPiece road) => (road.Body.Bounds().High - road.Body.Bounds().Low).Z;

    XElement Circling(Mesh mesh)
    {
        const float Radius = 4;
        int[] arms = [0, 1, 2];
        string flyers = string.Join(", ", arms.Select(arm => $"Arm{arm}/Flyer"));
        return Xml.Object(null,
            Xml.Of("FlyingRotatedObjectController", ("targetTransform", ".."), ("flyingObjects", flyers), ("rotateTime", 4), ("selftRotateTime", 1000)),
            arms.Select(arm => Xml.Object($"Arm{arm}",
                Xml.At(Matrix4x4.CreateRotationY(arm * MathF.Tau / arms.Length)),
                Xml.Object("Flyer", Xml.At(new Vector3(-Radius, .5f * arm, 0)), Solid(mesh)))));
    }

    static XElement Part(string mesh, string material, Matrix4x4? place = null, params (string, object?)[] more)
        => Xml.Object(null, Xml.At(place ?? Matrix4x4.Identity), Xml.Of("SceneryMesh", [("mesh", mesh), ("material", material), .. more]));

    string NameOf(object thing, Func<MeshFile.Level[]> levels, bool hasPattern = false)
    {
        if (m_meshes.TryGetValue(thing, out string? name))
            return name;
        m_meshes[thing] = name = $"{Folder}/{m_meshes.Count}";
        to.Mesh(name, levels(), hasPattern);
        return name;
    }
}
