using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Jackets, sweaters, shirts, vests, coats and the upper half of suits.</summary>
sealed class Top(Figure figure, Line line) : Cloth(figure, line)
{
    bool IsCoat => Line.Style == "coat";
    bool IsVest => Line.Style == "vest";
    bool IsOpen => IsVest || IsCoat;

    /// <summary>Where it ends, unless it has a coat's tails.</summary>
    float Hem => Line.Style switch
    {
        "vest" => Waist + .02f,
        "suit" => Height(-.1f),
        _ => Waist - .035f,
    };

    public override void Make()
    {
        Solid top = Cut();
        Decorate(top);
        if (!Line.Has("bare"))
            Collar();
        if (IsVest)
            return;
        foreach (float side in Sides)
            Sleeve(side);
    }

    Solid Cut()
    {
        Solid top = Put(new Solid(Colour, Trunk) { Covers = !IsOpen, Cell = .018f }).Add(new Padded(Figure.Torso, Loose));
        if (IsCoat)
            top.Add(Tails(), .03f);
        else
            top.Keep(new Half(V(0, Hem, 0), -Vector3.UnitY), .012f);
        top.Cut(new Half(V(0, Height(.95f), 0), V(0, -1, .1f)), .01f);
        if (IsOpen)
            top.Cut(new Slab(V(0, Height(.3f), Build.Belly + .05f), V(Build.Chest * .34f, Build.Torso, Build.Belly), .02f), .012f);
        return top;
    }

    Drum Tails()
    {
        float hem = MathF.Max(Build.Hips, Build.Belly) + .06f;
        return new Drum(V(0, Waist - .06f, -.012f), hem, Build.Belly + .015f, .11f, .015f, null, .95f);
    }

    void Decorate(Solid top)
    {
        top.Paint(new Half(V(0, IsCoat ? Waist - .14f : Hem + .028f, 0), Vector3.UnitY), Trim);
        if (Line.Has("striped"))
            for (int i = 0; i < 4; i++)
                top.Paint(new Slab(V(0, Height(.28f + i * .18f), 0), V(1, .018f, 1), .001f), Trim);
        if (Line.Has("zip"))
            top.Paint(new Slab(V(0, Height(.5f), .3f), V(.012f, 1, .3f), .001f), Trim);
        if (Line.Has("sash"))
            top.Paint(new Slab(V(0, Height(.5f), 0), V(.034f, 1, 1), .001f, Turn(0, 0, -38)), Trim);
        PaintEmblem(top);
    }

    void Collar() => Put(new Solid(Trim, Bone.Chest) { Cell = .015f })
        .Add(new Hoop(V(0, Height(.94f) + Build.Neck * .4f, .004f), Build.Chest * .6f, .024f, null, .9f, 1.15f));

    void Sleeve(float side)
    {
        Vector3 shoulder = Anatomy.Shoulder(side), elbow = Anatomy.Elbow(side), way = Anatomy.ArmWay(side);
        var end = Line.Has("short") ? Vector3.Lerp(shoulder, elbow, .75f) : Vector3.Lerp(elbow, Anatomy.Wrist(side), .85f);
        var colour = Line.Has("two") ? Trim : Colour;
        Put(new Solid(colour, Of(side, Bone.ArmL, Bone.ArmR), Of(side, Bone.ForearmL, Bone.ForearmR)) { Covers = true, Cell = .016f })
            .Add(new Padded(Figure.Arm(side), Loose * .95f))
            .Add(new Egg(shoulder + way * .02f, new(Build.Arm * 1.15f + Loose)), .03f)
            .Keep(new Half(end, way), .012f)
            .Paint(new Half(end - way * .026f, -way), Trim);
    }
}
