namespace Farlane.Game;

/// <summary>On the buttons that lead to a run or to its controls: remembers whether a finger or the mouse has pressed the last one.</summary>
public sealed class DetectClickOrTap : PageComponent
{
    public static bool PlayerPressedPlayWithMouse { get; private set; }
    public static bool PlayersPressedPlayWithFinger => !PlayerPressedPlayWithMouse;

    /// <summary>The mouse counts as a finger too, so only its button tells them apart.</summary>
    protected override void OnPointerDown(PointerEvent pointer) => PlayerPressedPlayWithMouse = Input.IsHeld(Key.MouseLeft) || Input.IsReleased(Key.MouseLeft);
}
