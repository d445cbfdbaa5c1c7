/*
 * Turns lengths and template runs into track pieces. LayFloorOf sorts each run into hole, open
 * floor, island or floor before a hole, and every path ends in the private Lay, which appends one
 * piece and then lets the pace decide whether to wait a frame. LengthOf serves both the caller who
 * asks whether a template fits and the laying itself, so the two agree. Piece choices, lengths and
 * bends share one generator, so the order of draws is part of the result.
 */
using static Farlane.Game.TrackDatabase;

namespace Farlane.Game;

/// <summary>Lays the floor of one section: chooses the pieces that fill a stretch, and leaves the holes that a template wants.</summary>
public sealed class RoadPaver(Track track, Random rng, BuildPace pace)
{
    public const int LongestIslandRows = 8;

    const float ShortestLead = 20;
    const float LongestLead = 40;
    const float CurveChance = 2f / 3;
    const float SlopeChance = 1f / 5;
    const float WidestHeading = 60;
    const float HighestRoad = 8;
    const float LongestGapInJumps = 0.7f;
    const float Rounding = 0.1f;

    /// <summary>Where the last hole ends.</summary>
    public float EndOfLastGap { get; private set; } = float.NegativeInfinity;

    /// <summary>The type of piece that plain floor is made of.</summary>
    public PieceType FloorType { get; set; } = PieceType.Straight;

    public float RowSpacing => GameplayTemplateParameters.Instance.RowSpacingAt(track.BuiltForSpeed);

    public float LengthOf(GameplayTemplate template, GapEnemies enemies) => template.Runs().Sum(run => LengthOf(run, enemies));

    public IEnumerator Lay(PieceType type, float length = 0) => Lay(PieceOf(type), length);

    /// <summary>In equal pieces, as few as will do.</summary>
    public IEnumerator LayStraight(float length)
    {
        // Drawn once, so all the pieces of the stretch are alike. With a MaxLength of 40, a length
        // of 100 gives three pieces of 33.3; a length of 0 gives none.
        TrackPiece piece = PieceOf(FloorType);
        int count = (int)MathF.Ceiling((length - Rounding) / piece.MaxLength);
        for (int i = 0; i < count; i++)
            yield return Lay(piece, length / count);
    }

    /// <summary>Lays the floor for a template and notes where its rows have come to lie.</summary>
    public IEnumerator LayFloorOf(LaidTemplate laid, bool mayBend)
    {
        foreach (GameplayTemplate.Run run in laid.Template.Runs())
        {
            float length = LengthOf(run, laid.GapEnemies);
            // Must come before the floor is laid, since laying moves EndPosition. Rows share the
            // run's real length, so a shortened hole brings them closer together.
            laid.AddRows(run.RowCount, track.EndPosition, length / run.RowCount);
            if (run.MissingLanes != LaneSet.None)
                yield return LayGap(run.MissingLanes, length);
            else if (run.EndRow == laid.Template.Rows.Count)
                yield return LayOpenFloor(length, mayBend);
            else if (run.FirstRow > 0 && run.RowCount <= LongestIslandRows)
                yield return Lay(PieceType.GapLead, length);
            else
                yield return LayFloorBeforeGap(length, mayBend);
        }
    }

    float LengthOf(GameplayTemplate.Run run, GapEnemies enemies)
    {
        if (run.HasGapEnemies)
            return enemies.GapLength;

        float length = run.RowCount * RowSpacing;
        // A hole across all lanes must stay jumpable: 30 units of rows against a jump of 30 shrink
        // to 21.
        return run.MissingLanes == LaneSet.All ? MathF.Min(length, LongestGapInJumps * Kestro.Handling.GetJumpLength(track.BuiltForSpeed)) : length;
    }

    IEnumerator LayGap(LaneSet missing, float length)
    {
        // Noted before the piece is appended, while EndPosition is still the near edge of the
        // hole.
        EndOfLastGap = track.EndPosition + length;
        return Lay(track.Database.GetGap(missing, track.TrackZoneIndex), length);
    }

    IEnumerator LayFloorBeforeGap(float length, bool mayBend)
    {
        float before = length - rng.Between(ShortestLead, LongestLead);
        // A remainder too short for a floor piece, or below zero, goes to the lead, which then
        // takes the whole length.
        if (before < PieceOf(FloorType).MinLength)
            before = 0;
        yield return LayOpenFloor(before, mayBend);
        yield return Lay(PieceType.GapLead, length - before);
    }

    IEnumerator LayOpenFloor(float length, bool mayBend)
    {
        if (!mayBend)
        {
            yield return LayStraight(length);
            yield break;
        }

        for (float rest = length; rest > Rounding;)
        {
            TrackPiece straight = PieceOf(FloorType);
            // The room leaves out one shortest straight, so a bend never strands a remainder that
            // no straight could fill.
            TrackPiece? bent = ChooseBend(room: rest - straight.MinLength);
            float laid = bent?.MaxLength ?? ChooseLength(straight, rest);
            rest -= laid;
            yield return Lay(bent ?? straight, laid);
        }
    }

    /// <summary>
    /// A slope gets its chance only when no curve came: where both fit, that is 2/3 for a curve and
    /// 1/3 of 1/5, or 1/15, for a slope.
    /// </summary>
    TrackPiece? ChooseBend(float room)
        => ChooseOneOf(PieceType.CurveLeft, PieceType.CurveRight, CurveChance, room) ?? ChooseOneOf(PieceType.SlopeUp, PieceType.SlopeDown, SlopeChance, room);

    TrackPiece? ChooseOneOf(PieceType one, PieceType other, float chance, float room)
    {
        List<TrackPiece> fitting = [PieceOf(one), PieceOf(other)];
        fitting.RemoveAll(piece => piece.MaxLength > room || !StaysInBounds(piece));
        return fitting.Count > 0 && rng.NextSingle() < chance ? fitting[rng.Next(fitting.Count)] : null;
    }

    // The road never turns back on itself, and stays above the water.
    bool StaysInBounds(TrackPiece piece)
    {
        // Tests where the piece would end. At a heading of 45, a curve of 30 more would reach 75
        // and is dropped, while its opposite leads to 15 and stays.
        LightweightTransform end = track.EndPose.Then(piece.Shape!.End);
        return Maths.Angle(end.Forwards, Vector3.UnitZ) <= WidestHeading + Rounding && end.Location.Y is >= -Rounding and <= HighestRoad + Rounding;
    }

    float ChooseLength(TrackPiece straight, float rest)
    {
        float length = rng.Between(straight.MinLength, straight.MaxLength);
        // Never leaves less than a shortest piece. With limits of 10 and 30 and a rest of 35, a
        // draw of 28 would leave 7, so half is laid, 17.5, and the other half follows.
        if (rest - length >= straight.MinLength)
            return length;
        return rest > straight.MaxLength ? rest / 2 : rest;
    }

    TrackPiece PieceOf(PieceType type) => track.Database.GetPiece(type, track.TrackZoneIndex, rng);

    IEnumerator Lay(TrackPiece piece, float length)
    {
        track.Append(piece, length);
        yield return pace.EndStep();
    }
}
