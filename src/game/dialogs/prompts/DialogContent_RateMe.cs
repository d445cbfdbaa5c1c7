namespace Farlane.Game;

/// <summary>Carries out and remembers the answers to the question for a rating.</summary>
public sealed class DialogContent_RateMe : MonoSingleton<DialogContent_RateMe>
{
    const string CanShowProperty = "RateMeCanShow";
    const string VersionProperty = "RateMeVersion";
    const string TimeTriggeredProperty = "RateMeTimeTriggered";
    const string TimesShownProperty = "RateMeTimesShown";
    const string IsFirstProperty = "RateMeIsFirst";

    /// <summary>The player has neither accepted nor declined in this version of the game.</summary>
    bool m_canShow = true;

    /// <summary>Hours played when the question was last put off.</summary>
    float m_timeReminderTriggered;
    int m_timesShown;
    bool m_isFirst = true;

    /// <summary>The next yes is the first one, which pays more.</summary>
    public static bool IsFirst => Instance.m_isFirst;

    public bool ValidToDisplay() => m_canShow && DialogQueue.IsTimeToAsk;

    public void Trigger_Yes()
    {
        OpenStorePage();
        string reward = m_isFirst ? "RATING_APP_REWARD_FIRST" : "RATING_APP_REWARD_OTHERS";

        // Before the grant, whose save must hold the answer too.
        m_canShow = false;
        m_isFirst = false;
        m_timesShown++;
        StorePurchases.RequestReward(reward, 1, (int)DialogContent_PlayerReward.Reason.RateMe, StorePurchases.ShowDialog.Yes, "Rate Me",
            DialogContent_PlayerReward.DialogType.SimpleReward);
    }

    public void Trigger_Remind()
    {
        m_timeReminderTriggered = PlayTime.Hours;
        m_timesShown++;
    }

    public void Trigger_NoThanks()
    {
        m_canShow = false;
        m_timesShown++;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        LoadEvent.RegisterInterest(this);
    }

    static void OpenStorePage()
    {
        if (LinkSupportInstance.Instance.UrlAppAndroid is { Length: > 0 } address)
            ZVWebView.OpenWebWindow(address);
        else
            ZVPlugin.OpenRatePage();
    }

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(CanShowProperty, m_canShow ? 1 : 0);
        PropertyStore.Store(VersionProperty, VersionIdentifiers.Current);
        PropertyStore.Store(TimeTriggeredProperty, m_timeReminderTriggered);
        PropertyStore.Store(TimesShownProperty, m_timesShown);
        PropertyStore.Store(IsFirstProperty, m_isFirst);
    }

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        bool isNewVersion = activeProperties.GetString(VersionProperty) != VersionIdentifiers.Current;
        m_canShow = isNewVersion || activeProperties.GetIntWithDefault(CanShowProperty, 1) > 0;
        m_timeReminderTriggered = activeProperties.GetFloat(TimeTriggeredProperty);
        m_timesShown = activeProperties.GetIntWithDefault(TimesShownProperty, m_timesShown);
        if (activeProperties.DoesPropertyExist(IsFirstProperty))
            m_isFirst = activeProperties.GetBool(IsFirstProperty);
    }
}
