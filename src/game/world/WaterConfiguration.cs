namespace Farlane.Game;

/// <summary>Stands in: the kinds of water.</summary>
public static class WaterConfiguration
{
    public enum WaterType
    {
        highEnd,
        medEnd,
        lowEnd,
    }
}
