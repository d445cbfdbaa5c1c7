namespace Farlane.Game;

/// <summary>Announces the HUD, and knows whether what it shows is there.</summary>
public sealed class HudContent : Component
{
    public bool IsInitialized => ScoreTracker.Instance.Exists && DashMeter.Instance.Exists && ParticlePlayer.Instance.Exists;

    protected override void Start() => EventDispatch.GenerateEvent("OnHudContentLoaded", this);
}
