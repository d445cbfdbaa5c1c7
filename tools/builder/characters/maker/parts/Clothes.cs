using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

sealed class Clothes(Figure figure, Line line) : Cloth(figure, line)
{
    public override void Make()
    {
        Action make = Line.Style switch
        {
            "jacket" or "sweater" or "shirt" or "vest" or "coat" or "suit" => new Top(Figure, Line).Make,
            "shorts" => () => Trousers(.33f),
            "trousers" => () => Trousers(.1f),
            "dungarees" => Dungarees,
            "skirt" => Skirt,
            "apron" => Apron,
            "belt" => BuckledBelt,
            "singlet" => Singlet,
            "cape" => new Cape(Figure, Line).Make,
            "armour" => Armour,
            "ruff" => PetalCollar,
            _ => throw Line.Wrong($"no clothes called '{Line.Style}'"),
        };
        make();
    }

    /// <param name="down">The height at which the legs end.</param>
    void Trousers(float down)
    {
        Put(new Solid(Colour, Bone.Pelvis, Bone.Spine) { Covers = true, Cell = .018f }).Add(new Padded(Figure.Torso, .013f))
            .Keep(new Half(V(0, Waist + .01f, 0), Vector3.UnitY), .01f);
        foreach (float side in Sides)
            Put(new Solid(Colour, Of(side, Bone.ThighL, Bone.ThighR), Of(side, Bone.CalfL, Bone.CalfR)) { Covers = true, Cell = .016f })
                .Add(new Padded(Figure.Leg(side), .014f * Line.Number("loose")))
                .Keep(new Half(V(0, down, 0), -Vector3.UnitY), .01f)
                .Paint(new Half(V(0, down + .028f, 0), Vector3.UnitY), Trim);
    }

    void Dungarees()
    {
        Trousers(.12f);
        Put(new Solid(Colour, Trunk) { Covers = true, Cell = .018f }).Add(new Padded(Figure.Torso, Loose * 1.4f))
            .Keep(new Half(V(0, Height(.52f), 0), Vector3.UnitY), .01f)
            .Paint(new Slab(V(0, Height(.42f), Build.Belly), V(.05f, .035f, .1f), .01f), Trim);
        foreach (float side in Sides)
            Put(new Solid(Colour, Trunk) { Cell = .014f }).Add(new Padded(Figure.Torso, Loose * 1.7f))
                .Keep(new Slab(V(side * Build.Chest * .52f, Height(.72f), 0), V(.021f, Build.Torso * .32f, .5f), .004f), .008f);
    }

    void Skirt()
    {
        float length = Line.Number("long"), hem = MathF.Max(Build.Hips, Build.Belly) + .085f * Line.Number("wide");
        Solid skirt = Put(new Solid(Colour, Bone.Pelvis, Bone.ThighL, Bone.ThighR) { Cell = .02f })
            .Add(new Drum(V(0, Waist - .02f, 0), hem, Build.Belly * .98f + .01f, .085f * length, .012f, null, .92f));
        for (int i = 0; i < 12; i++)
        {
            var way = Heading(i * 30);
            var low = V(way.X * hem * 1.03f, Waist - .12f * length, way.Z * hem * .95f);
            var high = V(way.X * Build.Belly * 1.05f, Waist + .07f, way.Z * Build.Belly);
            skirt.Cut(new Tube(low, high, .02f, .003f), .012f);
        }
        skirt.Paint(new Half(V(0, Waist - .068f * length, 0), Vector3.UnitY), Trim);
    }

