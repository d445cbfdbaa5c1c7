using System.Numerics;
using Farlane.Meshes;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>
/// The land on both sides of the road, with all that stands on it: one long straight strip that ends as it begins, cut into
/// slices. The game bends them along its track.
/// </summary>
sealed class BankMaker(SceneryWriter to, ZoneStyle zone, int variant)
{
    public const int Slices = 18;
    public const float SliceLength = 40;

    const int Terraces = 4, SprigsOfSide = 36;
    const float Period = Slices * SliceLength, LandmarkAcross = 21, RoomOfLandmark = 7, Flooded = -2.6f;

    readonly Random m_random = new(3 + variant);
    int m_landmarks, m_props;

    public void Make()
    {
        for (int slice = 0; slice < Slices; slice++)
        {
            Mesh land = new(), shore = new();
            List<object?> parts = [];
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                parts.Add(Side(slice, side, land, shore).ToList());
            to.Template($"bank_{slice}", to.Land((land, shore), bends: true), parts);
        }
    }

    /// <summary>Doors, windows and counters look at those who come along, each a little its own way.</summary>
    public static Matrix4x4 Standing(Vector3 place, float size, Random random)
        => Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(MathF.Sign(place.X) * .5f + (random.NextSingle() - .5f) * .9f) * Matrix4x4.CreateTranslation(place);

    /// <summary>Land above 0.45, open water below -0.25. The two sides take turns, so that there is nearly always sea to be seen.</summary>
    float Presence(int side, float distance) => side == (variant % 2 == 0 ? -1 : 1)
        ? .45f + .75f * MathF.Sin(distance * 4 * MathF.Tau / Period + .2f)
        : .40f + .8f * MathF.Sin(distance * 3 * MathF.Tau / Period + 3.9f);

    IEnumerable<object?> Side(int slice, int side, Mesh land, Mesh shore)
    {
        float start = slice * SliceLength, presence = Presence(side, start + SliceLength / 2);
        (Mesh terraces, Mesh foam, Mesh ground) = Backdrop.Bank(zone, TrackPiece.Straight(SliceLength, 8, start), side, Terraces, distance => Presence(side, distance));
        land.Append(terraces).Append(Arrange.ScatterOn(ground, SprigsOfSide, slice, _ => zone.Sprig, allows: place => place.Y > Flooded && MathF.Abs(place.X) < 26));
        shore.Append(foam);

        Vector3? landmark = null;
        if (presence > .7f && (slice + (side + 1) / 2) % 2 == 1)
        {
            landmark = new Vector3(side * LandmarkAcross, -1.2f + 1.3f * zone.TerraceHeight * zone.BankHeight, SliceLength / 2);
            yield return to.Prop(zone.Landmarks[m_landmarks++ % zone.Landmarks.Length], Matrix4x4.CreateRotationY(side * .35f) * Matrix4x4.CreateTranslation(landmark.Value));
        }
        foreach (Vector3 place in Spots(ground).Where(place => landmark is not { } taken || Vector3.Distance(place, taken) > RoomOfLandmark))
            yield return to.Prop(zone.BankProps[m_props++ % zone.BankProps.Length], Standing(place, .85f + .4f * m_random.NextSingle(), m_random));
        if (presence < -.15f)
            yield return OutAtSea(side).ToList();
    }

    /// <summary>Near the lip of its terrace a tree is seen whole; further back the next terrace would hide its foot.</summary>
    IEnumerable<Vector3> Spots(Mesh ground)
    {
        for (int i = 0; i < ground.Indices.Count; i += 3)
        {
            (Vector3 a, Vector3 b, Vector3 c) = ground.Corners(i);
            if (m_random.NextSingle() < .3f && MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > Flooded)
                yield return Vector3.Lerp((a + b + c) / 3, a, m_random.NextSingle() * .5f);
        }
    }

    /// <summary>Where the bank is gone: an islet with a few trees, and the zone's boats.</summary>
    IEnumerable<object?> OutAtSea(int side)
    {
        var middle = new Vector3(side * (36 + 10 * m_random.NextSingle()), 0, SliceLength / 2);
        (Mesh land, Mesh shore) = Backdrop.Island(zone with { HillsFloat = false }, 9 + 4 * m_random.NextSingle(), 2, m_random.Next(1000), 1.4f * zone.TerraceHeight, corners: 14);
        Vector3 summit = middle + Backdrop.SummitOf(land);
        var trees = new List<object?>();
        for (int i = 0; i < 3; i++)
        {
            Matrix4x4 place = Standing(summit + 2.8f * new Vector3(MathF.Sin(i * 2.2f), 0, MathF.Cos(i * 2.2f)), 1, m_random);
            trees.Add(to.Prop(zone.BankProps[m_props++ % zone.BankProps.Length], place * Matrix4x4.CreateTranslation(-middle)));
        }
        yield return Xml.Object(null, Xml.At(middle), Xml.Of("Islet"), to.Land((land, shore)), trees);
        if (zone.Boats.Length > 0)
            yield return to.Prop(zone.Boats[m_props % zone.Boats.Length], Standing(new(side * 20, 0, SliceLength * m_random.NextSingle()), 1, m_random), bobs: .12f);
    }
}
