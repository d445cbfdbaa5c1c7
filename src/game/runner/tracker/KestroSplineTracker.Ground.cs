namespace Farlane.Game;

// What he finds under his feet, and what he has passed.
public sealed partial class KestroSplineTracker
{
    const float SnapAfterSetPiece = 1;

    List<TrackEntity> m_entityScratchList = new(64);
    bool m_onSetPiece;

    // Real seconds. A loop turns faster than the lane tracker's easing would follow.
    float m_snapRotationFor;

    /// <summary>What his steps sound like. In the empty air before a track it is the ground ahead: a landing may end a hair's breadth before it.</summary>
    public KestroAudioControl.MaterialType? Surface =>
        (CurrentSegment is { ZoneIndex: < 0 } air ? air.NextSegment : CurrentSegment)?.ZoneIndex is int zone and >= 0
            ? (KestroAudioControl.MaterialType)Track.Database.Zones[zone].FootstepType
            : null;

    public bool GetIsOnSetPiece() => m_onSetPiece;

    void LookAtGround()
    {
        m_overGap = TrackerOverSmallIsland = false;
        m_distanceToNextGap = TrackSegment.NoGapAhead;
        if (CurrentSegment is not { } segment)
            return;

        // A crash behind a set piece may throw him back onto it.
        bool isOnSetPiece = !IsDown && TrackDatabase.IsSetPiece(segment.Template.PieceType);
        if (isOnSetPiece != m_onSetPiece)
        {
            Object.Send(m_onSetPiece ? "OnLeftSetPiece" : "OnEnterSetPiece");
            m_onSetPiece = !m_onSetPiece;
        }

        Track.Lane lane = getLane();
        m_overGap = segment.IsMissingLane(lane) && !m_InsideGapTriggerBox;
        TrackerOverSmallIsland = !m_overGap && segment.IsSmallIsland(lane);
        m_distanceToNextGap = segment.GetDistanceToNextGap(lane, TrackPosition);
        if (Surface is { } surface)
            Kestro.AudioControl?.SetMaterialType(surface);
    }

    void ForgetGap() => m_overGap = TrackerOverSmallIsland = m_InsideGapTriggerBox = false;

    void OnEnterSetPiece()
    {
        InternalMotionState.ForceState(State?.OnSetPiece());
        PlayerStats.EnterSetPiece(CurrentSegment!.Template.PieceType);
        Get<DashFX>(Reach.AllChildren)?.ForceIsDashFXActive(true);
        m_snapRotationFor = float.PositiveInfinity;
    }

    void OnLeftSetPiece()
    {
        State?.OnSetPieceEnd(InternalMotionState);
        Get<DashFX>(Reach.AllChildren)?.ForceIsDashFXActive(false);
        m_snapRotationFor = SnapAfterSetPiece;
    }

    void UpdateRotationSnap()
    {
        m_snapRotationFor = Math.Max(0, m_snapRotationFor - IndependantTimeDelta.Delta);
        if (m_snapRotationFor > 0)
            InternalTracker?.ForceSnapRotation();
        else
            InternalTracker?.DisableForceSnapRotation();
    }

    void CountPassedEntities(float from, float to)
    {
        if (to <= from || !(IsRolling || IsJumping))
            return;
        Track.Info.EntitiesInRange(from, to, ref m_entityScratchList);
        foreach (TrackEntity entity in m_entityScratchList)
        {
            if (entity is not TrackGameObject { IsValid: true } passed)
                continue;
            if (IsJumping)
                CountJumpOver(passed);
            if (IsRolling && IsBridge(passed))
            {
                PlayerStats.IncreaseStat(PlayerStats.StatNames.BridgesRolled_Total, 1);
                PlayerStats.IncreaseStat(PlayerStats.StatNames.BridgesRolled_Run, 1);
                return;
            }
        }
    }

    static bool IsBridge(TrackGameObject entity) =>
        entity.InstanceKind is TrackEntity.Kind.MedWall or TrackEntity.Kind.TallWall && entity.Object.Get<Obstacle>()?.NumLanesOccupied == Track.LaneCount;

    /// <summary>A patrol may have left the lane in which the index has it.</summary>
    void CountJumpOver(TrackGameObject entity)
    {
        Track.Lane lane = getLane();
        if (entity.InstanceKind == TrackEntity.Kind.MedWall && entity.Lane == lane)
            PlayerStats.JumpOverObstacle(entity.Object);
        else if (entity.InstanceKind is TrackEntity.Kind.InPlacePatrolEnemy or TrackEntity.Kind.MultiLanePatrolEnemy
            && entity.Object.Get<Enemy>() is { } enemy && enemy.GetLane() == lane)
            PlayerStats.ApplyStatsList(enemy.JumpStats);
    }
}
