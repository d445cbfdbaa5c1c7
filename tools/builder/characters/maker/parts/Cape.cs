using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Hangs on the scarf bones and so flies on its own.</summary>
sealed class Cape(Figure figure, Line line) : Cloth(figure, line)
{
    public override void Make()
    {
        float wide = Build.Chest * 1.05f * Line.Number("wide"), length = Line.Number("long") * .52f;
        var nape = V(0, Height(.93f), -Build.Chest * .74f - .03f);
        Vector3[] points = [.. Enumerable.Range(0, 5).Select(i => nape + V(0, -length * i / 4, -.035f * i - .01f))];
        Skeleton.SetChain(points, Flying);
        Solid cape = Put(new Solid(Colour, Flying) { Cell = .02f, Hold = .42f })
            .Add(new Tube(points, [wide, wide * 1.1f, wide * 1.22f, wide * 1.32f, wide * 1.36f], Vector3.Normalize(V(0, -.25f, 1)), .11f))
            .Keep(new Half(points[4] + V(0, .01f, 0), V(0, -1, 0)), .02f)
            .Keep(new Half(points[0] + V(0, .03f, 0), Vector3.UnitY), .03f);
        // The ribbon thins out to nothing at its sides; a hem is cut where it still has some body.
        foreach (float side in Sides)
            cape.Keep(new Half(points[0] + V(side * wide * .84f, 0, 0), V(side * length, wide * .3f, 0)), .008f);
        if (Line.Has("jagged"))
            for (int i = -2; i <= 2; i++)
                cape.Cut(new Egg(points[4] + V(i * wide * .52f, -.01f, 0), V(wide * .22f, .075f, .2f)), .006f);
        cape.Paint(new Half(points[4] + V(0, Line.Has("jagged") ? .1f : .055f, 0), Vector3.UnitY), Trim);
        if (Line.Has("vein"))
            cape.Paint(new Slab(points[0], V(.011f, 1, 1), .001f), Trim);
        PaintEmblem(cape);
        Put(new Solid(Trim, Bone.Chest) { Cell = .016f })
            .Add(new Hoop(V(0, Height(.95f) + Build.Neck * .4f, 0), Build.Chest * .72f, .03f, null, .9f));
    }
}
