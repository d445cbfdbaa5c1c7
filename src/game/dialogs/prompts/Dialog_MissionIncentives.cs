namespace Farlane.Game;

/// <summary>Says what missions are good for, to a player who has never looked at them.</summary>
public sealed class Dialog_MissionIncentives : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Mission Incentives Dialog");
        return true;
    }

    public static bool ValidToDisplay()
        => !MissionTracker.IsFTUETrackingDisabled()
            && PlayerStats.GetStat(PlayerStats.StatNames.MissionsCompleted_Total) == 0
            && MissionTracker.GetNumberOfUnviewedMissions() == MissionTracker.Slots;
}
