namespace Farlane.Game;

/// <summary>Decides which enemy the runner may leap at, marks it, and slows time so that the player can.</summary>
public sealed partial class TargetManager : Component
{
    // In a chain he may choose among enemies that stand this close behind the nearest.
    const float ChainGroupDepth = 1;

    static TargetManager? s_instance;

    [Authored] bool m_floorTargetingEnabled = true;
    [Authored] float m_autoAttackHeight = 2;

    /// <summary>An enemy is offered when the runner would reach it within this time.</summary>
    [Authored] float m_attackTime = 1.2f;

    [Authored] float m_occlusionRadius = 0.8f;
    [Authored] AudioClip? m_targetAcquiredAudioClip;

    [Authored] bool m_slowdownEnabled = true;
    [Authored] bool m_slowdownInAirOnly = true;
    [Authored] float m_timeToSlowdown = 0.3f;
    [Authored] float m_timeToSpeedup = 0.3f;
    [Authored] float m_slowdownTargetSlowdownFactor = 0.3f;

    readonly List<Enemy> m_targets = [];
    readonly List<TargetDescription> m_activeTargets = [];

    List<TrackEntity> m_trackInfoScratchList = [];
    Enemy? m_autoAttackTarget;
    Vector2? m_queuedAttack;
    bool m_active;
    bool m_attacking;
    bool m_hasAllowedInput;
    int m_activeSkorrins;
    float m_timeScale = 1;

    sealed class TargetDescription(Enemy target)
    {
        public Enemy Target { get; } = target;
        public bool IsOffered { get; set; }

        /// <summary>Real seconds since it was offered; null until the player has been told.</summary>
        public float? Age { get; set; }

        public Vector2 ScreenPosition { get; set; }
    }

    [Authored] public bool QueueAttacks { get; set; } = true;
    [Authored] public float EnemyGroupingThreshold { get; set; } = 30;

    public static TargetManager? instance() => s_instance;

    public void activate() => m_active = true;

    public void deactivate()
    {
        m_active = false;
        foreach (TargetDescription record in m_activeTargets)
            (record.IsOffered, record.Age) = (false, null);
    }

    /// <summary>Forgets who has registered. Those of the present track can be attacked until the next is prepared.</summary>
    public void Reset()
    {
        m_targets.Clear();
        deactivate();
        m_attacking = false;
        m_timeScale = 1;
    }

    /// <summary>A track stands: the enemies that have registered since the reset are its targets.</summary>
    public void PrepareForGameplay()
    {
        m_active = false;
        m_activeTargets.Clear();
        m_activeTargets.AddRange(m_targets.Select(target => new TargetDescription(target)));
        m_activeSkorrins = 0;
    }

    public void addTarget(Enemy target) => m_targets.Add(target);

    public void removeTarget(Enemy target)
    {
        for (int i = m_activeTargets.Count - 1; i >= 0; i--)
            if (m_activeTargets[i].Target == target)
                m_activeTargets.RemoveAt(i);
    }

    /// <summary>Of the targets on offer the one nearest to a point of the screen, however far that is.</summary>
    public Enemy? getClosestTarget(Vector2 point)
    {
        TargetDescription? closest = null;
        foreach (TargetDescription record in m_activeTargets)
        {
            if (!record.IsOffered || !record.Target.Exists)
                continue;
            if (closest is null || Vector2.Distance(record.ScreenPosition, point) < Vector2.Distance(closest.ScreenPosition, point))
                closest = record;
        }
        return closest?.Target;
    }

    public bool isFloorTargetingEnabled() => m_floorTargetingEnabled;

    public float getAutoAttackHeight() => m_autoAttackHeight;

    public void setAutoAttackTarget(Enemy enemy) => m_autoAttackTarget = enemy;

    public Enemy? getAutoAttackTarget() => m_autoAttackTarget;

    /// <summary>A chain is under way: enemies of any lane count, however near.</summary>
    public void notifyAttack() => m_attacking = true;

    public void notifyEndOfAttacking() => m_attacking = false;

    public void queueAttack(Vector2 point) => m_queuedAttack = point;

    public bool isAttackQueued() => m_queuedAttack is not null;

    /// <summary>The point of the screen at which it was aimed.</summary>
    public Vector2 consumeAttack()
    {
        Vector2 point = m_queuedAttack ?? Vector2.Zero;
        m_queuedAttack = null;
        return point;
    }

    public void NotifySkorrinActive() => m_activeSkorrins++;

    public void NotifySkorrinInactive() => m_activeSkorrins--;

    public int GetNumberOfActiveSkorrins() => m_activeSkorrins;

    public List<Enemy> GetEnemiesInRange(float near, float far)
    {
        const TrackEntity.Kind enemies = TrackEntity.Kind.InPlacePatrolEnemy | TrackEntity.Kind.MultiLanePatrolEnemy | TrackEntity.Kind.GapEnemy;
        TrackGenerator.Instance.Info.EntitiesInRange((uint)enemies, near, far, ref m_trackInfoScratchList);
        return [.. m_trackInfoScratchList.OfType<TrackGameObject>().Where(entity => entity.IsValid).Select(entity => entity.Object.Get<Enemy>()).OfType<Enemy>()];
    }

