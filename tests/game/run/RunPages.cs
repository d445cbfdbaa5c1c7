namespace Farlane.Tests;

/// <summary>Steers a booted game through the pages round a run, as a player would.</summary>
static class RunPages
{
    public static bool Shows(MenuEnums page) => MenuSceneRegistrar.GetMenuRootFromEnum(page)!.IsShowing;

    public static QVButton? Button(string name) => Scenes.FindAll<QVButton>().SingleOrDefault(button => button.Object.Name == name);

    /// <summary>What the page that is up says at the end of a path.</summary>
    public static string Says(string path)
        => Scenes.FindAll<Text>().Single(text => $"{text.Object.Parent!.Name}/{text.Object.Name}" == path).Content;

    public static void WaitFor(this BootedGame game, MenuEnums page) => game.StepUntil(() => Shows(page), what: page.ToString());

    public static void Press(this BootedGame game, string button)
    {
        game.StepUntil(() => Button(button)?.IsInteractable() == true, what: button);
        game.Read(Button(button)!);
        Button(button)!.Press();
        game.Step();
    }

    /// <summary>Until the button takes an answer.</summary>
    public static void Read(this BootedGame game, QVButton button)
        => game.StepUntil(() => button.Get<TimeToRead>()?.IsOver != false, what: $"{button}");

    public static void WaitForRun(this BootedGame game)
        => game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game && !MenuTriggers.Instance.IsPreparing);

    /// <summary>From the results, and past whatever the run has earned a dialog for.</summary>
    public static void GoHome(this BootedGame game)
    {
        game.Press("Home");
        game.WaitFor(MenuEnums.menu_main);
        for (game.Pass(1); DialogStack.IsDialogShown; game.Pass(1))
            DialogStack.HideDialog();
    }

    /// <summary>Until the page that follows a death is up and written.</summary>
    public static void Die(this BootedGame game)
    {
        GameState.RequestGameOver(bAllowRespawn: true);
        game.StepUntil(() => Shows(MenuEnums.menu_revive_continue) || Shows(MenuEnums.menu_game_over));
        game.Step();
    }

    /// <summary>Until the results are up, turning down a revive.</summary>
    public static void DieForGood(this BootedGame game)
    {
        game.Die();
        if (Shows(MenuEnums.menu_revive_continue))
            game.Press("End run");
        game.WaitFor(MenuEnums.menu_game_over);
        game.Step();
    }

    public static int Count(this BootedGame game, string eventName) => game.Events.Count(heard => heard == eventName);
}
