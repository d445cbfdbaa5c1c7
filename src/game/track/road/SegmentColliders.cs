namespace Farlane.Game;

/// <summary>
/// The boxes of one segment: floor for lost rings to bounce on, the walls of holes, and the triggers at their edges. The boxes stay
/// with the pooled segment and are set anew each time it is laid.
/// </summary>
sealed class SegmentColliders(TrackSegment segment)
{
    const float Shoulder = 3;
    const float FloorThickness = 1;
    const float LongestBoxOnBends = 8;
    const float HoleDepth = 12;
    const float HoleWallThickness = 4;
    const float TriggerHeight = 5;
    const float WarningLength = 30;

    // A contact reaches the runner two frames late. With shorter boxes he falls into holes that he has cleared.
    const float SparedBeforeHole = 6;
    const float SparedOverEdge = 1;
    const float SparedBeforeLanding = 2;
    const float SparedSecondsBeforeLanding = 1f / 20;

    readonly List<BoxCollider> m_boxes = [];

    int m_used;

    public void FitFloor()
    {
        if (segment.Template.PieceType == TrackDatabase.PieceType.EmptyAir)
            return;

        if (segment.MissingLanes == LaneSet.None)
        {
            FitWholeFloor();
            return;
        }

        LaneSet standing = LaneSet.All & ~segment.MissingLanes;
        Cover(standing, "Floor", GameLayers.RingBounce, (0, segment.Length), (-FloorThickness, 0));
        Cover(standing, "Side of hole", GameLayers.GapCollision, (0, segment.Length), (-HoleDepth, 0));
    }

    /// <summary>What belongs to holes that begin or end where this segment starts.</summary>
    public void FitJoint(LaneSet missingBefore, float speed)
    {
        LaneSet opening = segment.MissingLanes & ~missingBefore;
        LaneSet closing = missingBefore & ~segment.MissingLanes;
        float landing = SparedBeforeLanding + speed * SparedSecondsBeforeLanding;
        Cover(opening, "Hole begins", GameLayers.GapTrigger, (-SparedBeforeHole, SparedOverEdge), (0, TriggerHeight));
        Cover(closing, "Hole ends", GameLayers.GapTrigger, (-landing, SparedOverEdge), (0, TriggerHeight));
        Cover(closing, "Front of hole", GameLayers.GapCollision, (0, HoleWallThickness), (-HoleDepth, 0));
    }

    /// <summary>The trigger that tells a vehicle of the hole behind this segment. Its origin is the edge.</summary>
    public void FitWarning(LaneSet missingNext)
    {
        int first = m_used;
        Cover(missingNext, "Trigger", layer: 0, (-WarningLength, 0), (0, TriggerHeight));
        for (int i = first; i < m_used; i++)
        {
            m_boxes[i].Object.Tag = Tags.EndGap;
            m_boxes[i].Transform.LocalPosition = Vector3.UnitZ * segment.Length;
        }
    }

    public void Clear()
    {
        while (m_used > 0)
            m_boxes[--m_used].Object.Active = false;
    }

    void FitWholeFloor()
    {
        // The shoulders of a corkscrew would dip into the water.
        float shoulder = TrackDatabase.IsSetPiece(segment.Template.PieceType) ? 0 : Shoulder;
        int count = segment.Template.Shape is null ? 1 : (int)MathF.Ceiling(segment.Length / LongestBoxOnBends);
        float length = segment.Length / count;
        var size = new Vector3(Track.LaneCount * Track.LaneWidth + 2 * shoulder, FloorThickness, length);
        for (int i = 0; i < count; i++)
            AddBox("Floor", GameLayers.RingBounce, segment.MiddleSpline.GetLocalTransform((i + 0.5f) * length), -Vector3.UnitY * FloorThickness / 2, size);
    }

    // One box for lanes that lie side by side: leaving the box of one lane would clear the flag that the next has set.
    void Cover(LaneSet lanes, string name, int layer, (float From, float To) along, (float From, float To) height)
    {
        if (lanes == (LaneSet.Left | LaneSet.Right))
        {
            Cover(LaneSet.Left, name, layer, along, height);
            Cover(LaneSet.Right, name, layer, along, height);
        }
        else if (lanes != LaneSet.None)
        {
            var low = new Vector3(Track.OffsetOf(lanes.Leftmost()) - Track.LaneWidth / 2, height.From, along.From);
            var high = new Vector3(Track.OffsetOf(lanes.Rightmost()) + Track.LaneWidth / 2, height.To, along.To);
            AddBox(name, layer, LightweightTransform.Identity, (low + high) / 2, high - low);
        }
    }

    void AddBox(string name, int layer, LightweightTransform pose, Vector3 centre, Vector3 size)
    {
        if (m_used == m_boxes.Count)
            m_boxes.Add(new SceneObject(name, segment.Object) { Active = false }.Add<BoxCollider>());

        BoxCollider box = m_boxes[m_used++];
        box.Centre = centre;
        box.Size = size;
        box.IsTrigger = layer is not (GameLayers.RingBounce or GameLayers.GapCollision);
        box.Transform.LocalPosition = pose.Location;
        box.Transform.LocalRotation = pose.Orientation;
        box.Object.Name = name;
        box.Object.Layer = layer;
        box.Object.Tag = "";
        box.Object.Active = true;
    }
}
