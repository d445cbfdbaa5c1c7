namespace Farlane.Tests;

public class GreetingTest
{
    [Fact]
    public void A_new_record_that_gave_way_to_another_dialog_is_no_news_after_the_next_run()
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
        Assert.False(DialogStack.IsDialogShown);

        void ComeHome()
        {
            EventDispatch.GenerateEvent("MainMenuActive");
            game.Pass(.2);
        }
    }
}
