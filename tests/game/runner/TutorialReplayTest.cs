namespace Farlane.Tests;

public class TutorialReplayTest
{
    [Theory]
    [InlineData("home")]
    [InlineData("closed")]
    [InlineData("killed")]
    public void Who_leaves_lessons_that_he_asked_for_again_finds_all_as_it_was(string way)
    {
        BootedGame game = DailyPlayer.Begin();
        CharacterState.UnlockCharacter(Characters.Type.Zumbo);
        Carousel.FrontCharacter = Characters.Type.Zumbo;
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Booster_SpringBonus, Characters.Type.Zumbo, 1, replaceInsteadOfAdding: true);
        MenuBoosters.Instance.RequestBooster(PowerUps.Type.Booster_SpringBonus);

        Scenes.Find<MenuSupport>()!.Trigger_ResetTutorial();
        game.StepUntil(() => Kestro.Tracker!.TrackPosition > 10);
        Assert.True(TutorialSystem.instance()!.TrackTutorialActive);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        if (way == "home")
            MenuTriggers.Instance.Trigger_QuitMidGame();
        else if (way == "closed")
            game.Restart();
        else
            game.Kill();
        game.WaitFor(MenuEnums.menu_main);

        Assert.False(MenuMainMenu.Instance.m_FirstRun);
        Assert.Equal(Characters.Type.Zumbo, Carousel.FrontCharacter);
        Assert.Equal(1, PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Booster_SpringBonus, Characters.Type.Zumbo));
        Assert.Equal(way == "home", Boosters.IsBoosterSelected(PowerUps.Type.Booster_SpringBonus));
        Assert.Equal(3, PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total));

        game.StepUntil(() => GameState.IsSettled);
        MenuTriggers.Instance.Trigger_StartGame();
        game.StepUntil(() => Kestro.Tracker!.TrackPosition > 10);
        Assert.False(TutorialSystem.instance()!.TrackTutorialActive);
    }
}
