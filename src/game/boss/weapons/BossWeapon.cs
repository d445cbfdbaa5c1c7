namespace Farlane.Game;

/// <summary>A missile or a mine: it follows one lane, warns of itself there, and goes off in whatever way it is touched.</summary>
public abstract class BossWeapon : Hazard
{
    [Authored] ParticleConfig? m_explosion;
    [Authored] AudioClip? m_explosionSound;

    /// <summary>The light that shows it from afar.</summary>
    [Authored] Colour m_glow;
    [Authored] float m_glowRadius = 2;

    public Track.Lane Lane { get; private set; }

    protected SplineTracker Tracker { get; } = new();
    protected LightweightTransform Road => Tracker.CurrentSplineTransform;
    protected ClipPlayer Clips => field ??= Need<ClipPlayer>();

    /// <summary>Along the road; negative while it is behind the runner.</summary>
    protected float DistanceAhead => Vector3.Dot(Road.Location - Kestro.Transform!.Position, Road.Forwards);

    public override void OnKestroKill(KestroSplineTracker kestroSplineTracker) => Explode();

    public override void OnStumble(KestroSplineTracker kestroSplineTracker) => Explode();

    /// <summary>The first pose builds what the clips need.</summary>
    protected override void Wake()
    {
        Clips.Play(Clips.States[0].Name);
        Clips.Sample();
    }

    /// <summary>Starts on a lane, level with a point. The other tracker knows how to pass from one segment to the next.</summary>
    protected void Follow(Spline spline, SplineTracker other, Vector3 near)
    {
        Lane = spline.getTrackSegment().GetLaneOf(spline);
        Tracker.BecomeCloneOf(other);
        Tracker.Start(near, spline, initialSpeed: 0);
    }

    protected void Shine(float size)
    {
        Draw.Glow(Transform.Position, m_glowRadius * size, m_glow);
        Draw.Pool(Road.Location, Road.Up, m_glowRadius * size, m_glow with { A = m_glow.A / 2 });
    }

    void Explode()
    {
        Boss.Instance.AudioController.PlayHitCharacterSFX();
        Audio.PlayClip(m_explosionSound, loop: false);
        Impacts.Play(m_explosion, Transform.Position + Road.Up, Road.Orientation);
        CameraWobble.WobbleCamera(.5f);
        Need<ObjectPool>(Reach.Parents).Despawn(Object);
    }

    /// <summary>No roll or dive helps: rings make it a stumble, else it kills.</summary>
    public abstract class WeaponResolver() : CollisionResolver(ResolutionType.KestroDeath)
    {
        public override void ProcessMotionState(MotionState? state, bool heldRings, bool ghosted)
        {
            if (ghosted)
                Resolution = ResolutionType.Nothing;
            else
                Resolution = heldRings ? ResolutionType.KestroStumble : ResolutionType.KestroDieForwards;
        }
    }
}
