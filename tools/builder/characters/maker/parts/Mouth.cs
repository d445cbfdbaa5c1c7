using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>The calm mouth, and the two open ones that clips put in its place. Each is on a joint of its own.</summary>
sealed class Mouth : Part
{
    static readonly Vector3 s_lips = V(.28f, .14f, .17f), s_throat = V(.5f, .12f, .2f);

    readonly float m_height;
    readonly Vector3 m_middle;
    readonly Vector3 m_corner;

    /// <param name="height">In degrees, at the middle of the lips.</param>
    public Mouth(Figure figure, Line line, float height) : base(figure, line)
    {
        m_height = height;
        m_middle = OnHead(0, height);
        m_corner = OnHead(20, height + 7);
    }

    public override void Make()
    {
        if (Line.Has("grin"))
            Grin();
        else
            Smile();
    }

    void Smile()
    {
        Lips(Bone.Smile);
        Lips(Bone.Laugh);
        Open(Bone.Laugh, new Bitten(Oval(0, .92f, .85f), AboveLips()), Oval(-.75f, .5f, .42f));
        Open(Bone.Cry, Oval(-.1f, .54f, .66f), Oval(-.64f, .5f, .42f));
    }

    /// <summary>Open at rest, too.</summary>
    void Grin()
    {
        Vector3 mouth = OnHead(0, m_height + 2);
        var lip = new Half(mouth + V(0, .02f, 0) * R, -Vector3.UnitY);
        Egg At(float up, float wide, float tall) => new(mouth + V(0, up, 0) * R, V(wide, tall, .4f) * R);
        Open(Bone.Smile, new Bitten(At(0, .3f, .25f), lip), new Overlap(At(0, .28f, .23f), At(-.24f, .2f, .14f)));
        Open(Bone.Laugh, new Bitten(At(0, .38f, .34f), lip), At(-.34f, .2f, .16f));
        Open(Bone.Cry, At(-.08f, .34f, .28f), At(-.36f, .2f, .16f));
    }

    void Lips(Bone bone)
    {
        float[] thick = [.012f, .022f, .026f, .028f, .028f, .028f, .026f, .022f, .012f];
        var lips = new Vector3[thick.Length];
        for (int i = 0; i < lips.Length; i++)
        {
            float x = i / 4f - 1;
            lips[i] = OnHead(x * 20, m_height + 7 * x * x, -.004f);
        }
        Put(new Solid(s_lips, bone) { Cell = .009f }).Add(new Tube(lips, [.. thick.Select(radius => radius * R)]));
    }

    /// <summary>Measured by the way from the middle of the lips to their corner.</summary>
    Egg Oval(float up, float wide, float tall) => new(m_middle + V(0, up * m_corner.X, 0), V(wide * m_corner.X, tall * m_corner.X, .4f * R));

    Egg AboveLips()
    {
        float tall = .5f * R, rise = 1 - (m_corner.Y - m_middle.Y) / tall;
        return new(m_middle + V(0, tall, 0), V(m_corner.X / MathF.Sqrt(1 - rise * rise), tall, R));
    }

    /// <summary>It lies on the skin like paint.</summary>
    void Open(Bone bone, Shape shape, Shape tongue)
    {
        Skeleton.Set(bone, m_middle, m_middle);

        // At rest it has the light of the skin around it; a short muzzle would hide the other two in its own shade.
        Vector3 facing = bone == Bone.Smile ? Vector3.Normalize(Figure.Skull.Slope(OnHead(0, m_height - 6))) : Vector3.UnitZ;
        Put(new Solid(s_throat, bone) { Cell = .011f, Coarseness = .3f, Facing = facing * 3 })
            .Add(shape).Keep(new Padded(Figure.Skull, .015f * R)).Paint(tongue, Tongue);
    }
}
