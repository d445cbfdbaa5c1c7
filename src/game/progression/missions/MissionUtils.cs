namespace Farlane.Game;

/// <summary>How far missions have come, from 0 to 1.</summary>
public static class MissionUtils
{
    // A float holds 3 of 15 a little too large and 53 of 100 a little too small, which would read as 4 and as 52.
    const double Tolerance = 1e-6;

    public static float GetMissionProgress(MissionTracker.ActiveMission? thisMission)
    {
        if (thisMission is null || thisMission.IsCompleted)
            return 1;
        MissionTracker.MissionRunTimeData data = thisMission.m_runTimeData;
        return Math.Clamp((float)(data.m_amountCurrent - data.m_amountStart) / MissionStatistics.UnitsNeeded(thisMission), 0, 1);
    }

    public static float GetMissionAnimatedProgress(MissionTracker.ActiveMission? thisMission)
        => thisMission?.m_runTimeData.m_amountAnimated ?? 1;

    /// <summary>"251/500". Rounds up, but reads as full only when it is.</summary>
    public static string FormatProgress(MissionTracker.ActiveMission mission, float progress)
    {
        long needed = mission.m_runTimeData.m_amountNeeded;
        long done = progress >= 1 ? needed : Math.Min(needed - 1, (long)Math.Ceiling((progress - Tolerance) * needed));
        return $"{LanguageUtils.FormatNumber(Math.Max(0, done))}/{LanguageUtils.FormatNumber(needed)}";
    }

    /// <summary>What is still to go, rounded up too.</summary>
    public static long GetAmountLeft(MissionTracker.ActiveMission mission)
    {
        long needed = mission.m_runTimeData.m_amountNeeded;
        return needed - (long)((GetMissionProgress(mission) + Tolerance) * needed);
    }
}
