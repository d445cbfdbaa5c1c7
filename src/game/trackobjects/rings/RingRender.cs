namespace Farlane.Game;

/// <summary>Draws all rings as one item, pulls them in while a magnet is on, and lets those that were taken sparkle and sing.</summary>
public sealed partial class RingRender : Component
{
    const float MagnetSqrReach = 20 * 20, MagnetHeight = .5f;
    const float ShadowSqrReach = 70 * 70, ShadowRadius = .5f, ShadowStrength = .3f;
    const float GlowSqrNearest = 6 * 6;
    const float GlowBehind = .7f;
    const float GlowByDay = .16f;
    const float GlowByNight = .34f;
    const int SparklesAtOnce = 15;

    [Authored] Mesh m_ringMesh = null!;
    [Authored] Material m_ringMaterial = null!;
    [Authored] float m_ringSize = 1;
    [Authored] Colour m_glowColour = Colour.White;
    [Authored] float m_maxSqRenderDistance = 40000;
    [Authored] ParticleConfig ParticleCollectRing = null!;

    RingGenerator m_ringGenerator = null!;
    Matrix4x4[] m_places = [];
    int m_placed;
    bool m_magnetPermitted;

    protected override void Start()
    {
        m_ringGenerator = Need<RingGenerator>();
        m_places = new Matrix4x4[m_ringGenerator.GetSequences().Length * m_ringGenerator.MaximumSequenceLength];
        EventDispatch.RegisterInterest("StartGameState", this);
        EventDispatch.RegisterInterest("DisableGameState", this);
        EventDispatch.RegisterInterest("ResetGameState", this, EventDispatch.Priority.Lowest);
        EventDispatch.RegisterInterest("OnDashMeterFilled", this);
        EventDispatch.RegisterInterest("OnDashMeterEmpty", this);
        StartRoutine(PrepareSparkles());
    }

    protected override void Step()
    {
        if (m_magnetPermitted && Kestro.Transform is { } runner)
            Attract(MagnetOf(runner));
        bool wasAnyTaken = false;
        foreach (RingSequence sequence in m_ringGenerator.GetSequences())
        {
            if (!sequence.RingsCollected)
                continue;
            Sparkle(sequence);
            sequence.ClearCollection();
            wasAnyTaken = true;
        }
        if (wasAnyTaken)
            PlayPickUpAudio();
    }

    /// <summary>Late, when the lost rings have bounced.</summary>
    protected override void LateStep()
    {
        if (Camera.Main is not { } camera || (camera.Mask & 1u << Object.Layer) == 0)
            return;
        Vector3 eye = camera.Transform.Position, eyeInWorld = KestroSplineTracker.FindRootTransform()?.ToLocal(eye) ?? eye;
        m_placed = 0;
        foreach (RingSequence sequence in m_ringGenerator.GetSequences())
            if (sequence.RingsAvailable && (sequence.Reserved || IsNear(sequence, eyeInWorld)))
                Place(sequence, eye);
        if (m_placed > 0)
            Draw.Instances(m_ringMesh, m_ringMaterial, m_places.AsSpan(0, m_placed), Object.Layer);
    }

    static Vector3 MagnetOf(Transform runner)
        => Kestro.DroneTransform is { Object.ActiveInHierarchy: true } drone && drone.Get<DroneItem>() is { IsPause: false }
            ? drone.Position
            : runner.Position + Vector3.UnitY * MagnetHeight;

    IEnumerator PrepareSparkles()
    {
        yield return Wait.Until(static () => ParticleManager.Instance.Exists);
        ParticleManager.Instance.AddParticleToPool(ParticleCollectRing, SparklesAtOnce);
    }

    /// <summary>A ring that has set out flies on when the magnet ends.</summary>
    void Attract(Vector3 magnet)
    {
        bool isOn = MagnetMonitor.IsRunnerMagnetic;
        foreach (RingSequence sequence in m_ringGenerator.GetSequences())
            foreach (RingSequence.Ring ring in sequence.Collectable ? sequence.Rings : [])
            {
                if (!ring.m_occupied)
                    continue;
                if (isOn && !ring.IsMagnetised && Vector3.DistanceSquared(ring.Position, magnet) < MagnetSqrReach)
                    ring.Magnetise();
                if (ring.IsMagnetised)
                    ring.FlyTowards(magnet);
            }
    }

    void Sparkle(RingSequence sequence)
    {
        foreach (RingSequence.Ring ring in sequence.Rings)
        {
            if (ring.m_collected)
                ParticleManager.Instance.PlayParticle(ParticleCollectRing, ring.Position);
            ring.m_collected = false;
        }
    }

    bool IsNear(RingSequence sequence, Vector3 eye)
        => Vector3.Distance(eye, sequence.WorldLocalSequencePosition) - MathF.Sqrt(sequence.SqSequenceRadius) <= MathF.Sqrt(m_maxSqRenderDistance);

    void Place(RingSequence sequence, Vector3 eye)
    {
        float size = m_ringSize * sequence.RingSize;
        foreach (RingSequence.Ring ring in sequence.Rings)
        {
            float sqrDistance = Vector3.DistanceSquared(eye, ring.Position);
            if (!ring.m_occupied || sqrDistance > m_maxSqRenderDistance)
                continue;
            m_places[m_placed++] = Matrix4x4.CreateScale(size) with { Translation = ring.Position };
            if (sequence.Collectable && sqrDistance is > GlowSqrNearest and < ShadowSqrReach)
                Glow(ring.Position, eye);
            // The shadow tells in which lane a high ring hangs.
            if (sequence.Collectable && !ring.IsMagnetised && sqrDistance < ShadowSqrReach && ring.HasFloor)
                Draw.Shadow(ring.FloorPosition, ring.FloorUp, ShadowRadius, ShadowStrength, Object.Layer);
        }
    }

    /// <summary>Behind the ring, so that the line round it stays dark.</summary>
    void Glow(Vector3 ring, Vector3 eye)
    {
        float strength = float.Lerp(GlowByDay, GlowByNight, Daylight.Current?.Lamps ?? 0);
        Draw.Glow(ring + Vector3.Normalize(ring - eye) * GlowBehind, m_ringSize, m_glowColour with { A = strength }, Object.Layer);
    }

    void Event_StartGameState(GameState.Mode mode) => m_magnetPermitted |= mode == GameState.Mode.Game;

    void Event_DisableGameState() => m_magnetPermitted = false;

    void Event_ResetGameState(GameState.Mode mode) => (m_magnetPermitted, m_lastPickupTime, m_playAltAudioclip) = (false, double.NegativeInfinity, true);
}
