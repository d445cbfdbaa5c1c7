namespace Farlane.Engine;

/// <summary>
/// A large sign of folded paper that faces the eye. It is cut from corners and not taken from the texture, so that its edge is as sharp
/// in a large window as in a small one.
/// </summary>
sealed class ParticleCutout
{
    /// <summary>Width of the dark edge round a sign that reaches out to 1.</summary>
    const float Edge = .05f;

    /// <summary>Shades as in the texture.</summary>
    const float Ink = .06f, Shaded = .5f, Lit = .72f, White = 1;

    [Kept]
    static readonly ParticleCutout
        s_bang = new(Spikes(11, .56f), middle: .6f, isHole: false, side => side % 2 == 0),
        s_gear = new(Teeth(8, .76f), middle: .58f, isHole: true, side => side % 4 != 3),
        s_breach = new(Spikes(12, .82f), middle: .72f, isHole: true, side => side % 2 == 0),
        s_pinwheel = new(Blades(7, .46f), middle: .2f, isHole: false, side => side % 3 == 1);

    /// <summary>They lie side by side, so that the sign also fades in one piece.</summary>
    public (Vector2[] Corners, float Shade)[] Parts { get; }

    public static ParticleCutout? Named(string name) => name switch
    {
        "bang" => s_bang,
        "gear" => s_gear,
        "breach" => s_breach,
        "pinwheel" => s_pinwheel,
        _ => null,
    };

    /// <param name="rim">Clockwise.</param>
    /// <param name="middle">Its size as a share of the whole. It is a hole, or else white.</param>
    /// <param name="isLit">Tells which folds catch the light.</param>
    ParticleCutout(Vector2[] rim, float middle, bool isHole, Func<int, bool> isLit)
    {
        var parts = new List<(Vector2[], float)>();
        Vector2[] inside = Scaled(middle);
        Band(Widened(rim, Edge), rim, _ => Ink);
        Band(rim, inside, side => isLit(side) ? Lit : Shaded);
        if (isHole)
            Band(inside, Widened(inside, -Edge), _ => Ink);
        else
            Band(inside, Scaled(0), _ => White);
        Parts = [.. parts];

        Vector2[] Scaled(float size) => [.. rim.Select(corner => corner * size)];

        void Band(Vector2[] outer, Vector2[] inner, Func<int, float> shade)
        {
            for (int side = 0; side < outer.Length; side++)
            {
                int next = (side + 1) % outer.Length;
                parts.Add(([outer[side], outer[next], inner[next], inner[side]], shade(side)));
            }
        }
    }

    /// <summary>No two alike: a blow is no flower.</summary>
    static Vector2[] Spikes(int count, float waist)
    {
        var rim = new Vector2[count * 2];
        for (int i = 0; i < count; i++)
        {
            rim[i * 2] = At((i + .22f * MathF.Sin(i * 2.3f)) / count, .86f + .14f * MathF.Sin(i * 1.9f + 1));
            rim[i * 2 + 1] = At((i + .5f + .12f * MathF.Sin(i * 1.7f)) / count, waist * (.94f + .06f * MathF.Sin(i * 2.9f)));
        }
        return rim;
    }

    static Vector2[] Teeth(int count, float root)
    {
        var rim = new Vector2[count * 4];
        for (int i = 0; i < count; i++)
        {
            rim[i * 4] = At((i - .27f) / count, root);
            rim[i * 4 + 1] = At((i - .19f) / count, 1);
            rim[i * 4 + 2] = At((i + .19f) / count, 1);
            rim[i * 4 + 3] = At((i + .27f) / count, root);
        }
        return rim;
    }

    static Vector2[] Blades(int count, float root)
    {
        var rim = new Vector2[count * 3];
        for (int i = 0; i < count; i++)
        {
            rim[i * 3] = At((float)i / count, 1);
            rim[i * 3 + 1] = At((i + .12f) / count, root);
            rim[i * 3 + 2] = At((i + .6f) / count, .8f);
        }
        return rim;
    }

    /// <summary>All sides moved outwards; long tips are cut short.</summary>
    static Vector2[] Widened(Vector2[] rim, float by)
    {
        var wide = new Vector2[rim.Length];
        for (int i = 0; i < rim.Length; i++)
        {
            Vector2 before = Outward(rim[(i + rim.Length - 1) % rim.Length], rim[i]), after = Outward(rim[i], rim[(i + 1) % rim.Length]);
            wide[i] = rim[i] + (before + after) * (by / MathF.Max(1 + Vector2.Dot(before, after), .3f));
        }
        return wide;
    }

    static Vector2 Outward(Vector2 from, Vector2 to)
    {
        var way = Vector2.Normalize(to - from);
        return new(-way.Y, way.X);
    }

    /// <param name="turn">A share of the whole circle.</param>
    static Vector2 At(float turn, float away)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(sin, cos) * away;
    }
}
