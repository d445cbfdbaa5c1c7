namespace Farlane.Game;

/// <summary>Stands in: the missions, of which there are none.</summary>
public static class MissionTracker
{
    public static bool ShowRewardCollectionTooltip => false;

    /// <summary>Beyond this level the score multiplier stays as it is.</summary>
    public static int GetMaxMultiplier() => 40;

    public static bool IsAnyMissionComplete() => false;

    public static int GetNumberOfUnviewedMissions() => 0;

    public static int GetNumCompletedMissions() => 0;

    public static ActiveMission? GetActiveMission(int slot) => null;

    public sealed record ActiveMission(MissionSpec m_spec, MissionRunTimeData m_runTimeData);

    public sealed record MissionSpec(string m_missionType, int m_amountNeeded, int m_coinsAwarded, int m_xpAwarded);

    public sealed record MissionRunTimeData(MissionRunTimeData.State m_state)
    {
        [Flags]
        public enum State
        {
            Completed = 1,
            Skipped = 8,
        }

        public bool IsFlagSet(State flag) => m_state.HasFlag(flag);
    }

    public static void ResetMissionProgress()
    {
    }
}
