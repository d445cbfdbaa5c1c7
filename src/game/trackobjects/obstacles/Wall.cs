namespace Farlane.Game;

/// <summary>Fills one or three lanes. No ring and no ghost time helps against it; only a dash or a head start breaks it.</summary>
public sealed class Wall : Obstacle
{
    [Authored] ParticleSystem? m_dashingDeathParticleFX;

    public override void OnDeath(object[] onDeathParams)
    {
        if (SpeedBoost.IsOn)
        {
            EventDispatch.GenerateEvent("OnSmashThrough");
            if (HazardDeath.Of(onDeathParams) is { IsCleared: false } death)
                FireDashingParticleFX(m_dashingDeathParticleFX, death.Runner);
        }
        HazardAudioControl.Singleton?.PlayWallDeathSfx();
        DestroySelf();
    }

    protected override void Wake() => CollisionResolver = new WallCollisionResolver(this);

    /// <summary>Whoever meets a wall head-on is stopped dead; whoever only clips it falls forwards. States count by their exact class.</summary>
    public sealed class WallCollisionResolver(Obstacle obstacle) : CollisionResolver(ResolutionType.KestroDeath)
    {
        const float RunnerRadius = .4f;

        /// <summary>A beam counts as one to trip over when it hangs higher than half its thickness, less this.</summary>
        const float BeamAllowance = .3f;

        BoxCollider Shape => obstacle.Need<BoxCollider>();

        public override void ProcessMotionState(MotionState? state, bool heldRings, bool ghosted)
        {
            Type? kind = state?.GetType();
            if (SpeedBoost.IsOn)
                Resolution = ResolutionType.EnemyDeath;
            else if (kind == typeof(MotionWallRunState))
                Resolution = ResolutionType.Nothing;
            else
                Resolution = IsOnlyClipped(kind) ? ResolutionType.KestroDieForwards : ResolutionType.KestroDeath;
        }

        bool IsOnlyClipped(Type? state)
        {
            if (Kestro.Tracker is not { } runner)
                return false;
            if (state == typeof(MotionJumpState))
                return IsPastTheMiddle(runner) || Shape.Centre.Y - Shape.Size.Y + BeamAllowance > 0;
            return state == typeof(MotionGroundStrafeState) && IsAtTheEdge(runner);
        }

        // Asked of the first touch: the runner himself stands up to a frame's way further on.
        bool IsPastTheMiddle(KestroSplineTracker runner) => obstacle.Transform.ToLocal(runner.LastContactPoint).Z > 0;

        bool IsAtTheEdge(KestroSplineTracker runner)
            => MathF.Abs(obstacle.Transform.ToLocal(runner.Transform.Position).X) > Shape.Size.X / 2 + RunnerRadius - Kestro.Handling.StumblePenetrationDistance;
    }
}
