namespace Farlane.Game;

/// <summary>Shows the blow of the hazard beside it that cost the runner his rings.</summary>
public sealed class StumbleBurst : Component
{
    [Authored] ParticleConfig? m_effect;

    void OnStumble(KestroSplineTracker runner) => Impacts.Play(m_effect, runner.Transform.Position, Impacts.RoadAt(runner).Orientation);
}
