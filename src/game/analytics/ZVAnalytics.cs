namespace Farlane.Game;

/// <summary>Stands in: what the push service is told of the player. It is told nothing.</summary>
public static class ZVAnalytics
{
    public static void UpdatePushTags()
    {
    }
}
