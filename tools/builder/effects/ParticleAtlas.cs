using System.Numerics;

namespace Farlane.Builder;

/// <summary>
/// The pictures of all particle effects in one small texture, drawn by code. Two channels: how the paint is shaded (0 ink, .5 as it is, 1 white)
/// and how much of it there is. So one picture serves every colour, and keeps its dark edge on bright paving.
/// </summary>
static class ParticleAtlas
{
    const int Cells = 4, CellSize = 128, Size = Cells * CellSize;

    /// <summary>Pictures stay inside this part of their cell, or smaller mipmaps would show the neighbours.</summary>
    const float Used = .92f;

    const int Fine = 2;

    /// <summary>The cells, left to right, bottom row first, in the order in which the engine counts them.</summary>
    enum Picture { Plain, Dot, Star, Ring, Streak, Puff, Petal, Spark, Drop, Octagon, Letter, Arrow, Flare, Arc, Chip, Bubble }

    public static IEnumerable<Job> All() => [new Job("effects/particles", ["tools/builder/effects"], Make)];

    static void Make(Output to)
    {
        byte[] pixels = Draw();
        to.Texture("effects/particles", Size, Size, pixels);
        to.Texture("effects/particles_on_pages", Size, Size * 2, ForPages(pixels));
    }

    /// <summary>What the particle shader makes of the two channels, worked out ahead: below what the paint is multiplied by, above the white that is added.</summary>
    static byte[] ForPages(byte[] pixels)
    {
        var ink = new Vector3(.30f, .24f, .42f);
        var halves = new byte[pixels.Length * 2];
        for (int i = 0; i < pixels.Length; i += 4)
        {
            float shade = pixels[i] / 127.5f, amount = pixels[i + 1], white = MathF.Max(shade - 1, 0);
            Vector3 paint = Vector3.Lerp(ink, Vector3.One, MathF.Min(shade, 1)) * ((1 - white) * amount);
            (halves[i], halves[i + 1], halves[i + 2], halves[i + 3]) = ((byte)paint.X, (byte)paint.Y, (byte)paint.Z, (byte)amount);
            halves.AsSpan(pixels.Length + i, 3).Fill((byte)(white * amount));
        }
        return halves;
    }

