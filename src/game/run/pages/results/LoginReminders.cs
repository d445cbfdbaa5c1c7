namespace Farlane.Game;

/// <summary>After which run the results last reminded the player to log in. No page reminds him now; the save keeps the values.</summary>
public sealed class LoginReminders : Component
{
    const string FacebookKey = "LastRunRemindFacebook", GooglePlusKey = "LastRunRemindGPlus";

    int m_lastRunRemindFacebook, m_lastRunRemindGPlus;

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest");
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        m_lastRunRemindFacebook = properties.GetInt(FacebookKey);
        m_lastRunRemindGPlus = properties.GetInt(GooglePlusKey);
    }

    void Event_OnGameDataSaveRequest()
    {
        PropertyStore.Store(FacebookKey, m_lastRunRemindFacebook);
        PropertyStore.Store(GooglePlusKey, m_lastRunRemindGPlus);
    }
}
