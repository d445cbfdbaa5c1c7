/*
 * Hangs the rings of a template once its rows are filled. PlanRings walks the rows, tells a
 * RingStreakConstructor which lanes have low or high rings, and gets back the placements;
 * HangRings then adds them to a pooled sequence and enters each valid ring into the index.
 */
namespace Farlane.Game;

// The rings of a template are one sequence.
public sealed partial class GameplayTemplateGenerator
{
    readonly RingGenerator? m_rings = Scenes.Find<RingGenerator>();

    void HangRings(LaidTemplate laid)
    {
        if (m_rings is null)
            return;

        // The pool hands out the same sequence until it holds a ring: ask only when there is one to add.
        RingSequence? sequence = null;
        foreach (RingStreakConstructor.RingPlacement placement in PlanRings(laid))
        {
            sequence ??= m_rings.GetFreeSequence();
            // Can only happen at the first placement, so a template gets its rings from one
            // sequence or none at all.
            if (sequence is null)
                return;

            LightweightTransform floor = placement.FloorTransform;
            Vector3 position = floor.Location + floor.Up * (m_rings.RingHeightOffset + placement.AdditionalHeight);
            // Over a missing lane the floor's up vector is passed as zero, which tells the
            // sequence that there is no floor below the ring.
            bool hasFloor = !track.GetSegmentAt(placement.TrackPosition)!.IsMissingLane(placement.Lane);
            RingID id = sequence.AddRing(position, floor.Location, hasFloor ? floor.Up : Vector3.Zero, placement.Parent, placement.Substreaks, placement.TrackPosition);
            if (id.IsValid)
                track.Info.Register(new TrackRing(id, TrackEntity.Kind.Ring, placement.Lane), placement.TrackPosition, m_templateName);
        }
        sequence?.OnFinishedAddingRings();
    }

    IEnumerable<RingStreakConstructor.RingPlacement> PlanRings(LaidTemplate laid)
    {
        var streaks = new RingStreakConstructor(track);
        var tracker = new SplineTracker();
        foreach ((TemplateRow row, float distance) in laid.Template.Rows.Zip(laid.RowDistances))
        {
            TrackSegment segment = track.GetSegmentAt(distance)!;
            // Positions on a spline count from the segment's start: a row at 130 in a segment that
            // begins at 120 puts the tracker at 10.
            new SplineUtils.SplineParameters(segment.MiddleSpline, distance - segment.TrackPosition).ApplyTo(tracker);
            streaks.BeginRow(row.LaneMissingForRings, tracker);
            for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            {
                if (row[lane].Holds(TrackEntity.Kind.Ring))
                    streaks.RegisterLowRing(lane);
                if (row[lane].HasHighRing)
                    streaks.RegisterHighRing(lane);
            }
        }

        GameplayTemplateParameters parameters = GameplayTemplateParameters.Instance;
        // Row spacing and jump both follow the speed the track is built for. At 20, with the
        // default settings, rows are about 3.3 apart and the jump is reckoned at 18.
        var jump = new JumpDistanceCurve(Kestro.Handling.CreateJump(), track.BuiltForSpeed * parameters.RingJumpCurveFactor);
        return streaks.RingPlacements(parameters.RowSpacingAt(track.BuiltForSpeed), jump, parameters.RingSkipCellCount);
    }
}
