/*
 * Backs the developers' page with values to show and handlers to press. Most switches are
 * read-only properties over state that lives in other systems, and their triggers write the
 * negated value back, so the page keeps no second copy that could drift. The mission switches and
 * m_debugPanelOff are fields of its own. Show fills the values that are read once and starts a
 * routine that refreshes the rest until Hide stops it.
 */
namespace Farlane.Game;

/// <summary>The developers' page: read-outs and switches. It is part of the scene s_debug, which only a development build loads.</summary>
public sealed partial class MenuDebug : MenuRoot
{
    const float RefreshSeconds = 1.5f;

    public string m_PlayerID = "";
    public string m_Cohort = "";
    public string m_ABStat = "";
    public string m_DeviceProfile = "";
    public string m_RingsPerMinute = "";
    public bool m_debugPanelOff;
    public bool m_missionLockedTimer = true;
    public bool m_missionSkipTimer = true;
    public bool m_missionDebugOptions;

    /// <summary>
    /// Kept between showings, so the rotation goes on where it stopped.
    /// </summary>
    int m_ABstatToDisplay;

    /// <summary>
    /// Null until Wake has run, so callers have to allow for a page that is not loaded.
    /// </summary>
    public static MenuDebug? Instance { get; private set; }

    /// <summary>True while the HUD is hidden.</summary>
    public bool m_HudEnabled => !HudDisplay.DisplayHud;
    public bool m_OrderedGameplayEnabled => GameplayTemplateGenerator.IsOrderedGameplayEnabled;
    /// <summary>
    /// Without a tracker this reads as false, and so do the two switches that go through Road.
    /// </summary>
    public bool m_InvincibilityEnabled => Kestro.Tracker?.Invulnerable == true;
    public bool m_ShowHiddenStoreItems => StoreContent.ShowHiddenStoreItems;
    public bool m_ForceBossEncounter => Road?.DebugForceBossBattle == true;
    public bool m_BossBattlesDisabled => Road?.DebugBossBattle == true;
    public bool m_AutofillDashMeter => DashMeter.AutoFillByTime;
    public bool m_AutoSkipTutorial => TutorialSystem.autoskip;
    public bool m_TouchRenderingEnabled => JXDebugTouchRender.Active;
    public bool m_screenshotEnabledDebug => GameState.GetScreenshotEnabled();
    public string m_WaterType => $"{SceneLoader.GetCurrentWaterType()}";

    static Track? Road => Kestro.Tracker?.Track;

    public override void Show(object? parameters)
    {
        UpdateOneTimeData();
        // Showing the page twice without hiding it would otherwise leave two refresh loops
        // running, and the A/B read-out would advance twice as fast.
        StopRoutines();
        StartRoutine(UpdateDataRegularly());
        base.Show(parameters);
    }

    public override void Hide()
    {
        base.Hide();
        StopRoutines();
    }

    /// <summary>
    /// Does nothing when there is no tracker: the null-conditional assignment is skipped, and the
    /// switch goes on reading false. The triggers that write through Road behave alike.
    /// </summary>
    public void Trigger_ToggleInvincibility() => Kestro.Tracker?.Invulnerable = !m_InvincibilityEnabled;

    public void Trigger_ToggleAutofillDashMeter() => DashMeter.AutoFillByTime = !m_AutofillDashMeter;

    public void Trigger_ToggleGameplayOrder() => GameplayTemplateGenerator.IsOrderedGameplayEnabled = !m_OrderedGameplayEnabled;

    public void Trigger_ToggleForceBossEncounter() => Road?.DebugForceBossBattle = !m_ForceBossEncounter;

    public void Trigger_ToggleBoss() => Road?.DebugBossBattle = !m_BossBattlesDisabled;

    public void Trigger_DEV_ToggleTouchRendering() => JXDebugTouchRender.Active = !m_TouchRenderingEnabled;

    public void Trigger_ScreenshotEnabled() => GameState.SwapScreenshotEnabled();

    public void Trigger_SkipMissionTimer() => m_missionSkipTimer = !m_missionSkipTimer;

    public void Trigger_LockedMissionTimer() => m_missionLockedTimer = !m_missionLockedTimer;

    public void Trigger_MissionDebugButtons() => m_missionDebugOptions = !m_missionDebugOptions;

