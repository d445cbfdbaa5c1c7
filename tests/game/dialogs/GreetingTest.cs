namespace Farlane.Tests;

public class GreetingTest
{
    [Fact]
    public void A_new_record_is_celebrated_on_the_next_return_when_something_else_has_met_the_player_on_this_one()
    {
        BootedGame game = BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);
        EventDispatch.GenerateEvent("OnNewGameStarted");
        EventDispatch.GenerateEvent("NewHighScore");
        DialogStack.ShowDialog("Level Up Dialog");
        DialogStack.HideDialog();
        ComeHome();
        Assert.False(DialogStack.IsDialogShown);

        EventDispatch.GenerateEvent("OnNewGameStarted");
        ComeHome();
        Assert.Equal("Dialog_New_High_Score", DialogStack.ShowingDialog);

        void ComeHome()
        {
            EventDispatch.GenerateEvent("MainMenuActive");
            game.Pass(.2);
        }
    }
}
