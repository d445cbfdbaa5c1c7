namespace Farlane.Game;

/// <summary>The options: profile, sound, language, and buttons for the quiet pages.</summary>
public sealed class MenuOptionsPanel : MenuRoot
{
    [Authored] public ProfileMenuCtrl profileMenu = null!;

    // Read by bindings.
    public bool m_videoRecorderEnabled;
    public bool m_videoRecorderSupported;
    public string m_availableMessengerRewards = "";
    public bool m_newMessengerAvailable;

    readonly TimeBasedAlerts m_timeBasedAlerts = new(everySeconds: 20);

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static MenuOptionsPanel Instance { get; private set; } = null!;

    public bool m_musicToggleActive => Audio.MusicEnabled;
    public bool m_sfxToggleActive => Audio.SFXEnabled;
    public bool m_noticesAvailable => LocalNotifications.AreAvailable;
    public bool m_noticesWanted => RemoteNotificationPermissions.IsGranted && !Dialog_PushPrompt.IsDeclined;
    public string LanguageName { get; private set; } = "";
    public string VersionText { get; private set; } = "";

    protected override void Start()
    {
        Instance = this;
        base.Start();
        profileMenu.Init();
        RefreshAllAlerts(HelpshiftManager.GetInstance().unreadMessengerCount);
        QVLanguageState.Changed += WriteTexts;
    }

    public override void Show(object? parameters)
    {
        m_videoRecorderEnabled = VideoRecorder.Enabled;
        m_videoRecorderSupported = VideoRecorder.Supported;
        WriteTexts();
        base.Show(parameters);
        profileMenu.OnShow();
    }

    protected override void Step()
    {
        if (IsShowing)
            m_timeBasedAlerts.RefreshWhenDue();
    }

    protected override void OnAppFocused(bool hasFocus)
    {
        if (hasFocus && !IsHidden)
            RefreshTimeBasedAlerts();
    }

    /// <summary>The support desk tells how many of its messages are unread.</summary>
    public void RefreshAllAlerts(int unreadCount)
    {
        m_availableMessengerRewards = unreadCount.ToString();
        m_newMessengerAvailable = unreadCount > 0;
    }

    public void RefreshTimeBasedAlerts() => m_timeBasedAlerts.Refresh();

    public void Trigger_ToggleSFXVolume() => Audio.SFXEnabled = !Audio.SFXEnabled;

    public void Trigger_ToggleMusicVolume() => Audio.MusicEnabled = !Audio.MusicEnabled;

    public void Trigger_ToggleKamcord(SceneObject toggle) => VideoRecorder.Enabled = m_videoRecorderEnabled = toggle.Need<Toggle>().IsOn;

    public void Trigger_RestorePurchases() => DialogStack.ShowDialog("Restore Purchase Warning");

    public void Trigger_FBLogInOut() => ConnectionPopup.Trigger_ConnectionPopup();

    public void Trigger_AskAboutNotices() => Dialog_PushPrompt.Display();

    public void Trigger_DisplayControlsDialog() => DialogStack.ShowDialog("Controls Review Dialog");

    public void Trigger_DisplayLeaderboards() => EventDispatch.GenerateEvent("RequestLeaderboardDisplay");

    public void Trigger_DisplayAchievements() => EventDispatch.GenerateEvent("RequestAchievementDisplay");

    void WriteTexts()
    {
        LanguageName = QVLanguageState.OwnNameOf(QVLanguage.State.CurrentLanguage).Name;
        VersionText = QVLanguage.Strings.Format("SETTINGS_VERSION", VersionIdentifiers.Current);
    }
}
