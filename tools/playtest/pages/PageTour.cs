namespace Farlane.Playtest;

/// <summary>Opens every page and every dialog in turn from the main menu, and leaves it again.</summary>
sealed class PageTour(Session session)
{
    const double SecondsAtEach = .8;

    /// <summary>These belong to a run, and would pause, end or leave one that is not there.</summary>
    static readonly string[] s_pagesOfARun = [.. new[]
    {
        MenuEnums.menu_pause, MenuEnums.menu_count_down, MenuEnums.menu_revive_continue,
        MenuEnums.menu_game_over, MenuEnums.menu_game_over_interstitial, MenuEnums.menu_post_run_missions,
    }.Select(page => $"{page}")];

    public void Play(int visits)
    {
        string[] pages = [.. MenuSceneRegistrar.GetAllRegisteredKeys().Except(s_pagesOfARun).Except([$"{MenuEnums.menu_main}"])];
        string[] dialogs = [.. DialogStack.DialogPageIDs];
        for (int visit = 0; visit < visits; visit++)
        {
            int turn = visit % (pages.Length + dialogs.Length);
            if (turn < pages.Length)
                VisitPage(Enum.Parse<MenuEnums>(pages[turn]));
            else
                VisitDialog(dialogs[turn - pages.Length]);
        }
    }

    void VisitPage(MenuEnums page)
    {
        MenuStack.MoveToPage(page, replaceCurrent: false);
        session.Pass(SecondsAtEach);
        DialogGallery.CloseAll();
        MenuStack.MoveToPage(MenuEnums.menu_main, replaceCurrent: false);
        session.Pass(SecondsAtEach);
    }

    void VisitDialog(string identifier)
    {
        DialogGallery.Show(identifier);
        session.Pass(SecondsAtEach);
        DialogGallery.CloseAll();
        session.Step();
    }
}