    public void Trigger_ToggleHiddenStoreItems()
    {
        // The flag changes before the loop, so that each entry is validated under the new setting.
        StoreContent.ShowHiddenStoreItems = !m_ShowHiddenStoreItems;
        foreach (StoreContent.StoreEntry entry in StoreContent.StockList)
            StoreContent.ValidateEntry(entry);
    }

    /// <summary>Without a HUD nobody sees which gestures a spring asks for, so they are won by themselves.</summary>
    public void Trigger_ToggleHUD()
    {
        HudDisplay.DisplayHud = !HudDisplay.DisplayHud;
        // Reads DisplayHud after the line above has flipped it: hiding the HUD turns the automatic
        // wins on, showing it turns them off.
        Cheats.Instance.AutoWinDanceGames = !HudDisplay.DisplayHud;
        EventDispatch.GenerateEvent("OnHUDToggle");
    }

    public void Trigger_ToggleDebugPanel()
    {
        m_debugPanelOff = !m_debugPanelOff;
        HudDisplay.DisplayDebugHud = !HudDisplay.DisplayDebugHud;
        // The event carries no state. DebugPanelToggler answers by flipping its own object, so one
        // press must raise it exactly once to keep the panel in step with the two flags above.
        EventDispatch.GenerateEvent("OnDebugPanelToggle");
    }

    public void Trigger_ToggleAutoskipTutorial()
    {
        TutorialSystem.autoskip = !m_AutoSkipTutorial;
        // Hand-holding is marked as done whichever way the switch goes, both in the property store
        // and in the running menu, so switching autoskip off does not bring it back.
        PropertyStore.Store(MenuBoosters.HandHoldingProperty, true);
        MenuBoosters.FirstTimeHandHoldingDone = true;
    }

    /// <summary>
    /// Steps from highEnd to medEnd to lowEnd and round again; any other value leads to highEnd.
    /// Only the event is raised here, so the change depends on its listeners, and m_WaterType goes
    /// on showing what SceneLoader reports.
    /// </summary>
    public void Trigger_DEV_ChangeWaterType() => EventDispatch.GenerateEvent("OnWaterTypeChanged", SceneLoader.GetCurrentWaterType() switch
    {
        WaterConfiguration.WaterType.highEnd => WaterConfiguration.WaterType.medEnd,
        WaterConfiguration.WaterType.medEnd => WaterConfiguration.WaterType.lowEnd,
        _ => WaterConfiguration.WaterType.highEnd,
    });

    public void Trigger_Notif5Sec()
    {
        Log.Info("xyz Schedule Debug Notification 5 secs");
        LocalNotifications.ScheduleLocalNotification(5, LocalNotifications.TYPE.DUMMY_NOTIF);
    }

    public void Trigger_Notif10Sec()
    {
        Log.Info("xyz Schedule Debug Notification 10 secs");
        LocalNotifications.ScheduleLocalNotification(5, LocalNotifications.TYPE.DUMMY_NOTIF);
        LocalNotifications.ScheduleLocalNotification(10, LocalNotifications.TYPE.TICKETS_READY);
    }

    /// <summary>
    /// Thrown on purpose and not caught here, to try out how failures are reported.
    /// </summary>
    public void Trigger_ThrowException() => throw new InvalidOperationException("test Crashlytics throw exception please ignore");

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }

    void UpdateOneTimeData()
    {
        m_PlayerID = UserIdentification.Current;
        m_Cohort = $"{ABTesting.Cohort}";
        m_DeviceProfile = DebugDeviceProfile.TierName;
    }

    IEnumerator UpdateDataRegularly()
    {
        while (true)
        {
            string[] stats = [ABTesting.DEV_ABFile, ABTesting.DEV_StateFile, ABTesting.DEV_Cohort, ABTesting.DEV_StoreFile];
            // One of the four texts is shown at a time, so a full round takes 4 × 1.5 = 6 seconds.
            // The remainder brings index 3 back to 0.
            m_ABStat = stats[m_ABstatToDisplay];
            m_ABstatToDisplay = (m_ABstatToDisplay + 1) % stats.Length;
            m_RingsPerMinute = $"{RingPerMinute.Current:N2}";
            yield return Wait.RealSeconds(RefreshSeconds);
        }
    }
}
