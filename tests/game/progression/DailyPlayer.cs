namespace Farlane.Tests;

/// <summary>What the tests of missions and daily prizes share.</summary>
static class DailyPlayer
{
    /// <summary>In the main menu, with enough runs behind him for missions and puzzle pieces.</summary>
    public static BootedGame Begin(params string[] switches)
    {
        var game = BootedGame.WithServices(switches);
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 3);
        BossState.KeepsAway = true;
        game.WaitFor(MenuEnums.menu_main);
        return game;
    }

    public static void CloseDialogs(this BootedGame game)
    {
        for (game.Step(2); DialogStack.IsDialogShown; game.Step(2))
            DialogStack.HideDialog();
    }

    public static void FindAllPieces()
    {
        for (int piece = 0; piece < DCs.NumberOfPeices; piece++)
            DCs.CollectPiece(piece);
    }

    /// <summary>What is found once all that was owed has been paid, after a kill at each moment of the deed.</summary>
    public static List<T> SettledAfterKills<T>(this BootedGame game, Action deed, Func<T> look)
    {
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        List<T> found = [];
        foreach (Dictionary<string, byte[]> profile in game.ProfilesDuring(deed).Where((_, moment) => moment % 3 == 0))
        {
            BootedGame restarted = BootedGame.On(profile);
            restarted.Open(MenuEnums.menu_main);
            restarted.CloseDialogs();
            found.Add(look());
        }
        return [.. found.Distinct()];
    }
}
