using static Farlane.Game.MissionTracker.MissionRunTimeData;

namespace Farlane.Game;

// Which mission comes next: the fixed ones once, in their order, and then the endless ones in turn, ever larger.
public sealed partial class MissionTracker
{
    const string CharacterUseProperty = "Mission Per Character Use";
    const string ZoneUseProperty = "Mission Per Zone Use";

    /// <summary>All missions that pick a courier count their assignments under this number.</summary>
    const int CharacterMissionKey = -13;

    static readonly int[] s_missionZones = [(int)GameAnalytics.Zone.Beach];

    /// <summary>The fixed definitions stand before the endless ones.</summary>
    MissionDataSO[] m_missionData = [];

    /// <summary>The position in the sequence of definitions. Those that are passed over count too.</summary>
    int m_assignedMissionCount;

    public static IReadOnlyList<MissionDataSO> Definitions => Instance.m_missionData;

    public static int GetAssignedMissionCount() => Instance.m_assignedMissionCount;

    public static int GetNumInitialMissions() => Definitions.Count(definition => !definition.IsEndless);

    public static int GetInfiniteMissionsStartLevel() => GetNumInitialMissions() / Slots + 1;

    public static void CreateNewMission(ActiveMission newMission)
    {
        newMission.m_spec = new MissionSpec();
        Assign(newMission, Instance.NextDefinition());
    }

    /// <summary>Puts a mission of that definition into the slot, where it waits for its cool-down.</summary>
    public static void Assign(ActiveMission mission, MissionDataSO definition)
    {
        MissionSpec spec = definition.ConvertToMissionSpec();
        if (definition.IsEndless)
            spec.m_amountNeeded = NextInfiniteTarget(definition);
        spec.m_requiredCharacter = GetSpecialCharacterRequirements(definition);
        spec.m_requiredZone = GetSpecialZoneRequirements(definition);
        mission.m_spec = spec;

        MissionRunTimeData data = mission.m_runTimeData;
        data.m_amountNeeded = (long)spec.m_amountNeeded * (GrowsWithMultiplier(definition) ? XpSystem.GetCurrentLevel() : 1);
        data.m_startTime = Instance.ActivationTimeFor(mission).ToBinary();
        data.m_stateFlags = (int)State.WaitingForCooldown;
        MissionStatistics.FillMetaDataForMissionType(mission);
        SetTarget(mission);
        Instance.CheckMission(mission);
        PropertyStore.Save(PropertyStore.SaveMode.MainMenu);
    }

    public static int GetScaledInfiniteMissionTarget(
        float baseAmount, float maxAmount, int level, int assignmentCount, float scalarIncrement, float maxScalar)
    {
        float growth = Math.Clamp(assignmentCount * scalarIncrement, 0, maxScalar);
        return (int)Math.Min((baseAmount * growth + baseAmount) * level, maxAmount);
    }

    /// <summary>In capitals, but for the name of a courier.</summary>
    public static string GetMissionDescriptionText(ActiveMission mission)
    {
        MissionSpec spec = mission.m_spec;
        if (spec.m_localisationString == "")
            return "missing String";
        string requirement = "";
        if (spec.m_requiredCharacter != Characters.Type.NoCharacter)
            requirement = CharacterContentManager.GetLocalisedName(spec.m_requiredCharacter);
        else if (spec.m_requiredZone != NoZone)
            requirement = LanguageUtils.Capitals(GameAnalytics.GetZoneName((GameAnalytics.Zone)spec.m_requiredZone));
        string amount = LanguageUtils.FormatNumber(mission.m_runTimeData.m_amountNeeded);
        return string.Format(LanguageUtils.Capitals(QVLanguage.Strings.GetString(spec.m_localisationString)), amount, requirement);
    }

    public static string Analytics_GetMissionName(ActiveMission mission)
    {
        MissionSpec spec = mission.m_spec;
        int order = spec.m_sourceData?.m_missionOrder ?? 0;
        string zone = spec.m_requiredZone == NoZone ? "Any" : $"{(GameAnalytics.Zone)spec.m_requiredZone}";
        return $"{order}-{spec.m_missionType}-{mission.m_runTimeData.m_amountNeeded}-zone-{zone}-character-{spec.m_requiredCharacter}";
    }

    /// <summary>Leaves the fixed missions behind.</summary>
    public static void DebugSetAllMissionsCompleted()
    {
        Instance.StartAfter(GetNumInitialMissions());
        ScoreTracker.DebugSetBaseMultiplier = (uint)GetMaxMultiplier();
    }

