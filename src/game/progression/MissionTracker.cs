namespace Farlane.Game;

/// <summary>Stands in: the missions, of which there are none.</summary>
public static class MissionTracker
{
    public static bool ShowRewardCollectionTooltip => false;

    public static bool IsAnyMissionComplete() => false;

    public static int GetNumberOfUnviewedMissions() => 0;
}
