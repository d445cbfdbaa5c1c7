namespace Farlane.Game;

/// <summary>The Star pass: a subscription that pays one reward on each day on which it is claimed.</summary>
public sealed class DailySubscription : MonoSingleton<DailySubscription>
{
    public const string OfferDialog = "purchase wumpass first";
    public const string RewardDialog = "purchase wumpass reward";
    public const string CountdownDialog = "purchase wumpass countdown";

    const string DateProperty = "DailySubscriptionDateLastChecked";
    const string IndexProperty = "DailySubscriptionNextRewardIndex";
    const int AlternatePrizeIndex = 30;
    const float SecondsBetweenChecks = 30;

    double m_nextCheck;

    /// <summary>They watch the pass itself, its daily reward, and the reward that comes with its purchase.</summary>
    [Authored] public StoreMonitor storeMonitorFirst = null!;
    [Authored] public StoreMonitor storeMonitor = null!;
    [Authored] public StoreMonitor storeMonitorRegular = null!;

    /// <summary>The place in a cycle of 30 claims.</summary>
    public static int NextRewardIndex
    {
        get => PropertyStore.ActiveProperties.GetInt(IndexProperty) is >= 0 and < AlternatePrizeIndex and int index ? index : 0;
        set => PropertyStore.Store(IndexProperty, value);
    }

    /// <summary>The day of the last claim.</summary>
    public DateTime LastDateChecked { get; private set; } = StoreDates.LongAgo;

    /// <summary>Null unless the store account holds the pass.</summary>
    public InfoSubscription? infoSub => MotraIAPHandler.Instance.listItemsSubscribed.GetValueOrDefault(GetSkuID());

    public bool IsHeld => infoSub is { isSubscribed: true };
    public bool HasPrice => storeMonitorFirst.Entry is { m_osStore.m_playerPrice: not "" };
    public bool IsRewardDue => IsHeld && LastDateChecked < Today;
    public int DailyStars => storeMonitor.Entry?.m_awards.m_playerStars ?? 0;

    static DateTime Today => DCTime.GetCurrentTime().Date;

    public string GetSkuID() => storeMonitorFirst.Entry?.GetSkuId() ?? "";

    /// <summary>Fills a text with the daily star rings and the day on which the pass ends.</summary>
    public string Describe(string textId)
        => QVLanguage.Strings.Format(textId, DailyStars, infoSub is { } record ? LanguageUtils.FormatDate(record.lastExpireDateSubscription) : null);

    public string UpdateDialogSubscription() => IsRewardDue ? RewardDialog : IsHeld ? CountdownDialog : OfferDialog;

    public void ShowDialog()
    {
        string idDialog = UpdateDialogSubscription();
        Log.Info("SKU Subscription :" + GetSkuID());
        Log.Info("idDialog is:" + idDialog);
        DialogStack.ShowDialog(idDialog);
    }

    /// <summary>Buys the pass, or claims the day's reward for whoever holds it.</summary>
    public void PurchaseReward()
    {
        Log.Info("m_lastDateChecked :" + LastDateChecked);
        if (IsRewardDue)
        {
            Log.Info("storeMonitor ");
            GiveReward();
        }
        else if (IsHeld)
        {
            Log.Info("DateTime.Compare (Instance.LastDateChecked, DCTime.GetCurrentTime ().Date) = " + LastDateChecked.CompareTo(Today));
            Log.Info("m_lastDateChecked error :" + LastDateChecked);
            Log.Info("It was wrong check in logic ");
        }
        else if (storeMonitorFirst.Entry is { } pass)
        {
            Log.Info("storeMonitorFirst ");
            StoreEvents.Buy(pass);
        }
    }

    /// <summary>Counts the reward that has come with the pass as today's.</summary>
    public void GetRewardFirstTIme()
    {
        Log.Info("GetRewardFirstTIme");
        UpdateStats(isFirst: true);
    }

    protected override void Start() => LoadEvent.RegisterInterest(this);

    protected override void Step()
    {
        MendDate();
        FollowStore();
    }

    /// <summary>Without the server a claim is dated by the device's clock, and one that runs ahead could keep the pass from paying for years.</summary>
    void MendDate()
    {
        if (DCTimeValidation.TrustedTime && DCTime.IsDatedAhead(LastDateChecked))
            SetLastDateChecked(Today);
    }

    /// <summary>A pass may run out or be renewed while the game stays open.</summary>
    void FollowStore()
    {
        if (Time.RealNow < m_nextCheck)
            return;
        m_nextCheck = Time.RealNow + SecondsBetweenChecks;
        if (infoSub is { } pass && pass.lastExpireDateSubscription <= DCTime.GetCurrentTime())
            MotraIAPHandler.Instance.RefreshSubscriptions();
    }

    /// <summary>A free purchase, because a busy store does not turn that down.</summary>
    void GiveReward()
    {
        if (storeMonitor.Entry is not { } reward)
            return;
        Log.Info("GiveRewarded");
        PropertyStore.SaveAfter(() =>
        {
            UpdateStats(isFirst: false);
            StorePurchases.RequestPurchaseFree(reward.m_identifier, StorePurchases.LowCurrencyResponse.Fail, null);
        });
    }

    void SetLastDateChecked(DateTime day)
    {
        LastDateChecked = day;
        StoreDates.Store(DateProperty, day);
    }

    void UpdateStats(bool isFirst)
    {
        SetLastDateChecked(Today);
        NextRewardIndex = ((isFirst ? 0 : NextRewardIndex) + 1) % AlternatePrizeIndex;
        Log.Warning($"UpdateStats : m_nextRewardIndex = {NextRewardIndex} && m_lastDateChecked :{LastDateChecked}");
    }

    void Event_OnGameDataLoaded(ActiveProperties properties) => LastDateChecked = StoreDates.Load(DateProperty)?.Date ?? StoreDates.LongAgo;
}
