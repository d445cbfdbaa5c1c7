/*
 * Lists the jobs that build the world: one for each zone, one for common models and one for
 * elements that zones share. A zone job builds road, banks, horizon and hazards, then a stretch
 * put together from copies of templates. All only describes the jobs; the building happens when a
 * job's function is called with its output.
 */
using System.Numerics;
using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

static class WorldJobs
{
    const string Source = "tools/builder/world";

    /// <summary>
    /// Zone jobs alone name the pieces file, as only MakeZone reads it. The index in Zones.Names
    /// becomes the variant of banks and horizon, so the order of the names matters.
    /// </summary>
    public static IEnumerable<Job> All() =>
    [
        .. Zones.Names.Select((name, index) => new Job($"world/{name}", [Source, PieceShape.File], to => MakeZone(to, Zones.Named(name), index))),
        new("world/models", [Source], ModelMaker.MakeCommon),
        new("world/elements", [Source], MakeElements),
    ];

    static void MakeZone(Output to, ZoneStyle zone, int variant)
    {
        var scenery = new SceneryWriter(to, zone);
        new RoadMaker(scenery, zone).Make(PieceShape.ReadAll());
        new BankMaker(scenery, zone, variant).Make();
        new HorizonMaker(to, scenery, zone, variant).Make();
        ModelMaker.MakeFor(zone, to);
        // Refers by name to the straights and the station that RoadMaker makes, hence the same
        // folder.
        MakeStretch(to, scenery.Folder, $"places/{zone.Name}");
    }

    /// <summary>A straight road from the origin into the mist, with its land and horizon: for scenes that have no track.</summary>
    static void MakeStretch(Output to, string folder, string name)
    {
        // The modules run through the six straights three times. Banks go from -2 to 4, two of
        // them behind the origin; adding Slices before the remainder keeps the number from being
        // negative, as -2 % 6 is -2 in C#.
        const int Modules = 18, Banks = 5;
        to.Assemble(name,
            Enumerable.Range(0, Modules).Select(i => Xml.Copy($"{folder}/straight_{i % RoadMaker.Straights}", Vector3.UnitZ * (i * TrackPiece.Module))),
            Enumerable.Range(-2, Banks + 2).Select(i => Xml.Copy($"{folder}/bank_{(i + BankMaker.Slices) % BankMaker.Slices}", Vector3.UnitZ * (i * BankMaker.SliceLength))),
            Xml.Copy($"{folder}/station"), Xml.Copy($"{folder}/backdrop"), Xml.Copy("world/sea"));
    }

    /// <summary>Sky, sea and reef, which all zones share.</summary>
    static void MakeElements(Output to)
    {
        to.Texture("clouds", Pattern.Clouds(1024, 512, 5));
        to.Texture("ripples", Pattern.Ripples(512));
        to.Texture("terrain_noise", Backdrop.TerrainNoise());
        to.Mesh("world/sea", Backdrop.Sea());

        to.Texture("world/light_net", Reef.LightNet());
        to.Mesh("world/reef_floor", Reef.Floor("#FFF0C4"), hasPattern: true);
        to.Mesh("world/fish", Reef.School("#FFE0A0", "#2C4C9C"));
        Mesh[] corals = [.. Reef.Corals("#F79AC4", "#FFAE6E", "#A58CF4"), Reef.Weed("#2E8B8B", "#A9E8A0")];
        // Each kind is one bed in three levels, which start at 0, 20 and 42.
        for (int kind = 0; kind < 3; kind++)
            to.Mesh($"world/coral_{kind}", [new(0, Reef.Bed(corals, kind, .1f)), new(20, Reef.Bed(corals, kind, .5f)), new(42, Reef.Bed(corals, kind, 1.1f))]);

        to.Mesh("world/cloud_floor", HighSky.Floor());
        to.Mesh("world/paper_bird", HighSky.PaperBird("#FFFDF4", "#3C69D6"));
        to.Mesh("world/mail_balloon", GrassZone.MailBalloon());
        // Fewer sides do further off: 14 at first, 9 from 70 and 6 from 190.
        for (int kind = 0; kind < 3; kind++)
            to.Mesh($"world/cloud_{kind}", [new(0, HighSky.Cloud(kind, sides: 14)), new(70, HighSky.Cloud(kind, sides: 9)), new(190, HighSky.Cloud(kind, sides: 6))]);
    }
}