    protected override void Wake()
    {
        s_instance = this;
        EventDispatch.RegisterInterest("ResetGameState", this);
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("RequestNewTrackMidGame", this);
        EventDispatch.RegisterInterest("OnKestroDeath", this);
        EventDispatch.RegisterInterest("OnKestroResurrection", this);
        EventDispatch.RegisterInterest("OnKestroRespawn", this);
    }

    protected override void Step()
    {
        if (m_active && Kestro.Tracker is { Enabled: true, IsTrackerAvailable: true } runner)
            UpdateTargets(runner);
        AllowInput();
        UpdateTimeScale();
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        s_instance = null;
    }

    void Event_ResetGameState(GameState.Mode mode) => Reset();

    void Event_RequestNewTrackMidGame(TrackGenerator.MidGameNewTrackRequest request) => Reset();

    void Event_OnNewGameStarted()
    {
        Reset();
        m_activeSkorrins = 0;
    }

    void Event_OnKestroDeath()
    {
        deactivate();
        notifyEndOfAttacking();
    }

    void Event_OnKestroResurrection() => activate();

    void Event_OnKestroRespawn() => activate();

    void UpdateTargets(KestroSplineTracker runner)
    {
        TargetDescription? nearest = null;
        foreach (TargetDescription record in m_activeTargets)
        {
            record.IsOffered = record.Target.Exists && !SpeedBoost.IsDash && IsInReach(record.Target, runner) && IsInSight(record.Target, runner);
            if (record.IsOffered && (nearest is null || record.Target.TrackDistance < nearest.Target.TrackDistance))
                nearest = record;
        }

        foreach (TargetDescription record in m_activeTargets)
        {
            record.IsOffered &= record == nearest || (m_attacking && record.Target.TrackDistance - nearest?.Target.TrackDistance <= ChainGroupDepth);
            if (record.IsOffered)
                Present(record);
            else
                record.Age = null;
        }
    }

    bool IsInReach(Enemy enemy, KestroSplineTracker runner)
    {
        float ahead = enemy.TrackDistance - runner.TrackPosition;
        if (!enemy.IsAttackable || !enemy.IsAttackableFromAir || ahead <= 0)
            return false;
        if (ahead >= m_attackTime * runner.Speed && TutorialSystem.instance()?.isWaitingForSkorrin() != true)
            return false;
        return m_attacking || (ahead >= enemy.NearRange && enemy.GetLane() == runner.getLane());
    }

    bool IsInSight(Enemy enemy, KestroSplineTracker runner)
    {
        Vector3 from = runner.Transform.Position;
        Vector3 way = enemy.GetTargetPosition() - from;
        Vector3 side = Vector3.Transform(Vector3.UnitX, Maths.LookRotation(way, Vector3.UnitY)) * m_occlusionRadius;
        return !IsBlocked(from, way) && !IsBlocked(from - side, way) && !IsBlocked(from + side, way);
    }

    static bool IsBlocked(Vector3 from, Vector3 way) => Physics.Cast(Ray.Through(from, from + way), way.Length(), 1u << GameLayers.TargetOcclusion, out _);

    void Present(TargetDescription record)
    {
        if (record.Age is null)
        {
            EventDispatch.GenerateEvent("OnTarget");
            Audio.PlayClip(m_targetAcquiredAudioClip, loop: false);
        }
        record.Age = record.Age + IndependantTimeDelta.Delta ?? 0;
        record.ScreenPosition = Camera.Main?.ToScreen(record.Target.Transform.Position).AsVector2() ?? Vector2.Zero;
    }

    /// <summary>From the first offer until he is on the ground again every move is a strike, whether he killed them all or not.</summary>
    void AllowInput()
    {
        bool isOffering = m_activeTargets.Exists(static record => record.IsOffered);
        bool isOver = m_hasAllowedInput && !isOffering && Kestro.Tracker?.IsFlying != true;
        if (!isOffering && !isOver)
            return;
        m_hasAllowedInput = isOffering;
        EventDispatch.GenerateEvent("AllowSkorrinInput", isOffering);
    }

    void UpdateTimeScale()
    {
        bool slows = m_slowdownEnabled
            && !TutorialSystem.IsTeaching
            && (!m_slowdownInAirOnly || Kestro.Tracker?.isJumping() == true)
            && m_activeTargets.Exists(static record => record.IsOffered && record.Target.IsSlowdownTarget);
        float range = 1 - m_slowdownTargetSlowdownFactor;
        float rate = slows ? -range / m_timeToSlowdown : range / m_timeToSpeedup;
        m_timeScale = Math.Clamp(m_timeScale + rate * IndependantTimeDelta.Delta, m_slowdownTargetSlowdownFactor, 1);

        // The dialog of the controls holds this factor at 0.
        if (!DialogStack.IsDialogShown)
            TimeScaler.GameplayScale = m_timeScale;
    }
}