    void Apron()
    {
        Put(new Solid(Colour, Trunk) { Cell = .018f }).Add(new Padded(Figure.Torso, Loose * 1.6f))
            .Keep(new Slab(V(0, Height(.3f), Build.Belly), V(Build.Belly * .8f, Build.Torso * .5f, Build.Belly), .03f), .01f)
            .Paint(new Slab(V(0, Height(.25f), Build.Belly), V(.07f, .04f, .1f), .01f), Trim);
        Belt(Trim, .02f, .85f);
        foreach (float side in Sides)
        {
            Vector3[] loop =
            [
                V(0, Waist + .02f, -Build.Belly - .02f),
                V(side * .06f, Waist + .05f, -Build.Belly - .05f),
                V(side * .085f, Waist, -Build.Belly - .04f),
            ];
            Put(new Solid(Trim, Bone.Pelvis) { Cell = .014f }).Add(new Tube(loop, [.016f, .03f, .02f], Vector3.UnitZ, .5f));
        }
    }

    void Belt(Vector3 colour, float high, float loose) => Put(new Solid(colour, Bone.Pelvis, Bone.Spine) { Cell = .016f, Gloss = .35f })
        .Add(new Padded(Figure.Torso, .026f * loose))
        .Keep(new Slab(V(0, Waist, 0), V(1, high, 1), .001f), .01f);

    void BuckledBelt()
    {
        float front = Figure.Depth(Waist, 1) + .03f;
        Belt(Colour, .03f, 1);
        Put(new Solid(Trim, Bone.Pelvis) { Cell = .012f, Gloss = .8f })
            .Add(new Slab(V(0, Waist, front), V(.042f, .036f, .016f), .01f))
            .Paint(new Slab(V(0, Waist, front + .03f), V(.022f, .017f, .05f), .003f), Colour);
    }

    void Singlet()
    {
        Put(new Solid(Colour, Trunk) { Covers = true, Cell = .018f }).Add(new Padded(Figure.Torso, Loose))
            .Cut(new Egg(V(0, Height(1.02f), .06f), V(Build.Chest * .8f, Build.Torso * .36f, .3f)), .01f)
            .Cut(new Half(V(0, Height(.9f), 0), V(0, -1, 0)), .01f)
            .Paint(new Slab(V(0, Height(.4f), 0), V(.045f, 1, 1), .001f, Turn(0, 0, 24)), Trim);
        Trousers(.4f);
    }

    void Armour()
    {
        Put(new Solid(Colour, Trunk) { Covers = true, Cell = .018f, Gloss = .75f }).Add(new Padded(Figure.Torso, Loose * 1.5f))
            .Keep(new Half(V(0, Waist, 0), -Vector3.UnitY), .012f)
            .Cut(new Half(V(0, Height(.93f), 0), -Vector3.UnitY), .01f)
            .Paint(new Slab(V(0, Height(.5f), 0), V(.016f, 1, 1), .001f), Trim)
            .Paint(new Half(V(0, Waist + .03f, 0), Vector3.UnitY), Trim);
        foreach (float side in Sides)
        {
            Vector3 shoulder = Anatomy.Shoulder(side), way = Anatomy.ArmWay(side);
            Put(new Solid(Colour, Of(side, Bone.ArmL, Bone.ArmR)) { Cell = .016f, Gloss = .75f })
                .Add(new Egg(shoulder + V(side * .012f, .012f, 0), V(.085f, .072f, .085f) * (Build.Arm / .05f)))
                .Keep(new Half(shoulder + way * .03f, way), .012f)
                .Paint(new Half(shoulder + way * .014f, -way), Trim);
        }
    }

    void PetalCollar()
    {
        var neck = V(0, Height(.97f) + Build.Neck * .5f, 0);
        for (int i = 0; i < 11; i++)
        {
            var way = Heading(i * 360f / 11);
            Vector3[] petal = [neck + way * .05f, neck + way * .15f + V(0, .005f, 0), neck + way * .215f * Line.Number("wide") + V(0, -.03f, 0)];
            Put(new Solid(i % 2 == 0 ? Colour : Trim, Bone.Chest) { Cell = .016f })
                .Add(new Tube(petal, [.035f, .068f, .025f], Vector3.UnitY, .35f));
        }
    }
}
