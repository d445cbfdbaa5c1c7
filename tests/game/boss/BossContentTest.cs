namespace Farlane.Tests;

public class BossContentTest
{
    [Theory]
    [InlineData("flag bosses/ombrik true", "vorlask", "ombrik")]
    [InlineData("flag bosses/ombrik false", "vorlask", "vorlask")]
    [InlineData("flag bosses/vorlask false", "ombrik", "ombrik")]
    [InlineData("network off", "vorlask", "vorlask")]
    public void The_server_says_who_comes_and_they_take_turns(string line, string first, string second)
    {
        var game = BootedGame.WithServices(line);
        BossState bosses = BossState.Instance;
        Load(game);
        Assert.Equal((first, second), (bosses.BossInstance!.m_referenceName, bosses.NextBossName));

        bosses.DestroyBoss();
        Load(game);
        Assert.Equal((second, first), (bosses.BossInstance!.m_referenceName, bosses.NextBossName));
    }

    [Fact]
    public void With_all_switched_off_none_comes()
    {
        BootedGame.WithServices("flag bosses/vorlask false", "flag bosses/ombrik false");
        Assert.False(BossContentManager.Instance.IsAnyActiveBosses());
        Assert.Null(BossState.Instance.NextBossName);
    }

    [Fact]
    public void A_scene_without_a_boss_is_unloaded_again()
    {
        var game = BootedGame.InMenu();
        Assets.Load<SceneObject>("boss/vorlask").Tag = "";
        Load(game);
        Assert.Null(BossState.Instance.CurrentBossName);
        Assert.Null(BossBattleSystem.Instance);
    }

    static void Load(BootedGame game)
    {
        Routine loading = BossState.Instance.StartRoutine(BossState.Instance.LoadBoss());
        game.StepUntil(() => !loading.IsRunning);
        game.Pass(.5);
    }
}