    static void SetTarget(ActiveMission mission)
    {
        MissionStatistics.Restart(mission);
        mission.m_runTimeData.EnableFlag(State.Initialized);
    }

    static bool GrowsWithMultiplier(MissionDataSO definition)
        => definition.m_repititionType != MissionDataSO.MissionRepetitionType.Beginner
            && definition.m_missionType is MissionType.Score_Points
                or MissionType.ScoreWithoutJumping_Points
                or MissionType.ScoreWithoutDroppingRings_Points;

    static int NextInfiniteTarget(MissionDataSO definition)
    {
        int position = Array.IndexOf(Instance.m_missionData, definition) - GetNumInitialMissions();
        string key = $"Infinite Assignment Count {(definition.PicksCharacter ? CharacterMissionKey : position)}";
        int assignments = PropertyStore.ActiveProperties.GetInt(key);
        PropertyStore.Store(key, assignments + 1);
        int target = GetScaledInfiniteMissionTarget(definition.m_minAmountNeeded, definition.m_maxAmountNeeded,
            XpSystem.GetCurrentLevel(), assignments, definition.m_scalarIncrement, definition.m_maxScalar);
        int step = definition.m_minAmountStepSize;
        return Math.Max(step, target - target % step);
    }

    static Characters.Type GetSpecialCharacterRequirements(MissionDataSO definition)
    {
        if (!definition.PicksCharacter)
            return Characters.Type.NoCharacter;
        IEnumerable<Characters.Type> playable = Characters.All.Where(CharacterState.CharacterUnlocked).Where(CharacterContentManager.GetIsAvailable);
        return (Characters.Type)PickUnused(CharacterUseProperty, [.. playable.Select(character => (int)character)]);
    }

    static int GetSpecialZoneRequirements(MissionDataSO definition)
        => definition.PicksZone ? PickUnused(ZoneUseProperty, s_missionZones) : NoZone;

    /// <summary>Draws each candidate once before any comes again. The property remembers those that were drawn.</summary>
    static int PickUnused(string property, int[] candidates)
    {
        List<string> used = [.. PropertyStore.ActiveProperties.GetStringWithDefault(property, "").Split(',', StringSplitOptions.RemoveEmptyEntries)];
        int[] unused = Array.FindAll(candidates, candidate => !used.Contains($"{candidate}"));
        if (unused.Length == 0)
        {
            used.Clear();
            unused = candidates;
        }
        int pick = unused[Chance.Below(unused.Length)];
        PropertyStore.Store(property, string.Join(',', used.Append($"{pick}")));
        return pick;
    }

    MissionDataSO NextDefinition()
    {
        bool canUpgrade = PowerUpsInventory.TotalNumberOfPowerUpsLeftToUpgrade() > 0;
        int fixedCount = GetNumInitialMissions();
        while (m_assignedMissionCount < fixedCount)
            if (m_missionData[m_assignedMissionCount++] is var next && IsPossible(next))
                return next;

        MissionDataSO[] endless = m_missionData[fixedCount..];
        for (int tried = 0; tried < endless.Length; tried++)
        {
            MissionDataSO next = endless[(m_assignedMissionCount++ - fixedCount) % endless.Length];
            if (IsPossible(next) && !IsInSlot(next.m_missionType))
                return next;
        }
        return endless.First(definition => definition.m_missionEnable);

        bool IsPossible(MissionDataSO definition)
            => definition.m_missionEnable && (canUpgrade || definition.m_missionType != MissionType.UpgradeCharacter_Times);
    }

    bool IsInSlot(MissionType type) => m_activeMissions.Any(mission => mission.m_spec.m_sourceData?.m_missionType == type);

    /// <summary>Missions that are replaced together come back one cool-down apart.</summary>
    DateTime ActivationTimeFor(ActiveMission slot)
        => m_activeMissions
            .Where(other => other != slot)
            .Select(GetNextMissionActivationTime)
            .Append(DCTime.GetCurrentTimeUtc())
            .Max()
            .AddHours(m_newMissionCooldown);

    /// <summary>Fills all slots as for a player who has finished so many missions.</summary>
    void StartAfter(int completed)
    {
        m_completedMissionCount = completed;
        m_assignedMissionCount = completed;
        foreach (ActiveMission mission in m_activeMissions)
        {
            mission.m_spec = new MissionSpec();
            mission.m_runTimeData = new MissionRunTimeData();
        }
        Array.ForEach(m_activeMissions, CreateNewMission);
    }
}
