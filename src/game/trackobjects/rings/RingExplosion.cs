namespace Farlane.Game;

/// <summary>When held rings take a hit for the runner they burst out of him and bounce away. They cannot be caught again.</summary>
public sealed class RingExplosion : Component
{
    const float AimAhead = 5, Easing = 15;

    /// <summary>Small, or they hide the runner and the road, while they fly the camera's way.</summary>
    const float SizeAhead = .4f;

    /// <summary>Seconds in which they grow, and shrink in the end.</summary>
    const float Growing = .5f;

    [Authored] int m_explosionRingCount = 20;
    [Authored] float m_resetTimeOut = 3;

    /// <summary>One ring's body, for machines that afford physics.</summary>
    [Authored] SceneObject m_ringExplosionRoot = null!;

    /// <summary>The bone they burst from.</summary>
    [Authored] string m_ringExplosionSource = "";
    [Authored] AudioClip? m_dropRingsClip;

    readonly List<Explosion> m_explosions = [];

    /// <summary>After a death the rings stay in the picture.</summary>
    bool m_areCountDownsDisabled;

    /// <summary>While the camera looks back at a boss they are thrown backwards, where it sees them.</summary>
    bool m_bossBattleActive;

    protected override void Start()
    {
        for (int layer = 0; layer < 32; layer++)
            Physics.IgnoreLayers(GameLayers.LostRing, layer, ignore: layer != GameLayers.RingBounce);
        RingGenerator generator = Need<RingGenerator>();
        int count = Math.Min(generator.MaximumSequenceLength, m_explosionRingCount);
        while (generator.GetReservedSequence() is { } sequence)
            m_explosions.Add(new Explosion(sequence, [.. Enumerable.Range(0, count).Select(_ => MakeBounce())]));

        // Before the storage, which forgets how many were held.
        EventDispatch.RegisterInterest("OnRingExplosion", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnKestroDeath", this);
        EventDispatch.RegisterInterest("OnKestroResurrection", this);
        EventDispatch.RegisterInterest("OnBossBattlePhaseStart", this);
    }

    protected override void Step()
    {
        foreach (Explosion explosion in m_explosions)
        {
            if (!explosion.IsActive)
                continue;
            float timeLeft = m_areCountDownsDisabled ? Growing : m_resetTimeOut - explosion.LifeTime;
            explosion.Fly(timeLeft);
            if (timeLeft < 0)
                explosion.ShutDown();
        }
    }

    RingBounce MakeBounce()
        => FeatureSupport.IsSupported("Physics Based Collision") ? new RingBouncePhysics(m_ringExplosionRoot.Copy(Object)) : new RingBounceFake();

    /// <summary>One that rests, else the oldest.</summary>
    Explosion FindFreeExplosion()
    {
        Explosion oldest = m_explosions[0];
        foreach (Explosion explosion in m_explosions)
        {
            if (!explosion.IsActive)
                return explosion;
            if (explosion.LifeTime > oldest.LifeTime)
                oldest = explosion;
        }
        return oldest;
    }

    void Event_OnRingExplosion()
    {
        if (RingStorage.HeldRings == 0 || Kestro.Tracker is not { InternalTracker: { Target: { } lane } tracker } runner)
            return;
        Vector3 source = (Kestro.Bones?.GetValueOrDefault(m_ringExplosionSource) ?? runner.Transform).Position;
        Vector3 forward = lane.GetTransform(tracker.CurrentDistance + AimAhead).Forwards * (m_bossBattleActive ? -.3f : 1);
        FindFreeExplosion().Trigger(RingStorage.HeldRings, runner, source, forward, m_bossBattleActive ? 1 : SizeAhead);
        Audio.PlayClip(m_dropRingsClip, false);
    }

    void Event_OnNewGameStarted() => (m_areCountDownsDisabled, m_bossBattleActive) = (false, false);

    void Event_OnKestroDeath() => (m_areCountDownsDisabled, m_bossBattleActive) = (true, false);

    void Event_OnKestroResurrection() => m_areCountDownsDisabled = false;

    void Event_OnBossBattlePhaseStart(int phase) => m_bossBattleActive = BossBattleSystem.Instance?.GetPhase(phase)?.Type switch
    {
        BossBattleSystem.Phase.Types.Attack1 => true,
        BossBattleSystem.Phase.Types.Attack2 => false,
        _ => m_bossBattleActive,
    };

    /// <summary>One burst: each bounce moves the ring in the slot of its own number.</summary>
    sealed class Explosion(RingSequence sequence, RingBounce[] bounces)
    {
        float m_size;

        public bool IsActive { get; private set; }
        public float LifeTime { get; private set; }

        public void Trigger(int rings, KestroSplineTracker runner, Vector3 source, Vector3 forward, float size)
        {
            ShutDown();
            (IsActive, LifeTime, m_size) = (true, 0, size);
            foreach (RingBounce bounce in bounces.AsSpan(0, Math.Min(rings, bounces.Length)))
            {
                bounce.ResetBounce(source, runner.Speed, forward);
                sequence.AddRing(source, Vector3.Zero, Vector3.Zero, runner.Object, RingSequence.NoStreak, 0);
            }
        }

        public void Fly(float timeLeft)
        {
            LifeTime += Time.Delta;
            sequence.RingSize = m_size * Math.Clamp(Math.Min(LifeTime, timeLeft) / Growing, 0, 1);
            for (int i = 0; i < sequence.Length; i++)
            {
                bounces[i].UpdateBounce();
                sequence.Rings[i].Position = Vector3.Lerp(sequence.Rings[i].Position, bounces[i].GetBouncePosition(), Math.Min(1, Time.Delta * Easing));
            }
        }

        public void ShutDown()
        {
            foreach (RingBounce bounce in bounces)
                bounce.Stop();
            sequence.Reset();
            IsActive = false;
        }
    }
}
