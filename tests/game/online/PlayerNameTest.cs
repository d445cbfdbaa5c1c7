namespace Farlane.Tests;

public class PlayerNameTest
{
    [Theory]
    [InlineData("Enter", MenuEnums.menu_options, "Name")]
    [InlineData("Back", MenuEnums.menu_main, null)]
    public void A_refused_name_holds_only_the_player_who_has_confirmed_it(string ending, MenuEnums page, string? typesInto)
    {
        (BootedGame game, TextField field) = TypeRefusedName();
        string name = PlayFabManager.DisplayName;
        if (ending == "Enter")
            game.Press(Key.Enter);
        else
            Click(game, RunPages.Button(ending)!);
        game.Pass(1);
        Assert.Equal("s_dialog_message", DialogStack.ShowingDialog);

        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal((true, typesInto, name), (RunPages.Shows(page), Focus.Selected?.Name, field.Content));
    }

    [Fact]
    public void A_refusal_does_not_cover_the_dialog_that_the_click_has_opened()
    {
        (BootedGame game, _) = TypeRefusedName();
        Click(game, RunPages.Button("Language")!);
        game.Pass(1);
        Assert.Equal("Language Dialog", DialogStack.ShowingDialog);

        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal("s_dialog_message", DialogStack.ShowingDialog);
    }

    static (BootedGame, TextField) TypeRefusedName()
    {
        BootedGame game = BootedGame.WithServices();
        game.StepUntil(() => PlayFabManager.IsLoggedIn);
        game.Open(MenuEnums.menu_options);
        TextField field = Scenes.FindAll<ProfileMenuCtrl>().Single().nameInput;
        Focus.Select(field.Object);
        field.Content = "arse";
        return (game, field);
    }

    /// <summary>A message in the middle of it would lie over the button.</summary>
    static void Click(BootedGame game, QVButton button)
    {
        Vector2 middle = button.Rect.OnScreen.Centre;
        game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Began, middle)));
        game.Pass(.1);
        game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Ended, middle)));
    }
}
