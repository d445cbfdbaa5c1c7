namespace Farlane.Tests;

public class GreetingTest
{
    [Fact]
    public void A_new_record_is_told_once_behind_other_dialogs_and_only_on_the_main_menu()
    {
        BootedGame game = BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);
        EventDispatch.GenerateEvent("NewHighScore");
        DialogStack.ShowDialog("Level Up Dialog");
        EventDispatch.GenerateEvent("MainMenuActive");
        game.Open(MenuEnums.menu_missions);
        DialogStack.HideDialog();
        game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);

        game.Open(MenuEnums.menu_main);
        game.Pass(1);
        Assert.Equal("Dialog_New_High_Score", DialogStack.ShowingDialog);

        DialogStack.HideDialog();
        EventDispatch.GenerateEvent("MainMenuActive");
        game.Pass(.2);
        Assert.False(DialogStack.IsDialogShown);

        // Again and again, and home only after a run that has set none: it can be shared all the same.
        EventDispatch.GenerateEvent("NewHighScore");
        EventDispatch.GenerateEvent("OnNewGameStarted");
        EventDispatch.GenerateEvent("MainMenuActive");
        game.Pass(.2);
        Assert.Equal("Dialog_New_High_Score", DialogStack.ShowingDialog);
    }

    [Fact]
    public void A_first_score_is_no_record_also_after_a_worse_run()
    {
        BootedGame game = BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 1);
        EventDispatch.GenerateEvent("NewHighScore");
        EventDispatch.GenerateEvent("MainMenuActive");
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);
        EventDispatch.GenerateEvent("MainMenuActive");
        game.Pass(.2);
        Assert.False(DialogStack.IsDialogShown);
    }
}
