namespace Farlane.Game;

// What Escape does on pages and in a run. Dialogs answer it themselves.
public sealed partial class MenuStack
{
    // The very first page does not hear the key at once.
    const int FramesBeforeBackKey = 8;

    [Authored] MenuEnums m_freeRingsEnum = MenuEnums.menu_store_free_rings;
    [Authored] MenuEnums m_wallpapersEnum = MenuEnums.menu_store_wallpapers;
    [Authored] MenuEnums m_optionsEnum = MenuEnums.menu_options;

    int m_framesAfterTransition;
    bool m_missionsUIBlocker;

    public bool IsTempDisableBackAction { get; set; }

    static bool IsRunBeingPrepared => MenuTriggers.Instance is { IsPreparing: true } && GameState.GetMode() != GameState.Mode.Game;

    bool IsBackKeyBlocked
        => IsTempDisableBackAction || IsRunBeingPrepared || m_missionsUIBlocker
            || DialogStack.IsDialogShown || TopRingBarOverlay.IsTooltipOpen || JXXPromoUI_FullScreenPlacement.IsOpen;

    void Event_Missions_BlockUI(bool blockUI) => m_missionsUIBlocker = blockUI;

    void WatchBackKey()
    {
        if (Top is not null && m_framesAfterTransition < FramesBeforeBackKey && ++m_framesAfterTransition < FramesBeforeBackKey)
            return;
        bool isEarly = IsBackKeyEarly();
        if (!Utils.IsBackKeyReleased || IsBackKeyBlocked)
            return;
        if (isEarly)
        {
            PlaySound(QVAudioTypes.Disabled);
            return;
        }
        if (GameState.GetMode() == GameState.Mode.Game)
            PauseRun();
        else if (Top is { } page)
            GoBackFrom(page);
    }

    /// <summary>Where the key decides about a run, a stroke in a row, or one that began before the page came, was made for what stood there before.</summary>
    bool IsBackKeyEarly() => Input.IsChorded(Key.Escape) && Top?.Get<TimeToRead>()?.TakesEscape() == false;

    static void PauseRun()
    {
        PlaySound(QVAudioTypes.Neutral);
        EventDispatch.GenerateEvent("OnCountDownReset");
        GameState.RequestMode(GameState.Mode.PauseMenu);
    }

    void GoBackFrom(MenuRoot page)
    {
        if (!page.IsBackButtonAllowed())
            page.AnswerBackKey();
        else if (GameState.GetMode() == GameState.Mode.PauseMenu)
            BackInPauseMenu();
        else if (page.EnumIdentifier == m_freeRingsEnum || page.EnumIdentifier == m_wallpapersEnum)
            LeaveFor(m_optionsEnum, replaceCurrent: true);
        else
            GoBackToPreviousPage();
    }

    void BackInPauseMenu()
    {
        if (m_sCurrentPageEnum == MenuEnums.menu_missions)
            LeaveFor(MenuEnums.menu_game_over);
        else if (m_menuStack.Count > 1)
            GoBackToPreviousPage();
        else
            LeaveFor(m_countDownPageEnum);
    }

    void GoBackToPreviousPage()
    {
        if (m_menuStack.Count > 1)
        {
            LeaveFor(MenuEnums.none);
            return;
        }
        // Else the dialog, whose step comes later in this frame, would take the same stroke for its answer.
        Input.Use(Key.Escape);
        PlaySound(QVAudioTypes.Neutral);
        Dialog_QuitConfirmation.Display();
    }

    void LeaveFor(MenuEnums page, bool replaceCurrent = false)
    {
        PlaySound(QVAudioTypes.Negative);
        MoveToPage(page, replaceCurrent);
    }

    /// <summary>The key sounds like the button that leads the same way.</summary>
    static void PlaySound(QVAudioTypes type) => QVUIEffectManager.Instance?.PlayAudioClip(type);
}
