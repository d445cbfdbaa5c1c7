namespace Farlane.Game;

/// <summary>Waits below a gap and leaps across the road when the runner comes. At the top of its arc an attack can strike it.</summary>
public sealed class GapEnemy : BaseEnemyBehaviour
{
    /// <summary>How far below the world it is when it has sunk.</summary>
    const float Depth = 29;

    /// <summary>When the runner is this far beyond it, it no longer counts as one that he has to deal with.</summary>
    const float Passed = 10;

    static Transform? s_world;

    [Authored] string m_attackTrigger = "";

    /// <summary>How much of the arc lies behind it at each share of the leap.</summary>
    [Authored] Curve m_animationCurve = new(new Curve.Key(0, 0), new Curve.Key(1, 1));

    /// <summary>How far it has sunk, from the edge of the attack window (0) to either end of the leap (1).</summary>
    [Authored] Curve m_jumpCurve = new(new Curve.Key(0, 0), new Curve.Key(1, 1));
    [Authored] float m_modelScale = 2;
    [Authored] float m_flightDuration = 2;
    [Authored] float m_halfArcDegrees = 135;
    [Authored] float m_arcRadius = 5;
    [Authored] float m_arcHeightAdjust = .6f;
    [Authored] float m_attackWindowTime = .5f;
    [Authored] Transform? m_targetPoint;
    [Authored] bool m_facePlayer;

    Enemy? m_enemy;
    Spline? m_middleLane;
    float m_distanceOnLane;
    bool m_activeInTargetManager, m_animating;

    /// <summary>It leaps when the runner is this near. The track sets it by his speed.</summary>
    [Authored] public float TriggerRange { get; set; } = 30;
    public bool IsLastInGap { get; set; }

    public override TrackEntity.Kind Kind => TrackEntity.Kind.GapEnemy;

    static bool IsRunnerRewinding => Kestro.Tracker?.InternalTracker is { RunBackwards: true };

    public override Track.Lane EnemyGetLane() => Kestro.Tracker?.getLane() ?? Track.Lane.Middle;

    public override Vector3 EnemyGetTargetPosition(Vector3 defaultPosition) => m_targetPoint?.Position ?? defaultPosition;

    public override bool ShouldRegisterForOnKestroMovement() => true;

    public override bool ShouldLaneBeAlwaysValid() => true;

    public override void EnemyOnSpawned(ref float scale)
    {
        scale = m_modelScale;
        IsLastInGap = false;
        StopRoutines();
    }

    public override void EnemyOnPlace(Track track, Spline spline, Enemy.Direction dir, Enemy enemy)
    {
        if (!s_world.Exists)
            s_world = KestroSplineTracker.FindRootTransform();
        m_enemy = enemy;
        enemy.IsAttackable = false;
        TargetManager.instance()?.addTarget(enemy);
    }

    public override void EnemyStartBehaviour(Enemy enemy)
    {
        m_animating = false;
        m_middleLane = enemy.CurrentSpline!.getTrackSegment().MiddleSpline;
        m_distanceOnLane = m_middleLane.EstimateDistanceAlongSpline(Transform.Position).LineDistance;
        StartRoutine(Leap(enemy));
    }

    public override void EnemyOnKestroMovement(KestroSplineTracker.MovementInfo info, Enemy enemy)
    {
        m_animating &= m_middleLane.Exists;
        if (m_animating)
            enemy.CurrentSpline = m_middleLane;
    }

    public override void EnemyOnKestroKill(KestroSplineTracker kestroSplineTracker, Enemy enemy)
    {
        StopRoutines();
        Trigger(m_attackTrigger);
    }

    public override void EnemyOnDeath(Enemy enemy)
    {
        LeaveTargets();
        if (IsLastInGap)
            EventDispatch.GenerateEvent("AllowSkorrinInput", false);
    }

    public override bool EnemyDestroySelf(Enemy enemy) => !m_animating;

    protected override void OnDespawned() => LeaveTargets();

