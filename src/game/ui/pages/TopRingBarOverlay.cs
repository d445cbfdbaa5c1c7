namespace Farlane.Game;

/// <summary>The bar above the pages: level, rings and star rings, which count to their new amounts while it is up.</summary>
public sealed partial class TopRingBarOverlay : OverlayRoot
{
    [Authored] float m_maxTimeBetweenRingCountUp = .0333f;
    [Authored] float m_maxRingCountUpDuration = 2;
    [Authored] float m_minTimeBetweenAudioRingTicks = .083f;
    [Authored] float m_minTimeBetweenAudioVornRingTicks = .4f;
    [Authored] AudioClip? m_audioRingsTick;
    [Authored] AudioClip? m_audioVornsTick;

    // Read by bindings.
    public string numGoldRings = "";
    public string numVornRings = "";

    Counter m_gold = null!, m_stars = null!, m_xp = null!;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static TopRingBarOverlay Instance { get; private set; } = null!;

    public bool SettingsButtonEnabled { get; set; } = true;
    public bool StoreButtonsEnabled { get; set; } = true;
    public bool XPTooltipEnabled { get; set; } = true;

    /// <summary>The balances are buttons only while they lead somewhere. A new player is not shown the store yet, whatever a page switches on.</summary>
    public bool LeadsToStore => StoreButtonsEnabled && MenuBoosters.FirstTimeHandHoldingDone
        && MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_store_rings) is not null;

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        var pace = new CountPace(m_maxTimeBetweenRingCountUp, m_maxRingCountUpDuration, m_minTimeBetweenAudioRingTicks);
        m_gold = new Counter(this, pace, UpdateGoldRingCount, m_audioRingsTick);
        m_stars = new Counter(this, pace with { ShortestTickGap = m_minTimeBetweenAudioVornRingTicks }, UpdateVornCount, m_audioVornsTick);
        m_xp = new Counter(this, pace, UpdateXPCount, tick: null);

        // Each language groups its digits in its own way.
        QVLanguageState.Changed += () => UpdateBindingSources(allowAnimation: false, force: true);
    }

    public override void Show(object? parameters)
    {
        showTooltip = false;
        UpdateBindingSources(allowAnimation: false, force: false);
        base.Show(parameters);
    }

    public override void Hide()
    {
        base.Hide();

        // Else they would tick on over a run.
        m_gold.Finish();
        m_stars.Finish();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        UpdateBindingSources(allowAnimation: true, force: false);
        CloseTooltip();
    }

    public void UpdateBindingSources(bool allowAnimation, bool force)
    {
        m_gold.Follow(RingStorage.TotalBankedRings, allowAnimation, force);
        m_stars.Follow(RingStorage.TotalStarRings, allowAnimation, force);

        // Experience waits until the player can see it rise: behind no dialog, and when the first chip has landed.
        m_waitingForChipAnimation &= allowAnimation;
        if (!m_waitingForChipAnimation && (force || !DialogStack.IsDialogShown || m_xp.IsUnset))
            m_xp.Follow(XpSystem.XpAmount, allowAnimation, force);
    }

    public void Trigger_GoToRingStore()
    {
        if (!LeadsToStore)
            return;
        GameAnalytics.PurchaseLocations location = GameAnalytics.GetPurchaseLocation();
        if (location < GameAnalytics.PurchaseLocations.Plus_MainMenu)
            GameAnalytics.SetPurchaseLocation(location + GameAnalytics.LocationsTop);
        MenuStack.MoveToPage(MenuEnums.menu_store_rings, false);
    }

    /// <summary>The purse fades in where it always stands.</summary>
    public override void Shift(Vector2 units, Vector2 moreAtFoot)
    {
    }

    public void Trigger_GoToStarRingStore()
    {
        if (LeadsToStore)
            MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_store_rings)!.Need<MenuStore>().BeginsWithStarRings = true;
        Trigger_GoToRingStore();
    }

    void UpdateGoldRingCount(float t, int amount) => numGoldRings = LanguageUtils.FormatNumber(amount);

    void UpdateVornCount(float t, int amount) => numVornRings = LanguageUtils.FormatNumber(amount);

    /// <summary>One amount of the bar. A change during a count replaces it, from where that would have ended.</summary>
    sealed class Counter(Component owner, CountPace pace, Action<float, int> show, AudioClip? tick)
    {
        int m_target = -1;
        Routine? m_count;

        public bool IsUnset => m_target < 0;

        public void Follow(int amount, bool allowAnimation, bool force)
        {
            if (amount == m_target && !force)
                return;
            Stop();
            if (allowAnimation)
                m_count = owner.StartRoutine(pace.Count(m_target, amount, show, tick));
            else
                show(1, amount);
            m_target = amount;
        }

        public void Finish()
        {
            if (m_count is { IsRunning: true })
                Follow(m_target, allowAnimation: false, force: true);
        }

        public void Stop() => m_count?.Stop();
    }
}
