namespace Farlane.Game;

/// <summary>Hides its target on a page that is opened during a run, and shows it when the same page is opened from the menu.</summary>
public sealed class NotOnThePauseMenu : Component
{
    [Authored] SceneObject m_Target = null!;

    protected override void OnEnabled() => m_Target.Active = GameState.GetMode() != GameState.Mode.PauseMenu;
}
