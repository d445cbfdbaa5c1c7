namespace Farlane.Game;

/// <summary>
/// The pages that the player has walked through; the last is on the screen. A move takes its time: the old page is hidden at once,
/// and only its last picture fades away; the new one is shown in the next frame and announced five frames later, when it has settled.
/// </summary>
public sealed partial class MenuStack : MonoSingleton<MenuStack>, IPreloader
{
    const int FramesUntilEntered = 5;

    const float FadeSeconds = .15f, FirstOpacity = .3f;

    /// <summary>The old page goes faster than the new one comes, or one would read both.</summary>
    const float LeavingSeconds = .1f;

    /// <summary>The lower something lies on a page, the later it arrives, so that its cards come one after another. The foot takes so long.</summary>
    const float FootSeconds = .36f;

    /// <summary>The foot begins so many times further off its place than the head.</summary>
    const float FootFactor = 5;

    /// <summary>How far off its place a page begins to glide in, in design units.</summary>
    static readonly Vector2 s_aside = new(40, 0);

    [Authored] SceneObject? m_BackgroundCanvas;

    readonly List<MenuRoot> m_menuStack = [];
    MenuEnums m_sCurrentPageEnum;

    // Not always the top of the stack: pages are also stacked without being shown.
    MenuRoot? m_shownPage;
    MenuRoot? m_pendingPage;
    bool m_replaceCurrentPage;
    TransitionDirection m_transitionDirection;
    Vector2? m_start;
    bool m_isBackgroundNeeded;

    /// <summary>How far the background has come, 0 to 1.</summary>
    float m_backgroundShare;

    public enum TransitionDirection
    {
        Forward,
        Backwards,
    }

    /// <summary>The page that is about to be shown.</summary>
    public static MenuRoot? NextPage => Instance.m_pendingPage;
    public static bool IsMoving => NextPage is not null;

    MenuRoot? Top => m_menuStack.Count > 0 ? m_menuStack[^1] : null;

    /// <summary>The page shown last, also while none is open.</summary>
    public static MenuEnums GetCurrentPageEnum() => Instance.m_sCurrentPageEnum;

    public static int GetMenuStackCount() => Instance.m_menuStack.Count;

    /// <summary>To <see cref="MenuEnums.none"/>, or to a page that does not exist, is back by one.</summary>
    /// <param name="start">How far off its place the page begins, in design units, when that does not depend on forward and back.</param>
    public static void MoveToPage(MenuEnums triggerEnum, bool replaceCurrent, Vector2? start = null)
    {
        if (triggerEnum != GetCurrentPageEnum())
            Instance.MoveToPage(triggerEnum, transitionPathInReverse: false, replaceCurrent, start);
    }

    /// <summary>Puts a page on the stack without showing it, so that the way back leads there.</summary>
    public static void MenuStackSafetyPush(MenuEnums triggerEnum)
    {
        if (MenuSceneRegistrar.GetMenuRootFromEnum(triggerEnum) is { } page && !Instance.PopDownTo(page))
            Instance.m_menuStack.Add(page);
    }

    public void MoveToPage(MenuEnums triggerEnum, bool transitionPathInReverse, bool replaceCurrentPage, Vector2? start = null)
    {
        MenuRoot? asked = MenuSceneRegistrar.GetMenuRootFromEnum(triggerEnum);
        if (asked is null && triggerEnum != MenuEnums.none)
            UnknownScreen.Report(triggerEnum.ToString());
        if ((asked ?? m_menuStack.ElementAtOrDefault(m_menuStack.Count - 2)) is not { } page)
            return;
        m_pendingPage = page;
        m_start = start;
        m_replaceCurrentPage = replaceCurrentPage;
        m_transitionDirection = transitionPathInReverse || asked is null ? TransitionDirection.Backwards : TransitionDirection.Forward;
        m_isBackgroundNeeded = page.BackgroundNeeded;
        HideShownPage(keptOverlays: page.OverlaysEnabled);
        if (Top is not null && page.EnumIdentifier.ToString().Contains("store") && TopRingBarOverlay.Instance.Exists)
            TopRingBarOverlay.Instance.SettingsButtonEnabled = false;
        StartRoutine(Transition());
    }

    public void CloseMenuSystem(bool hideBackground)
    {
        if (hideBackground)
            m_isBackgroundNeeded = false;
        if (Top is not { } top)
            return;
        HideShownPage(keptOverlays: []);
        m_shownPage = null;
        EventDispatch.GenerateEvent("MenuLeavingPage", top.EnumIdentifier);
        m_menuStack.Clear();
    }

    public void InitialiseBlackBackground() => (m_isBackgroundNeeded, m_backgroundShare) = (true, 1);

    public IEnumerator Preload()
    {
        m_BackgroundCanvas?.Need<Canvas>().Prepare();
        yield return null;
    }

