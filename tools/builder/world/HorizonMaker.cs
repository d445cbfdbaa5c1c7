using System.Numerics;
using System.Xml.Linq;
using Farlane.Meshes;
using Farlane.World;
using static Farlane.Builder.MotionWriter;

namespace Farlane.Builder;

/// <summary>What stands far away and travels with the camera: islands with their trees, the hill folk, and all that floats.</summary>
sealed class HorizonMaker(Output output, SceneryWriter to, ZoneStyle zone, int variant)
{
    const string Paint = "far";
    const int TriesForTrees = 60;

    static readonly (float Angle, float Distance, float Radius, int Slices, float Height)[] s_islands =
    [
        (-34, 205, 34, 5, 5), (-17, 330, 60, 6, 9), (9, 420, 75, 6, 11), (27, 240, 40, 5, 7), (-52, 260, 55, 5, 8), (48, 320, 70, 6, 10),
        (66, 230, 40, 5, 6), (-72, 215, 40, 4, 6), (94, 330, 62, 6, 9), (-97, 340, 66, 6, 10), (118, 240, 46, 5, 7), (-125, 250, 50, 5, 7), (172, 300, 60, 5, 8),
    ];

    static readonly Vector3[] s_overTheRoad =
    [
        new(-16, 23, 74), new(15, 27, 96), new(30, 34, 150), new(-38, 36, 160), new(7, 40, 190), new(-8, 31, 130), new(22, 20, 64),
    ];
    static readonly Vector3[] s_overTheHorizon = [new(-70, 92, 420), new(88, 108, 460), new(8, 122, 520)];

    readonly Random m_random = new(5 + variant);

    public void Make()
    {
        to.Material("terrain", Backdrop.TerrainSlices(zone), "keyword RISES_FAR", "noShadow", "queue 2050");
        MakeHillGrowth();
        MakeDancers();
        XElement? borrowedFigures = zone.Name == "beach" ? new XElement("BeachScenisFogwumble") : null;
        to.Template("backdrop", borrowedFigures, s_islands.Select((_, index) => Island(index)).ToList(), zone.Floating.Select(Floating).ToList());
    }

    XElement Island(int index)
    {
        (float angle, float distance, float radius, int slices, float height) = s_islands[index];
        (float x, float z) = MathF.SinCos(float.DegreesToRadians((angle + variant * 5) * (variant % 2 == 0 ? 1 : -1)));
        Mesh land = Backdrop.Island(zone, radius * zone.HillWidth, zone.HillsFloat ? 4 : slices, m_random.Next(1000), height * zone.HillHeight).Land;
        float lift = zone.HillsFloat ? 8 + distance * .06f + m_random.NextSingle() * 26 : 0;
        XElement[] folk = Folk(index, Backdrop.SummitOf(land), radius * zone.HillWidth * 1.3f, lift);
        return Xml.Object($"Island{index}", Xml.At(new Vector3(x * distance, lift, z * distance)),
            Xml.Of("MeshRenderer", ("mesh", to.NameOf(land.Append(Trees(land, radius)))), ("material", Paint)), new XElement("BackgroundScenics"), folk);
    }

    /// <summary>Large trees on the far hills: without them nothing tells how far away they are.</summary>
    Mesh Trees(Mesh island, float radius)
    {
        var trees = new Mesh();
        float summit = island.Bounds().High.Y;
        for (int i = 0; i < TriesForTrees; i++)
        {
            // The tops of the slices are fans: first corner in the middle, the others on the rim.
            int triangle = m_random.Next(island.TriangleCount) * 3;
            (Vector3 middle, Vector3 a, Vector3 b) = island.Corners(triangle);
            bool isFlat = island.Vertices[island.Indices[triangle]].Normal.Y > .99f && island.Vertices[island.Indices[triangle + 1]].Normal.Y > .99f;
            bool isSummit = middle.Y > summit - .1f;
            if (!isFlat || middle.Y < 0 || (zone.HillsFloat && !isSummit))
                continue;
            Vector3 place = Vector3.Lerp(middle, (a + b) / 2, isSummit ? .5f + .4f * m_random.NextSingle() : .94f);
            trees.Append(zone.BankProps[m_random.Next(zone.BankProps.Length)].Particle, BankMaker.Standing(place, 1.1f + radius * .012f, m_random));
        }
        return trees;
    }