    IEnumerator Leap(Enemy enemy)
    {
        Hide(enemy);
        while (true)
        {
            while (!IsRunnerComing(enemy))
                yield return null;
            CountAsActive(true);
            OnVisible.Run(true);
            Show(enemy);
            for (float time = SecondsLate(enemy); time <= m_flightDuration && m_middleLane.Exists && !IsRunnerRewinding; time += enemy.IsFrozen ? 0 : Time.Delta)
            {
                if (enemy.TrackDistance - Kestro.Tracker?.TrackPosition < -Passed)
                    CountAsActive(false);
                if (!enemy.IsFrozen)
                    Fly(enemy, time);
                yield return null;
            }
            Hide(enemy);

            // A lesson that is rewound is given again.
            while (!IsRunnerRewinding)
                yield return null;
            CountAsActive(false);
        }
    }

    bool IsRunnerComing(Enemy enemy) => GameState.GetMode() == GameState.Mode.Game
        && Kestro.Tracker is { InternalTracker: not null } runner
        && enemy.TrackDistance - runner.TrackPosition < TriggerRange
        && !runner.IsDead() && !runner.IsFalling() && !IsRunnerRewinding;

    /// <summary>How long ago in this frame the runner came near. A leap that began a long frame late could hardly be struck.</summary>
    float SecondsLate(Enemy enemy)
        => Math.Clamp((TriggerRange - (enemy.TrackDistance - Kestro.Tracker!.TrackPosition)) / Kestro.Tracker.Speed, 0, Time.Delta);

    void Show(Enemy enemy)
    {
        m_animating = true;
        enemy.EnemyModel?.Active = true;
        float side = enemy.InitialDirection == Enemy.Direction.ToPlayersRight ? 1 : -1;
        Get<EnemySkin>()?.GetSkinCurrent()?.SkinBody?.Transform.LocalScale = new Vector3(side, 1, 1);
    }

    void Hide(Enemy enemy)
    {
        enemy.IsAttackable = false;
        enemy.EnemyModel?.Active = false;
        OnVisible.Run(false);
    }

    void Fly(Enemy enemy, float time)
    {
        float half = m_flightDuration / 2, halfWindow = m_attackWindowTime / 2;
        float outsideWindow = MathF.Abs(time - half) - halfWindow;
        enemy.IsAttackable = outsideWindow <= 0;
        float sink = Math.Clamp(m_jumpCurve.At(MathF.Max(outsideWindow, 0) / (half - halfWindow)), 0, 1);

        float side = enemy.InitialDirection == Enemy.Direction.ToPlayersRight ? -1 : 1;
        float degrees = Math.Clamp((m_animationCurve.At(time / m_flightDuration) * 2 - 1) * m_halfArcDegrees, -90, 90);
        LightweightTransform road = m_middleLane!.GetTransform(m_distanceOnLane);
        Quaternion arc = Maths.Around(road.Forwards, degrees * side);
        Vector3 offset = Vector3.Transform(road.Up * m_arcRadius, arc);
        if (offset.Y > 0)
            offset.Y *= m_arcHeightAdjust;

        float height = float.Lerp(road.Location.Y, (s_world?.Position.Y ?? 0) - Depth, sink);
        Vector3 facing = m_facePlayer ? road.Forwards : Vector3.Transform(road.Right, arc) * side;
        Transform.Place(road.Location with { Y = height } + offset, Maths.LookRotation(-facing, Vector3.Normalize(offset)));
    }

    void CountAsActive(bool isActive)
    {
        if (isActive == m_activeInTargetManager)
            return;
        m_activeInTargetManager = isActive;
        if (isActive)
            TargetManager.instance()?.NotifySkorrinActive();
        else
            TargetManager.instance()?.NotifySkorrinInactive();
    }

    void LeaveTargets()
    {
        CountAsActive(false);
        if (m_enemy is not null)
            TargetManager.instance()?.removeTarget(m_enemy);
        m_enemy = null;
    }
}
