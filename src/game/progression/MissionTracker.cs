namespace Farlane.Game;

/// <summary>Stands in: the missions, of which there are none.</summary>
public static class MissionTracker
{
    public static bool ShowRewardCollectionTooltip => false;

    /// <summary>Beyond this level the score multiplier stays as it is.</summary>
    public static int GetMaxMultiplier() => 40;

    public static bool IsAnyMissionComplete() => false;

    public static int GetNumberOfUnviewedMissions() => 0;
}
