namespace Farlane.Game;

/// <summary>Carries out and remembers the answers to the warning of lost progress.</summary>
public sealed class DialogContent_DataLossWarning : MonoSingleton<DialogContent_DataLossWarning>
{
    const string CanShowProperty = "DataLossWarningCanShow";
    const string TimesShownProperty = "DataLossWarningTimesShown";

    bool m_dismissHidesForever;
    bool m_canShow = true;
    int m_timesShown;

    public static int TimesShown => Instance?.m_timesShown ?? 0;

    /// <summary>The warning never opens by itself.</summary>
    public bool ValidToDisplay() => false;

    public void Trigger_Yes()
    {
        m_timesShown++;

        // The games service signs the player in before it shows them.
        EventDispatch.GenerateEvent("RequestAchievementDisplay");
    }

    public void Trigger_Remind() => m_timesShown++;

    public void Trigger_NoThanks()
    {
        m_timesShown++;
        m_canShow = !m_dismissHidesForever;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "FeatureStateReady", "MainMenuCloudSync");
        LoadEvent.RegisterInterest(this);
    }

    void Event_FeatureStateReady() => m_dismissHidesForever = ServerValues.GetBool("cloudsavepopup", "dismissforever", false);

    void Event_MainMenuCloudSync() => m_canShow |= !m_dismissHidesForever;

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(CanShowProperty, m_canShow ? 1 : 0);
        PropertyStore.Store(TimesShownProperty, m_timesShown);
    }

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        m_canShow = activeProperties.GetIntWithDefault(CanShowProperty, 1) > 0;
        m_timesShown = activeProperties.GetIntWithDefault(TimesShownProperty, m_timesShown);
    }
}
