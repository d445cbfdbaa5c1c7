/*
 * Reports the player's progress and rewards: missions, experience, couriers, the daily challenge,
 * the wheel and social sharing. The methods build a data record from their arguments and the
 * present state of the game, then pass it to Send with a lambda that picks the matching operation
 * of a handle. The ids and states of the mission set are also offered as static text, which the
 * record of a run's end takes up. Both texts list the slots in the same order, so an entry in one
 * belongs to the entry at the same place in the other.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// Missions, levels, couriers, and the daily and social rewards.
public sealed partial class GameAnalytics
{
    /// <summary>
    /// Fixes the number of entries in both mission texts. A slot without a mission keeps its place,
    /// as None-0 among the ids and as "completed" among the states.
    /// </summary>
    const int MissionSlots = 3;

    /// <summary>The numbers of unlocked couriers at which the store reports <see cref="CharacterUnlockCount"/>.</summary>
    public int[] ArrCharacterCount { get; } = [3, 5, 10, 15];

    /// <summary>
    /// Evaluated lazily: each enumeration asks the tracker again for slots 0, 1 and 2, and yields
    /// null for a slot without a mission.
    /// </summary>
    static IEnumerable<MissionTracker.ActiveMission?> Missions => Enumerable.Range(0, MissionSlots).Select(MissionTracker.GetActiveMission);

    /// <summary>For example 4-Collect_Rings-500|Jump_Times-30|None-0.</summary>
    public static string GetCurrentMissionSetIdsString()
    {
        var ids = Missions.Select(mission => mission is null ? "None-0" : $"{mission.m_spec.m_missionType}-{mission.m_spec.m_amountNeeded}");
        // The leading number is the current level less one, so a player at level 5 has a text that
        // starts with 4.
        return $"{XpSystem.GetCurrentLevel() - 1}-{string.Join('|', ids)}";
    }

    public static string GetCurrentMissionSetStatesString() => string.Join('|', Missions.Select(GetStatMissionStateString));

    /// <summary>
    /// Skipped is tested before Completed, so a mission that carries both flags counts as
    /// "skipped". A missing mission counts as "completed", and one with neither flag as "held".
    /// </summary>
    public static string GetStatMissionStateString(MissionTracker.ActiveMission? mission)
    {
        if (mission is null)
            return "completed";
        if (mission.m_runTimeData.IsFlagSet(MissionTracker.MissionRunTimeData.State.Skipped))
            return "skipped";
        return mission.m_runTimeData.IsFlagSet(MissionTracker.MissionRunTimeData.State.Completed) ? "completed" : "held";
    }

    /// <param name="skipped">"1" or "0".</param>
    public void MissionComplete(string missionId, string skipped)
        => Send(to => to.MissionComplete, new MissionCompleteData { MissionID = missionId, Skipped = skipped });

    /// <summary>
    /// The held rings and the experience are read at the time of the call. Whether they already
    /// contain the award therefore depends on when the caller grants it.
    /// </summary>
    public void MissionRewared(string missionId, MissionTracker.ActiveMission mission) => Send(to => to.MissionRewarded, new MissionRewardedData
    {
        MissionID = missionId,
        CurrentRings = $"{RingStorage.HeldRings}",
        RingsAwarded = $"{mission.m_spec.m_coinsAwarded}",
        CurrentXP = $"{XpSystem.XpAmount}",
        XPAwarded = $"{mission.m_spec.m_xpAwarded}",
    });

    public void AchievementUnlocked(string achievementID, string rewards) => Send(to => to.AchivementUnlock, new AchievementUnlockData
    {
        Description = achievementID,
        Rewards = rewards,
        TotalMissionsCompleted = $"{MissionTracker.GetNumCompletedMissions()}",
    });

    /// <summary>Follows every award of experience, whether or not the level has changed.</summary>
    public void OnLevelUp(string currentLevel, int percentageFilled)
        => Send(to => to.OnLevelUp, new LevelUpData { Level = currentLevel, Score = $"{percentageFilled}" });

    /// <summary>
    /// The operation takes the count as a second argument beside the record, while Send expects an
    /// operation on the record alone. The inner lambda captures the count to bridge the two;
    /// CharacterUnlockCount does the same.
    /// </summary>
    public void LevelReached(int Count) => Send(to => data => to.LevelReached(data, Count), new LevelReached());

    public void CharacterUnlock(string inSource, string inName)
        => Send(to => to.CharacterUnlock, new CharacterUnlock { source = inSource, name = inName });

    public void CharacterUnlockCount(int Count) => Send(to => data => to.CharacterUnlockCount(data, Count), new CharacterUnlockCount());

    public void CharacterUpgraded(string upgradeType, string character, string currentLevel, string xPAwarded)
        => Send(to => to.CharacterUpgraded, new CharacterUpgradedData
        {
            UpgradeType = upgradeType,
            Character = character,
            CurrentLevel = currentLevel,
            XPAwarded = xPAwarded,
        });

    /// <summary>
    /// The internal day number is raised by one for the report, so internal day 0 is sent as day 1.
    /// </summary>
    public void newDailyChallengeReward(StoreEntry reward, int quantity) => Send(to => to.DailyChallengeReward, new DailyChallengeRewardData
    {
        DayNumber = $"{DCs.GetInternalDayNumber() + 1}",
        Reward = extractStoreEntryIdentifier(reward),
        RewardQuantity = AmountOf(reward, quantity),
    });

    /// <summary>
    /// The day is sent unchanged, without the step of one that newDailyChallengeReward adds, so the
    /// caller passes the number that is to appear.
    /// </summary>
    public void newDailyChallengeResetEvent(int currentDay)
        => Send(to => to.DailyChallengeResetEvent, new DailyChallengeResetEventData { DayNumber = $"{currentDay}" });

    public void EventnewWheelSpin(StoreEntry prizeEntry, int quantity, string cost)
    {
        // Asks about the last spin, so this method must run after that spin has been recorded and
        // before another one is. A free spin reports the price "0" whatever cost says.
        bool isFree = WheelofFortuneAnalytics.Instance.WasLastSpinFree();
        // AmountOf has only empty text for these types, and a prize of this sort counts as one
        // piece. The quantity argument is not used for them.
        bool isSingle = prizeEntry.m_type is EntryType.Upgrade or EntryType.Character or EntryType.Wallpaper;
        Send(to => to.WheelSpin, new WheelSpinData
        {
            Type = isFree ? "Free" : "Paid",
            Price = isFree ? "0" : cost,
            PrizeQuantity = isSingle ? "1" : AmountOf(prizeEntry, quantity),
            PrizeWon = prizeEntry.m_title,
            SpinsTotal = $"{WheelofFortuneAnalytics.Instance.TotalSpins}",
        });
    }

    public void newSocialReward(string fbOrTwitter, string activity, string rewardCurrency, int rewardValue)
        => Send(to => to.SocialReward, new SocialRewardData
        {
            Activity = fbOrTwitter,
            RewardCurrency = rewardCurrency,
            RewardValue = $"{rewardValue}",
        });

    public void GetSocialShareReward(string rewardCurrency, int rewardValue)
        => Send(to => to.GetSocialShareReward, new SocialShareRewardData { RewardCurrency = rewardCurrency, RewardValue = rewardValue });

    /// <summary>Empty for what is neither currency nor power-up.</summary>
    static string AmountOf(StoreEntry reward, int quantity)
    {
        // The quantity multiplies both awards before the choice is made. Two entries of 100 rings
        // and 5 stars give "Rings: 200 Stars: 10"; with 0 rings the text is just "10", and with
        // neither it is "0". Power-ups multiply their own count instead.
        int rings = quantity * reward.m_awards.m_playerRings;
        int stars = quantity * reward.m_awards.m_playerStars;
        return reward.m_type switch
        {
            EntryType.Currency when rings >= 1 && stars >= 1 => $"Rings: {rings} Stars: {stars}",
            EntryType.Currency => $"{(rings >= 1 ? rings : stars)}",
            EntryType.PowerUp => $"{quantity * reward.m_powerUpCount}",
            _ => "",
        };
    }
}
