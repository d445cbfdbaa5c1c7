namespace Farlane.Game;

/// <summary>Holds the options' button for the keyboard and mouse controls, which a desktop always shows.</summary>
public sealed class SettingsControlsDisplayer : Component
{
    [Authored] public SceneObject? m_mouseKeyboardControlsButton;
}
