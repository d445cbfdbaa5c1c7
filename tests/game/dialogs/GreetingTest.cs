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

        // A run that has set none follows, without a look at the menu in between.
        EventDispatch.GenerateEvent("NewHighScore");
        EventDispatch.GenerateEvent("OnNewGameStarted");
        EventDispatch.GenerateEvent("MainMenuActive");
        game.Pass(.2);
        Assert.False(DialogStack.IsDialogShown);
    }
}
