using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

static class WorldJobs
{
    public static IEnumerable<Job> All() => [new("world/places", ["tools/builder/world"], MakePlaces)];

    static void MakePlaces(Output to)
    {
        ZoneStyle zone = Zones.Named("grass");
        var opening = new PlaceWriter(to, "opening");
        new Stage(zone, 0).Draw(opening, 0);
        opening.Save();
        var menu = new PlaceWriter(to, "menu");
        MenuPlace.Draw(menu, zone);
        menu.Save();
        to.Texture("clouds", Pattern.Clouds(1024, 512, 5));
        to.Texture("ripples", Pattern.Ripples(512));
    }
}
