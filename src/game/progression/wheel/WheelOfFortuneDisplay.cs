namespace Farlane.Game;

/// <summary>The wheel and its buttons. The prize is decided and saved when the spin is charged; the turning only shows it.</summary>
public sealed partial class WheelOfFortuneDisplay : Component
{
    const string SpinEntry = "Wheel Spin";
    const int LayoutsPerDay = 51;

    // Read by bindings.
    public bool m_freeSpinAvailable;
    public bool m_paidSpinAvailable;
    public bool m_videoSpinAvailable;
    public string m_timeRemaining = "";

    Routine? m_spin;
    bool m_haveToRefreshWheel;

    public static int SpinCost => Prize.Named(SpinEntry).Entry.m_cost.m_playerCost[0];

    public string m_paidSpinCostText => SpinCost.ToString();

    /// <summary>From the start of a spin until its prize has been seen and a won jackpot replaced.</summary>
    public bool m_AllButtonsBlocked => m_spin is { IsRunning: true };
    public bool m_SpinButtonsAvailable => !m_AllButtonsBlocked && !StoreUtils.IsStoreActive();

    /// <summary>The busy sign then stands in the buttons' place.</summary>
    public bool m_isWaitingForStore => !m_AllButtonsBlocked && StoreUtils.IsStoreActive();

    /// <summary>Also while a payment is under way, however long that takes.</summary>
    public bool CanLeave => !m_AllButtonsBlocked;

    static WheelOfFortuneSettings Settings => WheelOfFortuneSettings.Instance;
    static bool IsSpinFree => Settings.HasFreeSpin || Settings.HasWatchedAdAndFreeSpinAvailable;
    static WheelOfFortuneRewards Rewards => WheelOfFortuneRewards.Instance;

    public void Trigger_PressFreeSpinButton()
    {
        if (!m_SpinButtonsAvailable)
            return;
        if (Settings.HasFreeSpin)
            PropertyStore.SaveAfter(UseDailySpin);
        else if (Settings.HasWatchedAdAndFreeSpinAvailable)
            PropertyStore.SaveAfter(UseVideoSpin);
    }

    public void Trigger_PressPaidSpinButton()
    {
        if (m_SpinButtonsAvailable)
            Buy(SpinEntry);
    }

    public void Trigger_PressWatchAdButton() => ParentalGateController.Instance.CheckRequestSetAge(PressWatchAdButton, true, false);

    public void Trigger_HomeButtonPressed()
    {
        if (!CanLeave)
            return;
        if (GameState.GetMode() == GameState.Mode.PauseMenu)
            GameState.RequestReset(GameState.Mode.Menu);
        else
            MenuStack.Instance.MoveToPage(MenuEnums.menu_main, transitionPathInReverse: false, replaceCurrentPage: true);
    }

    public static bool ShouldShowWatchAdButton()
        => Internet.ConnectionAvailable()
            && DCTimeValidation.TrustedTime
            && Settings.CheckFreeSpin()
            && !FeatureSupport.IsLowEndDevice()
            && JXRewardedVideosManager.IsVideoAvailable();

    protected override void Wake() => EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted");

    protected override void OnEnabled()
    {
        WheelWinnings.Pay();
        m_haveToRefreshWheel = false;
        UpdateButtonGraphics();
        UpdateTimeRemaining();
        Settings.KnowAboutFreeSpin = true;
        foreach ((WheelSegment segment, Prize prize) in m_segments.Zip(Rewards.FillWheel()))
            segment.Fill(prize);
        TurnTo(0);
    }

    protected override void Step()
    {
        if (!m_AllButtonsBlocked)
            UpdateButtonGraphics();
        UpdateTimeRemaining();
    }

    protected override void OnDisabled()
    {
        if (!m_haveToRefreshWheel)
            return;
        StopRoutines();
        m_cyclingJackpot = false;
        SetTopBarEnabled(true);
        int deltaSeed = PropertyStore.ActiveProperties.GetInt(WheelOfFortuneRewards.DeltaSeedProperty);
        PropertyStore.Store(WheelOfFortuneRewards.DeltaSeedProperty, (deltaSeed + 1) % LayoutsPerDay);
    }

    static void Buy(string entry)
        => StorePurchases.RequestPurchase(entry, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem, TransactionBackup.StoreType.Google);

    static void SetTopBarEnabled(bool isEnabled)
    {
        TopRingBarOverlay.Instance.StoreButtonsEnabled = isEnabled;
        TopRingBarOverlay.Instance.SettingsButtonEnabled = isEnabled;
    }

    void PressWatchAdButton(bool isFromOptions)
    {
        if (!m_SpinButtonsAvailable || !ShouldShowWatchAdButton())
            return;
        Buy(WheelOfFortuneSettings.VideoEntry);
        GameAnalytics.Instance.WatchAdsFreeSpin();
    }

    void UseDailySpin()
    {
        Settings.UpdateLastFreeSpinTime();
        WheelofFortuneAnalytics.Instance.UsedFreeSpin();
        SpinTheWheel("Spin");
    }

    void UseVideoSpin()
    {
        Settings.HasWatchedAdAndFreeSpinAvailable = false;
        SpinTheWheel("VideoSpin");
    }

    void UpdateTimeRemaining()
    {
        float seconds = Settings.GetSecondsRemaining();
        // It stands where the button of the free spin is, which stays until the wheel has come to rest.
        if (IsSpinFree || m_freeSpinAvailable)
            m_timeRemaining = "";
        else if (DCTimeValidation.TrustedTime)
            m_timeRemaining = QVLanguage.Strings.Format("WHEEL_NEXT_FREE_SPIN", Countdown.Format(seconds));
        else
            m_timeRemaining = QVLanguage.Strings.GetString("WHEEL_WAITING_FOR_CONNECTION");
    }

    void UpdateButtonGraphics()
    {
        m_freeSpinAvailable = IsSpinFree && !m_isWaitingForStore;
        m_paidSpinAvailable = !IsSpinFree && !m_isWaitingForStore;
        m_videoSpinAvailable = m_paidSpinAvailable && ShouldShowWatchAdButton();
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (result != StorePurchases.Result.Success || entry?.m_identifier != StoreContent.FormatIdentifier(SpinEntry))
            return;
        WheelofFortuneAnalytics.Instance.PaidForSpin();
        if (IsRunning)
            SpinTheWheel("Spin");
        else
            Settings.KeepSpin();
    }
}
