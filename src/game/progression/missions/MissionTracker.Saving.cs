using static Farlane.Game.MissionTracker.MissionRunTimeData;

namespace Farlane.Game;

// The properties of the save, and the older forms that they have had.
public sealed partial class MissionTracker
{
    const int Version = 5;

    /// <summary>Had the counters of today, but no experience.</summary>
    const int VersionBeforeLevels = 4;

    /// <summary>Before this one, targets were others: a mission that was begun counts as done.</summary>
    const int VersionOfPresentTargets = 3;

    // The oldest saves count sets of three, and began again after the last.
    const int MissionsOfWrappedSave = 30;
    const int MissionsInSets = 90;

    internal const string VersionProperty = "Mission Tracker Version";
    internal const string CompletedProperty = "Mission Completed Count";
    internal const string AssignedProperty = "Mission Assigned Count";
    const string SkipTimeProperty = "Mission Last Skip Time";
    const string ReminderProperty = "Mission Reward Reminder Count";

    public static void ResetMissionProgress()
    {
        Instance.m_ready = false;
        Instance.m_lastSkipTime = 0;
        Instance.StartAfter(completed: 0);
        Instance.m_ready = true;
    }

    public static void SaveActiveMisson()
    {
        if (!IsReady)
            return;
        PropertyStore.Store(VersionProperty, Version);
        PropertyStore.Store(CompletedProperty, Instance.m_completedMissionCount);
        PropertyStore.Store(AssignedProperty, Instance.m_assignedMissionCount);
        PropertyStore.Store(SkipTimeProperty, Instance.m_lastSkipTime);
        PropertyStore.Store(ReminderProperty, Instance.m_rewardReminderShownCount);
        Array.ForEach(Instance.m_activeMissions, SaveSlot);
    }

    static string Key(ActiveMission slot, string name) => $"Mission {slot.m_activeMissionsIndex + 1} {name}";

    static void SaveSlot(ActiveMission slot)
    {
        MissionSpec spec = slot.m_spec;
        PropertyStore.Store(Key(slot, "Type"), (int)spec.m_missionType);
        PropertyStore.Store(Key(slot, "Target"), spec.m_amountNeeded);
        PropertyStore.Store(Key(slot, "Skip Cost"), spec.m_skipCost);
        PropertyStore.Store(Key(slot, "Reset Each Run"), spec.m_resetEachRun);
        PropertyStore.Store(Key(slot, "Endless"), spec.m_sourceData is { IsEndless: true });

        // Saves have always had the blank at the end of this name.
        PropertyStore.Store(Key(slot, "XP Awarded "), spec.m_xpAwarded);
        PropertyStore.Store(Key(slot, "Required Character"), (int)spec.m_requiredCharacter);
        PropertyStore.Store(Key(slot, "Required Zone"), spec.m_requiredZone);

        MissionRunTimeData data = slot.m_runTimeData;
        PropertyStore.Store(Key(slot, "Target Scaled"), data.m_amountNeeded);
        PropertyStore.Store(Key(slot, "Start"), data.m_amountStart);
        PropertyStore.Store(Key(slot, "Current"), data.m_amountCurrent);
        PropertyStore.Store(Key(slot, "Animated"), data.m_amountAnimated);
        PropertyStore.Store(Key(slot, "State"), data.m_stateFlags);
        PropertyStore.Store(Key(slot, "Start Time"), data.m_startTime);
        PropertyStore.Store(Key(slot, "Complete Run Count"), data.m_completedOnRunCount);
    }

    /// <summary>The spec is left without a definition when the slot cannot be read, or its mission is no longer in the table.</summary>
    static void LoadSlot(ActiveMission slot, ActiveProperties saved)
    {
        MissionSpec spec = slot.m_spec = new MissionSpec
        {
            m_missionType = (MissionType)saved.GetIntWithDefault(Key(slot, "Type"), -1),
            m_amountNeeded = saved.GetInt(Key(slot, "Target")),
            m_skipCost = saved.GetInt(Key(slot, "Skip Cost")),
            m_resetEachRun = saved.GetBool(Key(slot, "Reset Each Run")),
            m_requiredCharacter = (Characters.Type)saved.GetIntWithDefault(Key(slot, "Required Character"), -1),
            m_requiredZone = saved.GetInt(Key(slot, "Required Zone")),
        };
        long scaledTarget = saved.GetLong(Key(slot, "Target Scaled"));
        slot.m_runTimeData = new MissionRunTimeData
        {
            m_amountNeeded = scaledTarget > 0 ? scaledTarget : spec.m_amountNeeded,
            m_startTime = saved.GetLong(Key(slot, "Start Time")),
            m_completedOnRunCount = saved.GetLong(Key(slot, "Complete Run Count")),
        };
        LoadProgress(slot, saved);
        float shown = saved.GetFloat(Key(slot, "Animated"));
        slot.m_runTimeData.SetAnimatedProgress(shown is >= 0 and <= 1 ? shown : 0);
        if (!IsReadable(slot, saved))
            return;
        spec.m_sourceData = FindDefinition(slot, saved);
        if (spec.m_sourceData is not null)
            MissionStatistics.FillMetaDataForMissionType(slot);
    }

    static void LoadProgress(ActiveMission slot, ActiveProperties saved)
    {
        slot.m_runTimeData.m_amountStart = saved.GetLong(Key(slot, "Start"));
        slot.m_runTimeData.m_amountCurrent = saved.GetLong(Key(slot, "Current"));
        slot.m_runTimeData.m_stateFlags = saved.GetInt(Key(slot, "State"));
    }

