namespace Farlane.Tests;

/// <summary>What the tests of adverts share.</summary>
static class Viewer
{
    /// <summary>Pixels of the banners that are on the screen.</summary>
    public static Area[] Banners =>
    [
        .. Scenes.FindAll<Image>()
            .Where(image => image.Object is { Name: "Ground", Parent.Name: "Top banner" or "Bottom banner" or "Large banner" })
            .Select(image => image.Rect.OnScreen),
    ];

    /// <summary>In the main menu, with adverts on and loaded, and one due after every run.</summary>
    public static BootedGame Begin(params string[] switches)
    {
        BootedGame game = DailyPlayer.Begin(["ads on", "flag adstate/result_rate 1", "inbox.return off", .. switches]).WhenIdle();
        game.Pass(2);
        game.CloseDialogs();
        return game;
    }

    public static void StartRun(this BootedGame game)
    {
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
    }

    /// <summary>The advert that was just asked for silences the game and stops the run until it is over, and leaves nothing blocked.</summary>
    public static void SitThroughAdvert(this BootedGame game, double seconds = 8)
    {
        game.StepUntil(IsOver, seconds);
        game.Step(2);
        Assert.Equal(1, Audio.EffectVolume);
        Assert.False(ScreenBlockController.IsBlocking);

        static bool IsOver()
        {
            if (!JXAds.IsShowingAdvert())
                return true;
            Assert.Equal(0, Audio.EffectVolume);
            Assert.NotEqual(GameState.Mode.Game, GameState.GetMode());
            return false;
        }
    }
}
