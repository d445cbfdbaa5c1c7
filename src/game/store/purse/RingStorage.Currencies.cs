namespace Farlane.Game;

// What the player owns between runs: rings, and the rare star rings.
public sealed partial class RingStorage
{
    internal const string OwedProperty = "OwedRunRings";

    const string DoublerSource = "Double Ring Rewarded";

    static int s_totalBankedRings, s_totalStarRings;
    static bool s_isLoaded, s_isRunOpen;

    public static int TotalBankedRings
    {
        get => s_totalBankedRings;
        set
        {
            bool grows = value > s_totalBankedRings;
            bool shrinks = value < s_totalBankedRings;
            s_totalBankedRings = value;

            // Boosters that are not in stock are paid for at the start of the run, and may no longer be within reach.
            if (shrinks && MenuTriggers.Instance is { IsPreparing: false })
                MenuBoosters.UnpackUnpaid();
            if (grows)
                NotificationManager.ResetNotificationsViewed();
        }
    }

    public static int TotalStarRings
    {
        get => s_totalStarRings;
        set
        {
            bool grows = value > s_totalStarRings;
            s_totalStarRings = value;
            if (grows)
                NotificationManager.ResetNotificationsViewed();
        }
    }

    /// <summary>Banked in a run that has not ended. Each spring saves them, and after a crash the next start pays them.</summary>
    public static int OwedRings => s_isRunOpen ? RunBankedRings * TimesPaid : 0;

    /// <summary>Whoever owns the ring doubler gets the banked rings of each run twice.</summary>
    public static int TimesPaid => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.DoubleRing, Carousel.FrontCharacter) > 0 ? 2 : 1;

    /// <summary>Pays the run's banked rings once more, for a video watched.</summary>
    public static void UpdateRingDoubler() => PayRun(DoublerSource);

    static void PayRun(string source)
    {
        GameAnalytics.Instance.eventnewRingsBenefitGranted(RunBankedRings);
        AddRings(RunBankedRings, source);
    }

    static void AddRings(int amount, string source)
    {
        TotalBankedRings = Sum(TotalBankedRings, amount);
        if (amount > 0)
            GameAnalytics.Instance.GetWumCoin(source, $"{amount}");
        else if (amount < 0)
            GameAnalytics.Instance.SpentWumCoin(source, $"{-amount}");
    }

    /// <summary>A server's gift may be any number, and must not turn a purse into a debt.</summary>
    static int Sum(int total, int amount) => int.CreateSaturating((long)total + amount);

    static string SourceOf(GameAnalytics.VKRAnalyticsParam award) => string.IsNullOrEmpty(award.SubReason) ? award.Reason.ToString() : award.SubReason;

    /// <summary>Rings that were only held are lost.</summary>
    void Event_OnGameFinished()
    {
        RunBankedRings *= TimesPaid;
        PayRun(nameof(GameAnalytics.RingsRecievedReason.CollectedInRun));
        s_isRunOpen = false;
    }

    void Event_RunCancelled() => s_isRunOpen = false;

    void Event_ResetGameState(GameState.Mode mode) => s_isRunOpen = false;

    void Event_OnRingsAwarded(GameAnalytics.VKRAnalyticsParam award) => AddRings(award.Amount, SourceOf(award));

    void Event_OnStarRingsAwarded(GameAnalytics.VKRAnalyticsParam award)
    {
        TotalStarRings = Sum(TotalStarRings, award.Amount);
        GameAnalytics.Instance.eventnewVornBenefitGranted(award.Amount, award.Reason);
        if (award.Amount > 0)
            GameAnalytics.Instance.GetWumCash(SourceOf(award), $"{award.Amount}");
        else if (award.Amount < 0)
            GameAnalytics.Instance.SpentWumCash(SourceOf(award), $"{-award.Amount}");

        if (award.Reason != GameAnalytics.RingsRecievedReason.CollectedInRun)
        {
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
            return;
        }

        // Writing a file would make the run stutter; the next spring has time for it, and so has a death.
        RunStarRings += award.Amount;
        PropertyStore.Save(PropertyStore.SaveMode.OnRingsBanking);
        PropertyStore.Save(PropertyStore.SaveMode.OnKestroDeath);
    }

    void Event_OnGameDataSaveRequest()
    {
        if (!s_isLoaded)
            return;
        PropertyStore.Store(OwedProperty, OwedRings);
        PropertyStore.characterSave.ringStorage.SetTotalBankedRings(TotalBankedRings);
        PropertyStore.characterSave.ringStorage.SettotalStarRings(TotalStarRings);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        RingStorageSave saved = PropertyStore.characterSave.ringStorage;
        s_totalBankedRings = Sum(saved.GetTotalBankedRings(), Math.Max(properties.GetInt(OwedProperty), 0));
        s_totalStarRings = saved.GettotalStarRings();
        s_isLoaded = true;
    }
}
