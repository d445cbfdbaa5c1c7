namespace Farlane.Tests;

public class DashAftermathTest
{
    [Fact]
    public void A_dash_counts_the_walls_it_smashes_and_its_combo_ends_with_it()
    {
        var run = new HazardRun();
        HazardRun.SetDashing(true);
        foreach (string hazard in (string[])["hazards/grass/tall_wall", "enemies/trundler", "enemies/trundler"])
        {
            run.Put(hazard, .3f);
            run.RunPastIt();
        }
        Assert.Equal((1, 2u), (PlayerStats.GetStat(PlayerStats.StatNames.TotemsDashedThrough_Run), ComboTracker.Current));
        HazardRun.SetDashing(false);
        run.Game.Step();
        Assert.Equal(0u, ComboTracker.Current);
    }

    [Fact]
    public void A_full_meter_stays_full_over_a_spring()
    {
        var run = new HazardRun();
        RingStorage.HeldRings = 1000;
        run.Game.StepUntil(() => DashMeter.Instance.Value >= 1);
        CharacterAnimationControl.Instance.NotifyOnStopDashCurrent(isStartGame: true);
        Assert.Equal(1, DashMeter.Instance.Value);
    }

    [Fact]
    public void The_Enter_that_revives_in_the_opening_spends_no_head_start()
    {
        var game = BootedGame.InRun();
        CountedRun.Give(PowerUps.Type.HeadStart, 1);
        CountedRun.Give(PowerUps.Type.FreeRevive, 1);
        game.Pass(1);
        EventDispatch.GenerateEvent("InstantDeath");
        game.WaitFor(MenuEnums.menu_revive_continue);
        game.Pass(1);
        game.Press(Key.Enter);
        game.Pass(.5);
        Assert.Equal((1, 0), (game.Count("OnKestroResurrection"), game.Count("HeadStartActivated(False)")));
    }

    [Fact]
    public void A_golden_enemy_plays_its_opening_and_its_aura_goes_with_a_run_that_is_quit()
    {
        var run = new CountedRun(PowerUps.Type.Booster_GoldenEnemy);
        do
            run.Range.Put("enemies/trundler", 100);
        while (!((Enemy)run.Range.Last!).Golden);
        run.Pass(.2);
        Assert.Equal("attack", run.Range.Last.Need<Animator>(Reach.Children).Current);
        string aura = Kestro.ParticleController!.vessikAura!.Object.Name;
        Assert.Contains(Scenes.FindAll<ParticleSystem>(), IsAura);

        run.GoHome();
        run.Pass(2);
        Assert.DoesNotContain(Scenes.FindAll<ParticleSystem>(), IsAura);

        bool IsAura(ParticleSystem effect) => effect.IsPlaying && effect.Object.Name.StartsWith(aura);
    }
}
