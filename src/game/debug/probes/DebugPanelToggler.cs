namespace Farlane.Game;

/// <summary>Shows and hides the read-outs that lie over the game.</summary>
public sealed class DebugPanelToggler : Component
{
    [Authored] RectTransform displayRectTransform = null!;

    protected override void OnEnabled() => EventDispatch.RegisterInterest("OnDebugPanelToggle", this);

    protected override void OnDisabled() => EventDispatch.UnregisterInterest("OnDebugPanelToggle", this);

    void Event_OnDebugPanelToggle() => displayRectTransform.Object.Active = !displayRectTransform.Object.Active;
}
