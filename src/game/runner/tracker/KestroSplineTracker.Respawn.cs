namespace Farlane.Game;

// The ways back onto the road: after a hit that a power-up took, in the tutorial's rewind, and from the dead.
public sealed partial class KestroSplineTracker
{
    const float FlashTime = 0.2f;

    /// <summary>For one who runs on where he is, and must see the road.</summary>
    const float SoftFlash = 0.3f;

    const float ClearBehind = 5;

    const TrackEntity.Kind GroundHazards =
        TrackEntity.Kind.InPlacePatrolEnemy | TrackEntity.Kind.MultiLanePatrolEnemy | TrackEntity.Kind.Mine | TrackEntity.Kind.SpikePit
        | TrackEntity.Kind.ShortWall | TrackEntity.Kind.MedWall | TrackEntity.Kind.TallWall | TrackEntity.Kind.SolidWall;

    readonly List<SceneObject> m_hazardsToClear = new(32);

    [Authored] float m_respawnClearRange = 100;
    [Authored] float m_respawnGapClearRange = 90;

    bool m_kestroDiedWithActiveSkorrins;

    // The lane tracker stands elsewhere, and the next move takes him there.
    bool m_wasTeleported;

    public void FaderFlash(float strength = 1) => CameraTypeMain.Instance?.Fader.flash(FlashTime, strength);

