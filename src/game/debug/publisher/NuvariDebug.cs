namespace Farlane.Game;

/// <summary>The coloured log of the publisher's layer, which is switched off.</summary>
public static class NuvariDebug
{
    public enum DebugColor
    {
        Red = 0xE80000,
        Yellow = 0xFFD026,
        Blue = 0x1526EA,
        Green = 0x02CE2E,
    }

    public static void Log(DebugColor color, string mgs) { }
    public static void Log(string mgs) { }
}