    protected override void Step()
    {
        ShowBackground();
        Focus.FollowsKeys = GameState.GetMode() != GameState.Mode.Game || DialogStack.IsDialogShown;
        if (m_pendingPage is null)
            WatchBackKey();
    }

    /// <summary>
    /// It comes and goes with the page that needs it, but comes fast and goes late: where a veil fades the other way, as on the results, the
    /// road would else flash up between the two.
    /// </summary>
    void ShowBackground()
    {
        if (m_BackgroundCanvas?.Need<CanvasGroup>() is not { } group)
            return;
        float step = IndependantTimeDelta.Delta / FadeSeconds;
        m_backgroundShare = Math.Clamp(m_backgroundShare + (m_isBackgroundNeeded ? step : -step), 0, 1);
        group.Opacity = m_backgroundShare * (2 - m_backgroundShare);
        m_BackgroundCanvas.Active = group.Opacity > 0;
    }

    void HideShownPage(List<string> keptOverlays)
    {
        if (m_shownPage is not { } page)
            return;
        string[] overlays = [.. page.OverlaysEnabled.Except(keptOverlays)];
        if (!page.IsHidden)
        {
            Canvas.FadeAway([.. WithOverlays(page, overlays).Select(static root => root.Need<Canvas>())], LeavingSeconds);
            page.Hide();
        }
        foreach (string overlay in overlays)
            OverlaySystem.Instance.HideOverlay(overlay);
    }

    static IEnumerable<UGUIRoot> WithOverlays(MenuRoot page, IEnumerable<string> overlays)
        => overlays.Select(OverlaySystem.Instance.FindOverlayRoot).OfType<UGUIRoot>().Prepend(page);

    IEnumerator Transition()
    {
        yield return null;
        if (m_pendingPage is not { } page)
            yield break;
        // Cleared first: the page may begin another move while it is being shown.
        m_pendingPage = null;
        ShowPage(page);
    }

    void ShowPage(MenuRoot page)
    {
        Vector2 start = FindStart(page);
        if (Top is { } left)
            EventDispatch.GenerateEvent("MenuLeavingPage", left.EnumIdentifier);
        if (!m_menuStack.Contains(page))
            foreach (UGUIRoot root in WithOverlays(page, page.OverlaysEnabled))
                Focus.Forget(root.Object);
        Stack(page);
        StartRoutine(AnnounceEntering(page.EnumIdentifier));
        m_sCurrentPageEnum = page.EnumIdentifier;
        m_shownPage = page;
        FadeIn(page, start);
        page.Show(null);
        page.Get<TimeToRead>()?.Begin();
        if (page.IsHidden || IsForcedPagedInsteadOfDefault && page.EnumIdentifier == MenuEnums.menu_daily_rewards)
            return;
        foreach (string identifier in page.OverlaysEnabled)
            if (OverlaySystem.Instance.FindOverlayRoot(identifier) is { IsHidden: true } overlay)
            {
                FadeIn(overlay, start);
                OverlaySystem.Instance.ShowOverlay(overlay);
            }
    }

    void FadeIn(UGUIRoot root, Vector2 start)
    {
        // A start that was asked for leaves no room for more: the cards of a store's tab stay inside their panel.
        Vector2 moreAtFoot = m_start is null ? start * (FootFactor - 1) : Vector2.Zero;
        StartRoutine(RealTime.Animate(FootSeconds, share =>
        {
            float head = Math.Min(share * FootSeconds / FadeSeconds, 1);
            root.PageCanvasGroup.Opacity = float.Lerp(FirstOpacity, 1, head);
            root.Shift(start * (1 - head) * (1 - head), moreAtFoot * (1 - share) * (1 - share));
        }));
    }

    /// <summary>A page comes from the right, and from the left when the player goes back to it.</summary>
    Vector2 FindStart(MenuRoot page)
    {
        if (m_shownPage is null)
            return Vector2.Zero;
        if (m_start is { } start)
            return start;
        if (m_menuStack.Contains(page))
            return -s_aside;
        // What opens over the road only fades, since that stands still.
        return page.BackgroundNeeded ? s_aside : Vector2.Zero;
    }

    void Stack(MenuRoot page)
    {
        if (m_transitionDirection == TransitionDirection.Backwards)
        {
            PopDownTo(page);
            return;
        }
        if (m_replaceCurrentPage && Top is not null)
            m_menuStack.RemoveAt(m_menuStack.Count - 1);
        MenuStackSafetyPush(page.EnumIdentifier);
    }

    /// <summary>False when the page is not on the stack.</summary>
    bool PopDownTo(MenuRoot page)
    {
        int kept = m_menuStack.IndexOf(page) + 1;
        if (kept > 0)
            m_menuStack.RemoveRange(kept, m_menuStack.Count - kept);
        return kept > 0;
    }

    static IEnumerator AnnounceEntering(MenuEnums page)
    {
        yield return Wait.Frames(FramesUntilEntered);
        EventDispatch.GenerateEvent("MenuEnteringPage", page);
    }
}
