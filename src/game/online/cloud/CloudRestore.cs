using System.Globalization;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>Writes a cloud record over a save that has just been read, before its owners see it. A value that cannot be read is skipped.</summary>
static class CloudRestore
{
    /// <summary>The first two runs teach; a player who arrives with a save has them behind.</summary>
    const int TeachingRuns = 2;

    static CharacterSaveProperty Records => PropertyStore.characterSave;
    static Dictionary<string, int> Statistics => (Records.playerStats ??= new PlayerStatsSave()).m_trackedStats;

    public static void Apply(CloudStore.CloudData record)
    {
        // What a pack still had to hand over in the replaced save. If it was paid for, the whole pack comes again.
        PropertyStore.Store(StorePurchases.OwedItemsProperty, "");

        // The rewards for a new level and a spin go with the save that earned them. A record that has gone on from there was not paid.
        if (!CloudStore.HasCloudGoneOn())
        {
            PropertyStore.Store(XpSystem.OwedRingsProperty, 0);
            PropertyStore.Store(XpSystem.OwedStarsProperty, 0);
            PropertyStore.Store(WheelWinnings.OwedProperty, "");
        }

        // A record leaves an empty list out. Keeping the local one would keep what was bought together with the rings it cost.
        if (Find(record, SaveGameTools.Couriers) is not null)
        {
            PropertyStore.Store(StoreContent.SaveProperty_OneShots, "");
            PropertyStore.Store(PaidGoods.Property, "");
        }
        foreach (SaveGameTools.eProperty property in record.MainValue)
            Apply(property.m_name, property.m_value);
        ApplyDailyRewards(record);

        bool isTaught = MenuBoosters.FirstTimeHandHoldingDone && !TutorialSystem.IsTeaching;
        if (!isTaught && Statistics.GetValueOrDefault(nameof(NumberOfRuns_Total)) < TeachingRuns)
            Statistics[nameof(NumberOfRuns_Total)] = TeachingRuns;
        PropertyStore.Store(CloudStore.TimeStampProperty, record.TimeStamp);
    }

    /// <summary>Before this save takes the record's place: what was bought there stays bought.</summary>
    public static void KeepPaidGoods(CloudStore.CloudData replaced)
    {
        ApplyAdsRemoved(Find(replaced, SaveGameTools.AdsRemoved) ?? "");
        PaidGoods.TakeOver(Find(replaced, PaidGoods.Property)?.Split(',') ?? []);
    }

    static void Apply(string name, string value)
    {
        switch (name)
        {
            case SaveGameTools.BankedRings:
                IfNumber<int>(value, ApplyRings);
                break;
            case SaveGameTools.StarRings:
                IfNumber<int>(value, Records.ringStorage.SettotalStarRings);
                break;
            case SaveGameTools.Couriers:
                Records.characterState.characterStateProperty = value;
                break;
            case SaveGameTools.HighScore:
                IfNumber<long>(value, score => Records.scoreTracker.highestScore = score);
                break;
            case nameof(NumberOfRuns_Total) or nameof(MissionsCompleted_Total):
                IfNumber<int>(value, count => Statistics[name] = count);
                break;
            case MissionTracker.CompletedProperty or MissionTracker.AssignedProperty or MissionTracker.VersionProperty:
            case XpSystem.XpProperty or AgeGateController.c_prop_userAge:
                IfNumber<int>(value, number => PropertyStore.Store(name, number));
                break;
            case AgeGateController.c_prop_declaredOldEnough:
                if (bool.TryParse(value, out bool isOldEnough))
                    PropertyStore.Store(name, isOldEnough);
                break;
            case SaveGameTools.ActiveMissions:
                MissionTracker.StoreActiveMissionsJson(value);
                break;
            case SaveGameTools.AdsRemoved:
                ApplyAdsRemoved(value);
                break;

            // The multiplier is the level, which follows from the experience. The daily reward is applied as a whole.
            case SaveGameTools.Level or DailyRewards.LastReceivedProperty or DailyRewards.NextIndexProperty or DailyRewards.CompletedProperty:
                break;
            default:
                if (!IsStock(name) || value.Split(',').All(number => int.TryParse(number, out _)))
                    PropertyStore.Store(name, value);
                break;
        }
    }

    /// <summary>What the replaced save still owes for a run that was killed goes with its rings.</summary>
    static void ApplyRings(int total)
    {
        Records.ringStorage.SetTotalBankedRings(total);
        PropertyStore.Store(RingStorage.OwedProperty, 0);
    }

    static bool IsStock(string name) => PowerUps.Stocked.Any(kind => $"{kind}" == name);

    /// <summary>Only a purchase removes adverts, so no record brings them back.</summary>
    static void ApplyAdsRemoved(string value)
    {
        if (!bool.TryParse(value, out bool isRemoved) || !isRemoved)
            return;
        (Records.paidUser ??= new PaidUserSave()).removedAds = true;
        PaidUser.RemoveAds();
    }

    static void ApplyDailyRewards(CloudStore.CloudData record)
    {
        if (Number<long>(Find(record, DailyRewards.LastReceivedProperty)) is not { } received
            || Number<int>(Find(record, DailyRewards.NextIndexProperty)) is not { } next
            || Number<int>(Find(record, DailyRewards.CompletedProperty)) is not { } cycles
            || received > Utilities.ToUnixTime(DateTime.MaxValue.AddYears(-1)))
            return;
        Records.dailyRewards = new DailyRewardsSave
        {
            lastDateChecked = SavedDate.Write(Utilities.FromUnixTime(received)),
            nextRewardIndex = next,
            completedCycle = cycles,
        };
        PropertyStore.Store(DailyRewards.LastReceivedProperty, received);
    }

    static string? Find(CloudStore.CloudData record, string name) => Array.Find(record.MainValue, property => property.m_name == name)?.m_value;

    static void IfNumber<T>(string text, Action<T> apply) where T : struct, INumber<T>
    {
        if (Number<T>(text) is { } number)
            apply(number);
    }

    /// <summary>From 0 up.</summary>
    static T? Number<T>(string? text) where T : struct, INumber<T>
        => T.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out T number) ? number : null;
}