    /// <summary>For the terrain's hills, which a flight sees from near: larger than on the banks, as if they were further off.</summary>
    void MakeHillGrowth()
    {
        const int Kinds = 4;
        for (int kind = 0; kind < Kinds; kind++)
        {
            Mesh growth = zone.BankProps[kind].Particle.Copy().Scaled(2).At(0, -.6f, 0);
            output.Mesh($"{to.Folder}/hill_{kind}", [new(0, growth), new(90, growth.Coarser(1.8f))]);
        }
    }

    object?[] Floating(Prop prop, int index) => zone.FloatsFar
        ? to.Prop(prop, Matrix4x4.CreateRotationY(.2f * index - .2f) * Matrix4x4.CreateTranslation(s_overTheHorizon[index % s_overTheHorizon.Length]), "aurora")
        : to.Prop(prop, Matrix4x4.CreateRotationY(.5f + index) * Matrix4x4.CreateTranslation(s_overTheRoad[index % s_overTheRoad.Length]), Paint, bobs: 1);

    /// <summary>Two dance on the summit of a near hill, one waves from another, and two chase each other round its foot.</summary>
    XElement[] Folk(int island, Vector3 summit, float shoreline, float lift)
    {
        Matrix4x4 Running(float degrees) =>
            Matrix4x4.CreateRotationY(-MathF.PI / 2)
            * Matrix4x4.CreateTranslation(0, Backdrop.WaterY - lift, -shoreline)
            * Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));
        return island switch
        {
            0 =>
            [
                Figure(0, "DANCING", 1f, Matrix4x4.CreateTranslation(summit + new Vector3(-5, 0, -3))),
                Figure(1, "DANCING", .85f, Matrix4x4.CreateTranslation(summit + new Vector3(6, 0, -4))),
            ],
            3 => [Figure(1, "WAVE", 1.15f, Matrix4x4.CreateTranslation(summit)), Figure(0, "CHASE_FRONT", .8f, Running(0)), Figure(1, "CHASE_BEHIND", .95f, Running(24))],
            _ => [],
        };
    }

    XElement Figure(int dancer, string action, float size, Matrix4x4 place) => Xml.Object(null, new XAttribute("prefab", $"{to.Folder}/dancer_{dancer}"),
        Xml.At(Matrix4x4.CreateScale(size) * place), Xml.Of("FogwumbleMotionControl", ("fogwumbleAction", action), ("originChase", ".."), ("runSpeed", 9)));

    void MakeDancers()
    {
        Dancer.Limb[] limbs = Enum.GetValues<Dancer.Limb>();
        Motion Doing(Pastime pastime) => new($"{pastime}", Dancer.Round, Loops: true,
            [("Body", time => Dancer.BodyIn(pastime, time)), .. limbs.Select(limb => ($"{limb}", (Func<float, Pull>)(time => Dancer.LimbIn(limb, pastime, time))))]);
        XElement animator = Animator(output, $"{to.Folder}/dancer", [.. Enum.GetValues<Pastime>().Select(Doing)]);
        Dancer[] dancers =
        [
            new(zone.KerbOne, zone.KerbOne.Lighter(.35f), "#F6D2AC", zone.KerbTwo),
            new(zone.KerbTwo.Darker(.12f), zone.KerbTwo, "#D9A684", zone.KerbOne),
        ];
        foreach ((int index, Dancer dancer) in dancers.Index())
        {
            string mesh = $"{to.Folder}/dancer_{index}";
            output.Mesh(mesh, [new(0, dancer.Figure.Mesh, dancer.Figure.Bones)], bones: limbs.Length);
            to.Template($"dancer_{index}",
                Xml.Of("MeshRenderer", ("mesh", mesh), ("material", Paint), ("bones", string.Join(", ", limbs.Select(limb => $"Body/{limb}")))),
                new XElement(animator),
                Xml.Object("Body", limbs.Select(limb => Xml.Object($"{limb}", Xml.At(Dancer.Pivots[(int)limb])))));
        }
    }
}
