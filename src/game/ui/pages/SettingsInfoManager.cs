namespace Farlane.Game;

/// <summary>The unread messages of the support desk, for a badge outside the options.</summary>
public sealed class SettingsInfoManager : MonoSingleton<SettingsInfoManager>
{
    // Read by bindings.
    public string m_availableMessengerRewards = "";
    public bool m_newMessengerAvailable;

    public void OnUnReadSettingChanged(int unreadCount)
    {
        m_availableMessengerRewards = unreadCount.ToString();
        m_newMessengerAvailable = unreadCount > 0;
    }

    /// <summary>The count may have come before its page was first shown.</summary>
    protected override void Start() => OnUnReadSettingChanged(HelpshiftManager.GetInstance().unreadMessengerCount);
}
