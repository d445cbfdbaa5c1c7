namespace Farlane.Game;

/// <summary>Switches swipes off for every gesture monitor. Taps and long presses go on.</summary>
public static class GestureMonitorBlocker
{
    public static bool GesturesAllowed { get; private set; } = true;

    public static void AllowGestures() => GesturesAllowed = true;

    public static void BlockGestures() => GesturesAllowed = false;
}
