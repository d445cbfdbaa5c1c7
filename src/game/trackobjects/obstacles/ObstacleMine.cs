/*
 * Explodes when the runner touches it or when it is cleared. The kill, stumble and death messages
 * all end in Explode, which hides the object, plays the explosion and throws fragments taken from
 * the debris pool. The pulse effect starts when the mine is enabled and stops when it is disabled.
 */
namespace Farlane.Game;

/// <summary>A clockwork burr that explodes at any touch. Afterwards it stays in its place, switched off, until its segment goes.</summary>
public sealed class ObstacleMine : Obstacle
{
    const float ExplosionHeight = 2, WidestTilt = 30;

    [Authored] ParticleConfig? m_minePulse;
    [Authored] Vector3 m_minePulseDelta;
    [Authored] ParticleConfig? m_explosionParticleConfig;
    [Authored] ParticleConfig? m_dashingDeathParticleConfig;
    [Authored] List<SceneObject> m_fragmentsDatabase = [];
    [Authored] float m_ExplosionForwardImpluse = .5f;
    [Authored] float m_ExplosionUpImpluse = .5f;
    [Authored] float m_FragmentLifeSpan = 5;

    ParticleConfig? m_referenceMinePulse;

    public void SetIsVisible(bool isVisible) => Object.Active = isVisible;

    public override void OnKestroKill(KestroSplineTracker kestroSplineTracker) => Explode(kestroSplineTracker, Vector3.Zero);

    /// <summary>
    /// With the default factor of .5, a runner at speed 20 gives the fragments 20 * 1.5 * .1 = 3
    /// along the road.
    /// </summary>
    public override void OnStumble(KestroSplineTracker kestroSplineTracker)
        => Explode(kestroSplineTracker, Impacts.ForwardImpulse(kestroSplineTracker, m_ExplosionForwardImpluse));

    public override void OnDeath(object[] onDeathParams)
    {
        (KestroSplineTracker runner, bool isCleared) = HazardDeath.Of(onDeathParams);
        // Without a collider the size is zero, and the dash effect is left out.
        Vector3 size = MeasureSmashBounds().Size;
        if (!isCleared && SpeedBoost.IsOn && size != Vector3.Zero)
            Impacts.Play(m_dashingDeathParticleConfig, Transform.Position, Transform.Rotation, size);
        // A cleared mine still explodes, but its fragments get no push along the road.
        Explode(runner, isCleared ? Vector3.Zero : Impacts.ForwardImpulse(runner, m_ExplosionForwardImpluse));
    }

    public void Explode(KestroSplineTracker tracker, Vector3 forwardImpulse)
    {
        Vector3 place = Transform.ToWorld(Vector3.UnitY * ExplosionHeight);
        SetIsVisible(false);
        Impacts.Play(m_explosionParticleConfig, place, tracker.Transform.Rotation);
        // Without a debris pool the mine is still hidden and its explosion still played; only the
        // fragments are missing.
        if (SupportPools.Debris is not { } pool)
            return;
        foreach (SceneObject template in m_fragmentsDatabase)
        {
            SceneObject fragment = pool.Spawn(template, place, Transform.Rotation);
            Throw(fragment.Need<Body>(), forwardImpulse);
            pool.Despawn(fragment, after: m_FragmentLifeSpan);
        }
    }

    protected override void Wake() => CollisionResolver = new ObstacleMineCollisionResolver();

    protected override void OnEnabled() => m_referenceMinePulse = Impacts.Play(m_minePulse, Transform.ToWorld(m_minePulseDelta), Transform.Rotation);

    protected override void OnDisabled()
    {
        m_referenceMinePulse?.StopPlaying();
        m_referenceMinePulse = null;
    }

    /// <summary>
    /// A pooled fragment may still carry motion from its last flight, so velocity and spin are
    /// overwritten before the push.
    /// </summary>
    void Throw(Body fragment, Vector3 forwardImpulse)
    {
        const float spinOfATilt = 30;
        // One random tilt sets both spin and direction: a tilt of 10 about X gives a spin of 300
        // about X.
        var tilt = new Vector3(Chance.Between(-WidestTilt, WidestTilt), 0, Chance.Between(-WidestTilt, WidestTilt));
        (fragment.Velocity, fragment.Spin) = (Vector3.Zero, tilt * spinOfATilt);
        // Only the upward push leans with the tilt; the forward impulse is added unturned.
        fragment.Push(Vector3.Transform(Vector3.UnitY, Maths.FromAngles(tilt)) * m_ExplosionUpImpluse + forwardImpulse);
    }

    public sealed class ObstacleMineCollisionResolver() : SmallObstacleResolver(ResolutionType.KestroDeath);
}
