namespace Farlane.Game;

/// <summary>
/// Dialogs that nobody pressed a button for wait here. They open one after another, and never over a run, a loading screen, the
/// count-up of the results, the fanfare for a new best score or a payment.
/// </summary>
public sealed class DialogQueue : MonoSingleton<DialogQueue>
{
    readonly List<Action> m_waiting = [];

    /// <summary>A dialog may open by itself now, and none is waiting to.</summary>
    public static bool IsClear => Instance.m_waiting.Count == 0 && IsOpen;

    /// <summary>Nothing on the screen is in the way of a dialog.</summary>
    public static bool IsGoodMoment
        => GameState.IsSettled
            && !DialogStack.IsDialogShown
            && !MenuStack.IsMoving
            && !JXAds.IsShowingAdvert()
            && !StorePurchases.IsPaying
            && !MenuTriggers.Instance.IsPreparing
            && !GameOverScreen.IsCelebrating
            && (GameState.GetMode() == GameState.Mode.Menu || GameOverScreen.EndGameActiveAndFinished || IsOnPageThatPays);

    /// <summary>
    /// What is sold and the question about a rating wait until a run has been played since the game was opened: whoever comes back has
    /// his gifts and the news to look at first.
    /// </summary>
    public static bool IsTimeToAsk => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Session) > 0;

    static bool IsOpen => IsGoodMoment && !Community.IsSaveInDoubt;

    static bool IsOnPageThatPays
        => GameState.GetMode() == GameState.Mode.PauseMenu
            && MenuSceneRegistrar.GetMenuRootFromEnum(MenuStack.GetCurrentPageEnum()) is MenuStore
                or { EnumIdentifier: MenuEnums.menu_daily_challenge or MenuEnums.menu_post_run_missions };

    /// <summary>Runs it at once when nothing is in the way, else at its turn. A method that waits already is not added again.</summary>
    public static void Add(Action openDialog)
    {
        if (IsClear)
            openDialog();
        else if (!Instance.m_waiting.Contains(openDialog))
            Instance.m_waiting.Add(openDialog);
    }

    protected override void Step()
    {
        while (m_waiting.Count > 0 && IsOpen)
        {
            Action openDialog = m_waiting[0];
            m_waiting.RemoveAt(0);
            openDialog();
        }
    }
}
