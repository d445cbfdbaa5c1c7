namespace Farlane.Tests;

public class MessageTest
{
    [Fact]
    public void An_answer_counts_though_the_next_message_comes_while_the_box_closes()
    {
        BootedGame game = BootedGame.InMenu();
        List<string> answers = [];
        Dialog_Message.ShowMessageYesNo("Delete?", "", () => answers.Add("yes"), () => answers.Add("no"));
        game.Pass(1);
        Dialog_Message.CurrentShowingDialog!.OnYesButtonClicked();
        game.Step(2);
        Dialog_Message.ShowMessage("News", "");
        game.Pass(1);
        Assert.Equal("s_dialog_message", DialogStack.ShowingDialog);
        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal("yes", Assert.Single(answers));
    }
}
