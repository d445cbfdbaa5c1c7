using static Farlane.Game.GameAnalytics.PurchaseLocations;

namespace Farlane.Game;

/// <summary>The missions, from the main menu or from the results. All that is seen belongs to <see cref="MissionUI_ProgressOverlay"/>.</summary>
public sealed class MissionUi_PageContent : MenuRoot
{
    bool IsAfterRun => EnumIdentifier == MenuEnums.menu_post_run_missions;

    public override void Show(object? parameters)
    {
        bool isFromResults = GameAnalytics.GetPurchaseLocation()
            is ResultScreen or DCScreenResultScreen or WOFScreenResultScreen or Plus_MissionsMenuResultScreen;
        GameAnalytics.SetPurchaseLocation(isFromResults ? MissionsMenuResultScreen : MissionsMainMenu);
        SetNavigationButtons();
        base.Show(parameters);

        // A pause has closed the store for the rest of the run.
        if (IsAfterRun)
            TopRingBarOverlay.Instance.StoreButtonsEnabled = true;
    }

    public override bool IsBackButtonAllowed() => !IsAfterRun && !MissionUI_ProgressOverlay.GetInstance().IsAskingToSkip;

    public override void AnswerBackKey()
    {
        if (MissionUI_ProgressOverlay.GetInstance().IsAskingToSkip)
            MissionUI_ProgressOverlay.GetInstance().WithdrawQuestion();
        else
            MenuStack.MoveToPage(MenuEnums.menu_game_over, false);
    }

    void SetNavigationButtons()
    {
        if (IsAfterRun)
            MissionUI_ProgressOverlay.GetInstance().SetNextUI();
        else
            MissionUI_ProgressOverlay.GetInstance().SetXUI();
    }
}
