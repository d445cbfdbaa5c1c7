namespace Farlane.Playtest;

/// <summary>
/// Plays runs without steering, goes home after each and accepts nothing. It reports every dialog that opens meanwhile, and fails
/// when one does so over a run, a count-up or another dialog.
/// </summary>
sealed class Diary(Session session)
{
    const double SecondsAtHome = 1.5;
    const double LongestRound = 600;

    readonly Wayfinder m_way = new(new Random((int)session.Options.Seed), Key.Escape, Key.Enter);

    static bool IsHome => IsShowing(MenuEnums.menu_main) && GameState.IsSettled && !DialogStack.IsDialogShown;
    static bool IsRunning => GameState.GetMode() == GameState.Mode.Game;
    static bool IsCountingUp => IsShowing(MenuEnums.menu_game_over) && !GameOverScreen.EndGameActiveAndFinished;

    public void Play(int runs)
    {
        EventDispatch.Raised += Note;
        for (int run = 0; run < runs; run++)
        {
            RestAtHome();
            MoveUntil(() => IsRunning, "Play", "Go");
        }
        RestAtHome();
        EventDispatch.Raised -= Note;
    }

    static bool IsShowing(MenuEnums page) => MenuSceneRegistrar.GetMenuRootFromEnum(page)!.IsShowing;

    void RestAtHome()
    {
        do
        {
            MoveUntil(() => IsHome, "End run", "Home");
            session.Pass(SecondsAtHome);
        }
        while (!IsHome);
    }

    void MoveUntil(Func<bool> isThere, params string[] buttons)
    {
        for (double end = session.Seconds + LongestRound; !isThere(); session.Step())
        {
            if (session.Seconds > end)
                throw new ScriptFailure($"the way by {string.Join(" or ", buttons)} leads nowhere; there are: {Buttons.Names()}");
            if (!IsRunning && GameState.IsSettled && !MenuTriggers.Instance.IsPreparing && m_way.IsDue(session))
                m_way.Move(session, DialogStack.IsDialogShown ? ["Close"] : buttons);
        }
    }

    void Note(string eventName, object?[] arguments)
    {
        if (eventName != "OnDialogShown")
            return;
        string? dialog = DialogStack.ShowingDialog;
        session.Report.Value("diary", new
        {
            day = $"{DCTime.GetCurrentTime():ddd}",
            run = PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total),
            page = $"{MenuStack.GetCurrentPageEnum()}",
            dialog,
        });
        if (IsRunning || IsCountingUp || DialogStack.QueueSize > 1)
            session.Report.Error($"\"{dialog}\" opens over a run, a count-up or another dialog");
    }
}
