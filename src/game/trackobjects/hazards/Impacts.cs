namespace Farlane.Game;

/// <summary>What all things share that the runner bursts.</summary>
static class Impacts
{
    /// <summary>Nothing happens without an effect.</summary>
    public static ParticleConfig? Play(ParticleConfig? effect, Vector3 place, Quaternion rotation, Vector3? extent = null)
        => effect is not null && ParticleManager.Instance.Exists
            ? ParticleManager.Instance.PlayParticle(effect, place, rotation, extent ?? Vector3.One)
            : null;

    /// <summary>The point of his lane at which the runner is.</summary>
    public static LightweightTransform RoadAt(KestroSplineTracker runner) => runner.InternalTracker?.CurrentSplineTransform ?? new(runner.Transform);

    /// <summary>Along the road, and the stronger the faster he runs.</summary>
    public static Vector3 ForwardImpulse(KestroSplineTracker runner, float factor) => RoadAt(runner).Forwards * (runner.Speed * (1 + factor) * .1f);
}
