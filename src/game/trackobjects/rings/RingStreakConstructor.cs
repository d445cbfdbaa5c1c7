namespace Farlane.Game;

/// <summary>Turns the ring marks of one template into rings: links them into lines, numbers the ways, and bends them along jumps.</summary>
public sealed partial class RingStreakConstructor(Track track)
{
    readonly List<(RingGroup Group, List<SplineTracker> Keyframes)> m_ringGroups = [];

    SplineTracker? m_openRowKeyframe;
    Track.Lane? m_openRowMissingLane;
    LaneSet m_openRowLow;
    LaneSet m_openRowHigh;
    bool m_isGroupOpen;

    public readonly record struct RingPlacement(
        LightweightTransform FloorTransform, SceneObject Parent, float AdditionalHeight,
        uint Substreaks, float TrackPosition, Track.Lane Lane);

    /// <summary>The keyframe stands on the middle lane at the row.</summary>
    public void BeginRow(Track.Lane? missingRow, SplineTracker rowKeyframe)
    {
        ProcessOpenRow();
        m_openRowMissingLane = missingRow;
        m_openRowKeyframe = rowKeyframe.Clone();
    }

    public void RegisterLowRing(Track.Lane lane) => m_openRowLow |= lane.AsSet();

    public void RegisterHighRing(Track.Lane lane) => m_openRowHigh |= lane.AsSet();

    /// <summary>To be walked once, after the last row.</summary>
    public IEnumerable<RingPlacement> RingPlacements(float rowSeperation, JumpDistanceCurve jumpDistanceCurve, int ringSkipCellCount)
    {
        ProcessOpenRow();
        foreach ((RingGroup group, List<SplineTracker> keyframes) in m_ringGroups)
        {
            group.CalculateSubstreaks();
            group.ApplyJumpCurves(jumpDistanceCurve, rowSeperation);
            for (int row = 0; row < group.RowCount; row += ringSkipCellCount + 1)
                foreach (RingPlacement placement in PlaceRingsOnLanes(group.Rows[row], keyframes[row], jumpDistanceCurve.JumpTimeCurve.JumpHeight))
                    yield return placement;
        }
    }

    // A row without rings ends a streak.
    void ProcessOpenRow()
    {
        bool hasRings = (m_openRowLow | m_openRowHigh) != LaneSet.None;
        if (hasRings)
        {
            if (!m_isGroupOpen)
                m_ringGroups.Add((new RingGroup(), []));
            m_ringGroups[^1].Group.AddRow(m_openRowLow, m_openRowHigh, m_openRowMissingLane);
            m_ringGroups[^1].Keyframes.Add(m_openRowKeyframe!);
        }
        m_isGroupOpen = hasRings;
        m_openRowLow = m_openRowHigh = LaneSet.None;
    }

    // A ring hangs half way to the lane that its line comes from; where two lines join, each brings its own.
    IEnumerable<RingPlacement> PlaceRingsOnLanes(List<Node> nodes, SplineTracker middle, float jumpHeight)
    {
        middle.ForceUpdateTransform();
        float trackPosition = Track.CalculateTrackPositionOfTracker(middle);
        foreach (Node node in nodes)
        {
            foreach (Node from in node.IsOrphan ? [node] : node.Parents)
            {
                LightweightTransform floor = LightweightTransform.Lerp(GetTransformOnLane(middle, node.Lane), GetTransformOnLane(middle, from.Lane), 0.5f);
                yield return new(floor, middle.Target!.Object, jumpHeight * node.Height, node.Substreaks & from.Substreaks, trackPosition, node.Lane);
            }
        }
    }

    LightweightTransform GetTransformOnLane(SplineTracker middle, Track.Lane lane)
    {
        if (lane == Track.Lane.Middle)
            return middle.CurrentSplineTransform;

        SideDirection side = lane == Track.Lane.Left ? SideDirection.Left : SideDirection.Right;
        SplineUtils.SplineParameters beside = track.GetSplineToSideOf(middle.Target, middle.CurrentSplineTransform, side);
        return beside.Target!.GetTransform(beside.StartPosition);
    }
}