    static byte[] Draw()
    {
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Cells * Cells, cell =>
        {
            for (int y = 0; y < CellSize; y++)
                for (int x = 0; x < CellSize; x++)
                {
                    Vector2 sum = default;
                    for (int i = 0; i < Fine * Fine; i++)
                    {
                        var place = new Vector2(x + (i % Fine + .5f) / Fine, y + (i / Fine + .5f) / Fine) / CellSize * 2 - Vector2.One;
                        Vector2 ink = Paint((Picture)cell, place / Used);
                        sum += new Vector2(ink.X * ink.Y, ink.Y);
                    }
                    int pixel = ((cell / Cells * CellSize + y) * Size + cell % Cells * CellSize + x) * 4;
                    // The shade goes on under clear pixels, or outlines would turn dark when shrunk.
                    float shade = sum.Y > 0 ? sum.X / sum.Y : Paint((Picture)cell, default).X;
                    pixels[pixel] = (byte)(Math.Clamp(shade, 0, 1) * 255);
                    pixels[pixel + 1] = (byte)(Math.Clamp(sum.Y / (Fine * Fine), 0, 1) * 255);
                    pixels[pixel + 3] = 255;
                }
        });
        return pixels;
    }

    /// <summary>Shade and amount at a place between -1 and 1.</summary>
    static Vector2 Paint(Picture picture, Vector2 p)
    {
        float r = p.Length(), angle = MathF.Atan2(p.X, p.Y);
        return picture switch
        {
            Picture.Plain => new(.5f, 1),
            Picture.Dot => new(.5f + .5f * Rise(.55f, 0, r), MathF.Pow(Rise(1, 0, r), 1.5f)),
            Picture.Star => Folded(p, Star(angle, 5, .46f) * .94f - r, angle * 5 / MathF.Tau, .09f),
            Picture.Ring => Band(r, .86f, .075f),
            Picture.Streak => Streak(p),
            Picture.Puff => Puff(p),
            Picture.Petal => Folded(p, .50f * MathF.Sqrt(MathF.Max(0, 1 - p.Y * p.Y)) * (1 - .35f * p.Y) - MathF.Abs(p.X), p.X > 0 ? .25f : .75f, .05f),
            Picture.Spark => Folded(p, (1 - MathF.Abs(p.Y) - MathF.Abs(p.X) * 1.9f) * .5f, p.X > 0 ? .25f : .75f, .05f),
            Picture.Drop => Drop(p),
            Picture.Octagon => Octagon(r, angle),
            Picture.Letter => Letter(p),
            Picture.Arrow => Folded(p, MathF.Min(.34f - MathF.Abs(p.Y + MathF.Abs(p.X) * .9f - .38f), .92f - MathF.Abs(p.X)) * .8f, p.X > 0 ? .25f : .75f, .06f),
            Picture.Flare => Flare(p, r),
            Picture.Arc => Arc(r, MathF.Abs(angle)),
            Picture.Chip => Folded(p, Chip(angle) - r, angle / MathF.Tau * 3 + .2f, .06f),
            Picture.Bubble => Bubble(p, r),
            _ => default,
        };
    }

    /// <summary>Folded paper: flaps in turn lit and shaded, one thin dark edge. <paramref name="inside"/> is the way to the edge.</summary>
    static Vector2 Folded(Vector2 p, float inside, float flaps, float edge)
    {
        bool isLit = flaps - MathF.Floor(flaps) >= .5f;
        float paint = (isLit ? .78f : .50f) + .06f * p.Y;
        return new(paint + (.10f - paint) * Rise(edge * 1.25f, edge * .75f, inside), Rise(0, .025f, inside));
    }

    /// <summary>A hoop with a dark edge on both sides and light on its upper left.</summary>
    static Vector2 Band(float r, float middle, float half)
    {
        float inside = half - MathF.Abs(r - middle);
        float paint = r < middle ? .58f : .80f;
        return new(paint + (.14f - paint) * Rise(.04f, .018f, inside), Rise(0, .022f, inside));
    }

    /// <summary>The shape of the rings, with their facets: outside lit from the upper left, inside from the lower right.</summary>
    static Vector2 Octagon(float r, float angle)
    {
        const float Side = MathF.Tau / 8;
        float middle = MathF.Round(angle / Side) * Side, toSide = r * MathF.Cos(angle - middle);
        float light = .16f * MathF.Cos(middle + .36f), paint = .68f + (toSide < .74f ? -light : light);
        float inside = .13f - MathF.Abs(toSide - .74f);
        return new(paint + (.14f - paint) * Rise(.05f, .025f, inside), Rise(0, .022f, inside));
    }

    /// <summary>Four balls of cotton, lit from the upper left, melting into each other.</summary>
    static Vector2 Puff(Vector2 p)
    {
        ReadOnlySpan<Vector3> balls = [new(-.32f, -.16f, .56f), new(.36f, -.20f, .52f), new(.02f, .24f, .64f), new(.02f, -.36f, .50f)];
        float inside = -1, light = 0, weights = 0;
        foreach (Vector3 ball in balls)
        {
            var away = p - new Vector2(ball.X, ball.Y);
            float depth = ball.Z - away.Length(), weight = MathF.Exp(depth * 9);
            inside = MathF.Max(inside, depth);
            light += weight * Vector2.Dot(away / ball.Z, new(-.40f, .75f));
            weights += weight;
        }
        return new(.56f + .30f * light / weights + .16f * p.Y, Rise(0, .16f, inside) * .96f);
    }

    /// <summary>Only a rim and one glint, so that whoever is inside is seen as he is.</summary>
    static Vector2 Bubble(Vector2 p, float r)
    {
        const float Shine = -.8f;
        float angle = MathF.Atan2(p.X, p.Y), width = .055f - .22f * (angle - Shine) * (angle - Shine);
        float glint = Rise(0, .025f, width - MathF.Abs(r - .72f));
        return glint > 0 ? new(1, glint) : Band(r, .88f, .055f);
    }

    static Vector2 Drop(Vector2 p)
    {
        float width = p.Y < -.25f ? MathF.Sqrt(MathF.Max(0, .5f - (p.Y + .25f) * (p.Y + .25f) * .9f)) * .82f : .58f * MathF.Pow(MathF.Max(0, (1 - p.Y) / 1.25f), 1.4f);
        float shine = Rise(.2f, .1f, (p - new Vector2(-.2f, -.3f)).Length());
        Vector2 drop = Folded(p, width - MathF.Abs(p.X), .25f, .06f);
        return drop with { X = drop.X + (1 - drop.X) * shine };
    }

    /// <summary>What a courier leaves behind: an envelope with its flap.</summary>
    static Vector2 Letter(Vector2 p)
    {
        float inside = MathF.Min(.92f - MathF.Abs(p.X), .62f - MathF.Abs(p.Y));
        float flap = p.Y - (-.10f + MathF.Abs(p.X) * .72f);
        Vector2 letter = Folded(p, inside, flap > 0 ? .75f : .25f, .07f);
        float seal = Rise(.17f, .13f, (p - new Vector2(0, -.08f)).Length());
        float fold = Rise(.05f, .02f, MathF.Abs(flap)) * Rise(0, .05f, inside);
        return letter with { X = letter.X + (.16f - letter.X) * MathF.Max(seal, fold) };
    }

    /// <summary>A glint: four arms that run out to a point.</summary>
    static Vector2 Flare(Vector2 p, float r)
    {
        float along = MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y)), beside = MathF.Min(MathF.Abs(p.X), MathF.Abs(p.Y));
        float arms = Rise(.17f, .08f, beside / MathF.Max(1 - along, .001f));
        return new(.5f + .5f * Rise(.14f, .02f, beside / MathF.Max(1 - along, .001f) * .8f), MathF.Max(along < 1 ? arms : 0, .55f * Rise(.5f, .1f, r)));
    }

    /// <summary>A comet that flies upwards: firm head, tail that runs out.</summary>
    static Vector2 Streak(Vector2 p)
    {
        const float shoulder = .5f;
        float width = p.Y < shoulder ? .46f * MathF.Pow((p.Y + 1) / (1 + shoulder), .8f) : .46f * MathF.Sqrt(MathF.Max(0, 1 - (p.Y - shoulder) * (p.Y - shoulder) / .25f));
        float inside = width - MathF.Abs(p.X);
        float core = Rise(.10f, .30f, inside) * Rise(-.4f, .5f, p.Y);
        return new(.32f + .20f * Rise(.02f, .12f, inside) + .26f * core, Rise(0, .07f, inside) * Rise(-1, .1f, p.Y));
    }

    /// <summary>A stroke round the upper half of a circle, thick in the middle.</summary>
    static Vector2 Arc(float r, float angle)
    {
        float inside = .15f * MathF.Max(0, 1 - angle * angle / 4.8f) - MathF.Abs(r - .82f);
        return new(.34f + .18f * Rise(.01f, .05f, inside) + .30f * Rise(.07f, .12f, inside), Rise(0, .035f, inside));
    }

    static float Star(float angle, int points, float waist)
    {
        float turn = angle * points / MathF.Tau;
        float away = MathF.Abs(turn - MathF.Round(turn)) * 2;
        float half = MathF.PI / points;
        // The straight line from a tip to the waist beside it, told in polar form.
        return waist * MathF.Sin(half) / (waist * MathF.Sin(half * (1 - away)) + MathF.Sin(half * away));
    }

    /// <summary>A splinter of five uneven sides.</summary>
    static float Chip(float angle)
    {
        const float side = MathF.Tau / 5;
        return .70f / MathF.Cos(angle - MathF.Round(angle / side) * side) * (1 + .14f * MathF.Sin(angle + 1));
    }

    /// <summary>Smoothly from 0 at one value to 1 at another, whichever is larger.</summary>
    static float Rise(float from, float to, float value)
    {
        float share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }
}
