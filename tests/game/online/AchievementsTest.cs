using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

public class AchievementsTest
{
    [Fact]
    public void An_achievement_of_one_run_counts_only_that_run_and_is_reported_once_the_service_answers()
    {
        BootedGame game = BootedGame.InMenu();
        PlayerStats.SetStat(RingsCollected_Total, 5000);
        game.Happen(new WindowEvent.Paused(true));
        game.Happen(new WindowEvent.Paused(false));
        game.Service("fault games.report refuse");
        EventDispatch.GenerateEvent("OnNewGameStarted");
        PlayerStats.IncreaseStat(RingsCollected_Total, 150);
        EventDispatch.GenerateEvent("OnGameFinished");
        game.Pass(1);
        Assert.Empty(Progress(game));

        game.Service("fault games.report off");
        EventDispatch.GenerateEvent("OnGameFinished");
        Dictionary<string, double> progress = Progress(game);
        Assert.Equal((100, 50, 10), (progress["easytarget"], progress["ringmaster"], (int)progress["ringhoarder"]));
    }

    [Fact]
    public void The_list_shows_every_achievement_that_can_be_earned_with_the_target_that_counts()
    {
        BootedGame game = BootedGame.InMenu();
        EventDispatch.GenerateEvent("RequestAchievementDisplay");
        game.Pass(1);
        Assert.Equal(34, Scenes.Find("Platform")!.Find("Frame/List/Window/Content")!.Children.Count);
        TableRecord missionMaster = AchievementTracker.ReadTable()[(int)AchievementsManager.Types.MissionMaster];
        Assert.Equal(MissionTracker.GetNumInitialMissions(), missionMaster.Get<int>("needed"));
    }

    [Fact]
    public void Golden_enemies_count_for_the_courier_who_strikes_them()
    {
        BootedGame game = BootedGame.InRun();
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Booster_GoldenEnemy, Characters.Type.Kestro, 1, replaceInsteadOfAdding: false);
        Boosters.TryActivateBooster(PowerUps.Type.Booster_GoldenEnemy);
        Enemy enemy = Assets.Load<SceneObject>("enemies/trundler").Copy().Need<Enemy>();
        while (!enemy.Golden)
            enemy.SetGoldenState(null);
        foreach (Characters.Type courier in new[] { Characters.Type.Quennet, Characters.Type.Kestro })
        {
            CharacterState.Instance.ActiveCharacter = courier;
            for (int kill = 0; kill < 5; kill++)
                EventDispatch.GenerateEvent("OnEnemyKilled", enemy, Enemy.Kill.Homing);
        }
        Assert.Equal(5, PlayerStats.GetStat(GoldenEnemiesKilledAsPomrel_Total));
        EventDispatch.GenerateEvent("OnGameFinished");
        Assert.Equal(50, Progress(game)["alchemy"]);
    }

    [Fact]
    public void Whoever_logs_in_himself_gets_a_star_ring_the_first_time()
    {
        BootedGame game = BootedGame.WithServices("games.signin refuse");
        int stars = RingStorage.TotalStarRings;
        foreach (string answer in (string[])["refuse", "ok", "ok"])
        {
            game.Service($"games.signin {answer}");
            Community.Instance.ForceSocialAuthenticate();
            game.Pass(1);
            Assert.Equal(answer == "ok" ? stars + 1 : stars, RingStorage.TotalStarRings);
        }
    }

    static Dictionary<string, double> Progress(BootedGame game)
    {
        GamesAchievement[]? stored = null;
        Community.GamesService!.LoadAchievements(list => stored = list);
        game.StepUntil(() => stored is not null);
        return stored!.ToDictionary(one => one.Id, one => one.PercentCompleted);
    }
}