    /// <summary>He runs on as he was, but not over a gap.</summary>
    public void triggerRespawn(bool usedPowerUp, bool clearTrack)
    {
        Kestro.AnimationControl?.OnRespawn();
        if (usedPowerUp)
        {
            Kestro.AnimationControl?.TriggerRespawnPowerupEffect(freeRevive: false);
            PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Respawn, Carousel.FrontCharacter, -1, false);
            Kestro.AudioControl?.PlayRespawnSFX();
        }
        bool isOverGap = IsCurrentLaneAGap();
        if (clearTrack)
        {
            ClearTrackForRespawn();
            FaderFlash(isOverGap ? 1 : SoftFlash);
        }
        if (isOverGap)
            TeleportToEndOfGap();
        EventDispatch.GenerateEvent("OnKestroRespawn");
    }

    /// <summary>Gap enemies stay: without them their gap could not be crossed.</summary>
    public void ClearTrackForRespawn()
    {
        Track.Info.EntitiesInRange((uint)GroundHazards, TrackPosition - ClearBehind, TrackPosition + m_respawnClearRange, ref m_entityScratchList);

        // A wall across the road is one object with an entity in each lane.
        m_hazardsToClear.Clear();
        foreach (TrackEntity entity in m_entityScratchList)
            if (entity is TrackGameObject { IsValid: true } placed && !m_hazardsToClear.Contains(placed.Object))
                m_hazardsToClear.Add(placed.Object);
        foreach (SceneObject hazard in m_hazardsToClear)
        {
            if (SpeedBoost.IsDash)
                PlayerStats.DashThroughObstacle(hazard);
            SendDeath(hazard, isCleared: true);
            if (hazard.Get<Enemy>() is { } enemy)
                ReportKill(enemy, Enemy.Kill.Other);
        }
    }

    public bool IsCurrentLaneAGap() => !IsSpringJumping && CurrentSegment?.IsMissingLane(getLane()) == true;

    public void TeleportToEndOfGap()
    {
        if (FirstWithLane(CurrentSegment, getLane()) is { } floor)
        {
            PutLaneTrackerOn(floor.GetSpline(LaneToStandIn(floor)), 0);
            Object.Send("OnStrafe", SideDirection.Left);
        }
        ForgetGap();
    }

    /// <summary>Back onto the last floor behind him.</summary>
    public void ResetOnTrack()
    {
        StandOn(GetTrackSegmentForReset());
        Kestro.AnimationControl?.OnRespawn();
        Kestro.AudioControl?.PlayRespawnSFX();
        FaderFlash();
        EventDispatch.GenerateEvent("OnKestroRespawn");
    }

    public void Resurrect(bool freeRevive)
    {
        if (State is MotionDeathState or MotionRewindState)
            InternalMotionState.PopTopState();
        StandOn(GetTrackSegmentForRevive_Simple());
        Kestro.AnimationControl?.OnRespawn();
        Kestro.AnimationControl?.TriggerRespawnPowerupEffect(freeRevive);
        Kestro.AudioControl?.PlayRespawnSFX();

        // A head start would refuse the very move for which the tutorial stops time.
        if (BossBattleSystem.Instance?.BattleInProgress == true)
            ClearTrackForRespawn();
        else if (!TutorialSystem.IsTeaching)
            EventDispatch.GenerateEvent("ReviveHeadStartActivated");

        FaderFlash();
        EventDispatch.GenerateEvent("OnKestroRespawn");
        EventDispatch.GenerateEvent("OnKestroResurrection");
    }

    public bool gapRespawnIsPermitted() => GetTrackSegmentForRevive_Simple() is not null;

    public TrackSegment? GetTrackSegmentForReset()
    {
        Track.Lane lane = getLane();
        TrackSegment? segment = CurrentSegment;
        while (segment is not null && segment.IsMissingLane(lane))
            segment = segment.PreviousSegment;
        return segment;
    }

    public TrackSegment? GetTrackSegmentForRevive_Simple()
    {
        Track.Lane lane = getLane();
        TrackSegment? segment = CurrentSegment;
        if (m_kestroDiedWithActiveSkorrins && !TutorialSystem.IsTeaching)
            return SegmentBeyondNextGap(segment, lane);
        while (segment is not null && (segment.IsMissingLane(lane) || HasGapWithinRange(lane, segment, m_respawnGapClearRange)))
            segment = segment.NextSegment;
        return segment;
    }

    /// <summary>The range counts from the runner, not from the segment. A gap with an enemy to leap on does not count.</summary>
    public bool HasGapWithinRange(Track.Lane lane, TrackSegment segment, float range)
    {
        for (TrackSegment here = segment; here.NextSegment is { NextSegment: not null } next; here = next)
        {
            if (here.TrackPosition - TrackPosition > range)
                return false;
            if (here.IsMissingLane(lane) && !Track.Info.IsEntityInRange(TrackEntity.Kind.GapEnemy, here.TrackPosition, next.TrackPosition, Track.Lane.Middle))
                return true;
        }
        return false;
    }

    /// <summary>Ends a lane change and lets the lane tracker go on from there.</summary>
    void PutLaneTrackerOn(Spline spline, float distance)
    {
        SplineTracker lane = InternalTracker!;
        StrafeHelper = null;
        lane.Target = spline;
        lane.Start(lane.TrackSpeed, distance, Direction_1D.Forwards);
        lane.requestTeleport();
        m_wasTeleported = true;
    }

    static TrackSegment? FirstWithLane(TrackSegment? segment, Track.Lane lane)
    {
        while (segment is not null && segment.IsMissingLane(lane))
            segment = segment.NextSegment;
        return segment;
    }

    /// <summary>The enemies over that gap have leapt, and will not leap again for him.</summary>
    static TrackSegment? SegmentBeyondNextGap(TrackSegment? current, Track.Lane lane)
    {
        TrackSegment? gap = current;
        while (gap is not null && !gap.IsMissingLane(lane))
            gap = gap.NextSegment;
        return FirstWithLane(gap, lane) ?? (gap == current ? null : current);
    }

    void Event_OnKestroDeath() => m_kestroDiedWithActiveSkorrins = TargetManager.instance()?.GetNumberOfActiveSkorrins() > 0;

    Track.Lane LaneToStandIn(TrackSegment segment) => segment.IsMissingLane(Track.Lane.Middle) ? getLane() : Track.Lane.Middle;

    void StandOn(TrackSegment? segment)
    {
        ForgetGap();
        if (segment is null)
            return;
        SplineTracker lane = InternalTracker!;
        Spline spline = segment.GetSpline(LaneToStandIn(segment));
        getPhysics().HaltKestro();
        getPhysics().ClearJump();
        lane.TrackSpeed = 0;
        PutLaneTrackerOn(spline, spline.EstimateDistanceAlongSpline(Transform.Position).LineDistance);
        lane.ForceUpdateTransform();

        TrackPosition = Track.CalculateTrackPositionOfTracker(lane);
        UpdateWorldWithDelta(Transform.Position - lane.CurrentSplineTransform.Location);
        Transform.Rotation = lane.CurrentSplineTransform.Orientation;
        ForgetSweep();
    }

    /// <summary>He was put here: else his body would touch all that lies between the two places.</summary>
    void ForgetSweep()
    {
        m_wasTeleported = false;
        Body body = Need<Body>();
        body.Enabled = false;
        body.Enabled = true;
    }
}
