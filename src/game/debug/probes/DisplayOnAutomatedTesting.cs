namespace Farlane.Game;

/// <summary>Switches off an object that is meant for test robots only.</summary>
public sealed class DisplayOnAutomatedTesting : Component
{
    [Authored] SceneObject? m_ControlledObject;

    protected override void OnEnabled() => m_ControlledObject?.Active = false;
}
