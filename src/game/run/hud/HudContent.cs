namespace Farlane.Game;

/// <summary>Announces the HUD.</summary>
public sealed class HudContent : Component
{
    protected override void Start() => EventDispatch.GenerateEvent("OnHudContentLoaded", this);
}