    /// <summary>A start that read as 0 would count all that the player has ever done.</summary>
    static bool IsReadable(ActiveMission slot, ActiveProperties saved)
    {
        MissionSpec spec = slot.m_spec;
        return spec.m_amountNeeded > 0
            && long.TryParse(saved.GetString(Key(slot, "Start")), out _)
            && (spec.m_requiredCharacter == Characters.Type.NoCharacter || Characters.IsCharacter(spec.m_requiredCharacter))
            && (spec.m_requiredZone == NoZone || Enum.IsDefined((GameAnalytics.Zone)spec.m_requiredZone));
    }

    /// <summary>
    /// Several definitions share a type and an amount. What an older save does not say rules none of them out. A mission that is done keeps
    /// its reward where the table has changed the amount since: of those that give as much experience, it gets the one nearest to it.
    /// </summary>
    static MissionDataSO? FindDefinition(ActiveMission slot, ActiveProperties saved)
    {
        MissionSpec spec = slot.m_spec;
        int experience = saved.GetInt(Key(slot, "XP Awarded "));
        return Definitions.Where(Fits).MinBy(definition => (definition.m_xpAwarded != experience, Distance(definition)));

        bool Fits(MissionDataSO definition)
            => definition.m_missionEnable
                && definition.m_missionType == spec.m_missionType
                && definition.m_resetEachRun == spec.m_resetEachRun
                && (slot.IsCompleted || Distance(definition) == 0)
                && Agrees("Endless", definition.IsEndless == saved.GetBool(Key(slot, "Endless")))
                && Agrees("Required Zone", definition.PicksZone == (spec.m_requiredZone != NoZone))
                && definition.PicksCharacter == (spec.m_requiredCharacter != Characters.Type.NoCharacter);

        int Distance(MissionDataSO definition) => definition.IsEndless ? 0 : Math.Abs(definition.m_minAmountNeeded - spec.m_amountNeeded);

        bool Agrees(string name, bool isSame) => isSame || !saved.DoesPropertyExist(Key(slot, name));
    }

    void Event_OnGameDataSaveRequest() => SaveActiveMisson();

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        m_ready = false;
        if (activeProperties.DoesPropertyExist(VersionProperty))
            Load(activeProperties);
        else
            ResetMissionProgress();
        m_ready = true;
        EventDispatch.GenerateEvent("OnMissionDataLoaded");
    }

    void Load(ActiveProperties saved)
    {
        int version = saved.GetIntWithDefault(VersionProperty, Version);
        m_lastSkipTime = saved.GetLong(SkipTimeProperty);
        if (version is not (Version or VersionBeforeLevels))
        {
            ConvertSets(saved, version);
            return;
        }

        m_completedMissionCount = Math.Max(0, saved.GetInt(CompletedProperty));
        m_assignedMissionCount = Math.Max(0, saved.GetInt(AssignedProperty));
        m_rewardReminderShownCount = saved.GetInt(ReminderProperty);
        if (version == VersionBeforeLevels)
            ConvertToLevels();
        else
            LoadSlots(saved);
    }

    void LoadSlots(ActiveProperties saved)
    {
        foreach (ActiveMission slot in m_activeMissions)
            LoadSlot(slot, saved);
        foreach (ActiveMission slot in m_activeMissions)
            if (slot.m_spec.m_sourceData is null)
                CreateNewMission(slot);
            else if (saved.IsFromRemote)
                MissionStatistics.Rebase(slot);
    }

    /// <summary>Every three missions were worth one step of the multiplier, which is now a level.</summary>
    void ConvertToLevels()
    {
        int level = m_completedMissionCount / Slots + 1;
        XpSystem.AwardXp(XpSystem.GetAbsoluteThresholdForLevel(level), skipLevelUpSequence: true);
        StartAfter(m_completedMissionCount);
        foreach (ActiveMission slot in m_activeMissions)
        {
            slot.m_runTimeData.DisableFlag(State.WaitingForCooldown);
            slot.m_runTimeData.m_startTime = DCTime.GetCurrentTimeUtc().ToBinary();
        }
    }

    void ConvertSets(ActiveProperties saved, int version)
    {
        int sets = Math.Max(0, saved.GetInt("Current Mission Set"));
        bool isWrapped = saved.GetBool("Missions Wrapped");
        StartAfter(sets == 0 && isWrapped ? MissionsOfWrappedSave : sets * Slots);
        if (m_completedMissionCount < MissionsInSets)
            foreach (ActiveMission slot in m_activeMissions)
                KeepOldProgress(slot, saved);
        if (version >= VersionOfPresentTargets || isWrapped)
            return;
        foreach (ActiveMission slot in m_activeMissions)
            if (slot.IsCompleted)
                slot.m_runTimeData.m_amountCurrent = GetTargetAmount(slot);
            else if (MissionUtils.GetMissionProgress(slot) > 0)
                CompleteMission(slot, purchased: false);
    }

    void KeepOldProgress(ActiveMission slot, ActiveProperties saved)
    {
        LoadProgress(slot, saved);
        if (!slot.IsCompleted && !slot.m_runTimeData.IsFlagSet(State.JustCompleted))
            return;
        slot.m_runTimeData.EnableFlag(State.Completed);
        m_completedMissionCount++;
    }
}
