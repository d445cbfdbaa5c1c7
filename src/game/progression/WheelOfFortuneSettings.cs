namespace Farlane.Game;

/// <summary>Stands in: the clock of the wheel's free spin.</summary>
public static class WheelOfFortuneSettings
{
    public static float GetSecondsRemaining() => 0;

    public static void Reset()
    {
    }
}
