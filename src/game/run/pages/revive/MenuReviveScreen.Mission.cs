using static Farlane.Game.MissionTracker.MissionType;

namespace Farlane.Game;

// A reason to go on: the mission that is nearest to its end.
public sealed partial class MenuReviveScreen
{
    const float MISSION_PROGRESS_THRESHOLD = .5f;

    /// <summary>Running on does not bring these any further.</summary>
    static readonly MissionTracker.MissionType[] m_excludeMissionTypes =
    [
        UseHeadstarts_Times, UseSuperHeadstarts_Times, UpgradeCharacter_Times, PlayWith3Boosters_Times, PlayWithXBoosters_Boosters,
    ];

    public static MissionTracker.MissionType[] GetExcludedMissionTypes() =>
    [
        .. m_excludeMissionTypes,
        .. MissionTracker.CurrentActiveMission.Where(mission => mission.NeedsOtherCharacter).Select(mission => mission.m_spec.m_missionType),
    ];

    void ShowClosestMission()
    {
        MissionTracker.ActiveMission? closest = MissionTracker.GetClosestToCompleteMission(GetExcludedMissionTypes(), false);
        m_showMissions = closest is not null && MissionUtils.GetMissionProgress(closest) >= MISSION_PROGRESS_THRESHOLD;
        if (m_showMissions)
            m_mission.FillWithRemaining(closest!);
    }
}
