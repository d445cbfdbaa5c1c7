namespace Farlane.Game;

/// <summary>From sunset to sunrise a lamp glows and throws a pool on the road, which lies to its left.</summary>
public sealed class Lamplight : SceneryPart
{
    const float GlowRadius = 1.7f, GlowStrength = .36f, PoolRadius = 4.8f, PoolStrength = .64f;

    static readonly Vector3 s_flame = new(-.15f, 2.6f, 0), s_pool = new(-2.75f, -.29f, 0);

    [Authored] Colour m_colour = Colour.White;

    public override void DrawAt(in Matrix4x4 place)
    {
        if (!Daylight.HasAllLights || Daylight.Current is not { Lamps: > 0 and var brightness })
            return;
        Draw.Glow(Vector3.Transform(s_flame, place), GlowRadius, m_colour with { A = GlowStrength * brightness });
        Draw.Pool(Vector3.Transform(s_pool, place), Vector3.Normalize(place.Y.AsVector3()), PoolRadius, m_colour with { A = PoolStrength * brightness });
    }
}
