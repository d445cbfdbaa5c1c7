namespace Farlane.Game;

/// <summary>Stands in: the hub of the analytics.</summary>
public sealed partial class GameAnalytics : Component
{
    public enum Zone
    {
        Grass,
        Temple,
        Beach,
        Vorlask,
        Ombrik,
        Pendry_Zone,
    }

    public static Zone currentZone { get; private set; }

    public static void SetCurrentZone(Zone zone) => currentZone = zone;
}
