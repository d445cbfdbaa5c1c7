namespace Farlane.Tests;

/// <summary>What a dialog gets from its layout, and how a slip in its prefab is told.</summary>
public class DialogLayoutsTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    [Theory]
    [InlineData("message", "Close", "Escape", "Enter")]
    [InlineData("list", "Close", "Escape", "Enter")]
    [InlineData("reward", "Escape", "Enter")]
    [InlineData("progress", "Close", "Escape", "Other")]
    [InlineData("keypad", "Close", "Escape")]
    public void A_dialog_closes_without_any_wiring(string layout, params string[] ways)
    {
        m_game.LoadScene($"""<object prefab="dialogs/layouts/{layout}"><DialogRoot identifier="New"/></object>""");
        m_game.Step();
        foreach (string way in ways)
        {
            SceneObject dialog = DialogStack.ShowDialog("New")!;
            m_game.Step(3);
            if (Enum.TryParse(way, out Key key))
                m_game.Press(key);
            else
                dialog.GetAll<QVButton>(Reach.Children).ToArray().Single(button => button.Object.Name == way).Press();
            m_game.StepUntil(() => !DialogStack.IsDialogShown, seconds: 2, what: way);
        }
    }

    [Fact]
    public void A_dialog_that_is_shown_again_while_it_shrinks_stays()
    {
        Dialog_QuitConfirmation.Display();
        m_game.Pass(1);
        m_game.Press(Key.Escape);
        Dialog_QuitConfirmation.Display();
        m_game.Pass(2);
        Assert.Equal("Quit Confirmation Dialog", DialogStack.ShowingDialog);
    }

    [Fact]
    public void The_first_arrow_marks_the_price_of_a_courier_and_not_the_X()
    {
        Dialog_CharacterConfirmation.Display(Characters.Type.Zumbo);
        m_game.Pass(1);
        m_game.Press(Key.Right);
        Assert.Equal("Join", Focus.Selected?.Name);
    }

    /// <summary>Their X stands in one place, and none of these clicks is the second half of a double click.</summary>
    [Fact]
    public void Dialogs_that_come_one_after_another_close_at_two_clicks_a_second()
    {
        string[] dialogs = ["First", "Second", "Third"];
        m_game.LoadScene(string.Concat(dialogs.Select(name => $"""<object name="{name}" prefab="dialogs/layouts/message"><DialogRoot identifier="{name}"/></object>""")));
        m_game.Step();
        foreach (string name in dialogs)
            DialogQueue.Add(() => DialogStack.ShowDialog(name));
        m_game.Pass(.5);
        Vector2 place = DialogStack.Top!.Object.Find("SafeZone/Frame/Close")!.Need<QVButton>().Rect.OnScreen.Centre;
        foreach (string name in dialogs)
        {
            Assert.Equal(name, DialogStack.ShowingDialog);
            m_game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Began, place)));
            m_game.Pass(.1);
            m_game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Ended, place)));
            m_game.Pass(.4);
        }
        Assert.False(DialogStack.IsDialogShown);
    }

    [Theory]
    [InlineData("""<object name="A"><Text id="NO_SUCH_TEXT"/></object>""", "test.xml(2): there is no text NO_SUCH_TEXT")]
    [InlineData("""<object name="A"><Text/><MirnPropertyBinding><source of=".:Text" name="Contnet"/></MirnPropertyBinding></object>""", "test.xml(2): a binding names Text.Contnet")]
    [InlineData("""<object name="A"><ShowHideDialog identifier="Qiut"/></object>""", "test.xml(2): the screen \"Qiut\" is not registered")]
    [InlineData("""<object prefab="dialogs/layouts/message"><DialogRoot identifier="Language Dialog"/></object>""", "test.xml(2): \"Language Dialog\" is taken by prefabs/menus/dialog_language.xml(2)")]
    [InlineData(
        """<object name="A"><DialogTriggerController dialogId="rating"/><DialogTrigger_RunConstraints/></object>""",
        "test.xml(2): DialogTrigger_RunConstraints is not in force: the triggerType of \"rating\" does not name it")]
    public void A_slip_in_content_is_an_error_with_file_and_line(string markup, string error)
    {
        m_game.LoadScene(markup);
        Assert.Contains(error, Record.Exception(() => m_game.Step()).Message);
    }

    [Fact]
    public void A_slip_in_code_is_an_error_with_file_and_line()
    {
        DialogStack.ShowDialog("Qiut");
        QVLanguage.Strings.GetString("NO_SUCH_TEXT");
        EventDispatch.RegisterInterest("OnDialogShown", this);
        string[] errors = Record.Exception(() => m_game.Step()).Message.Split('\n');
        Assert.Equal(3, errors.Count(error => error.Contains($"{nameof(DialogLayoutsTest)}.cs(")));
    }
}
