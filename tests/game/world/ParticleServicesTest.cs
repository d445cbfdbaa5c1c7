namespace Farlane.Tests;

public class ParticleServicesTest
{
    public ParticleServicesTest()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles("build", Installation.Content) }));
        Assets.Load<SceneObject>("effects/particle_services").Copy();
        Loop.Step();
    }

    static ParticleManager Manager => ParticleManager.Instance;

    [Fact]
    public void Copies_are_made_while_all_play_and_used_again_once_they_have_ended()
    {
        ParticleConfig template = Template("effects/enemy_death");
        Manager.RemoveParticleFamily(template);
        ParticleConfig[] copies = [.. Enumerable.Range(0, 3).Select(_ => Manager.PlayParticle(template, Vector3.One))];
        Assert.Equal(3, copies.Distinct().Count());
        Run(template.ParentParticleSystem.Duration + .1f);
        Assert.Same(copies[0], Manager.PlayParticle(template, Vector3.Zero));
        Assert.True(copies[0].ParentParticleSystem.IsPlaying);
        Assert.Equal(3, Manager.GetListPool(template).Count);
    }

    [Fact]
    public void An_endless_effect_follows_until_it_is_stopped()
    {
        Transform enemy = new SceneObject("Enemy").Transform;
        ParticleConfig aura = Manager.PlayParticleFollow(Template("effects/golden_aura"), enemy, isRotateFollow: false);
        enemy.Position = new Vector3(3, 0, 9);
        Run(3);
        Assert.Equal((enemy.Position, true), (aura.Transform.Position, aura.Object.Active));
        aura.StopPlaying();
        Assert.False(aura.Object.Active);
    }

    [Fact]
    public void A_second_manager_gives_way()
    {
        ParticleManager first = Manager;
        Assert.False(new SceneObject("Second").Add<ParticleManager>().Exists);
        Assert.Same(first, Manager);
    }

    [Fact]
    public void The_player_drops_what_exceeds_its_budget_until_others_have_ended()
    {
        ParticleControllerScript rig = Assets.Load<SceneObject>("effects/runner_rig").Copy().Need<ParticleControllerScript>();
        ParticleSystem[] bursts = [.. Enumerable.Range(0, 20).Select(_ => rig.m_shieldEndParticles!.Object.Copy().Need<ParticleSystem>())];
        foreach (ParticleSystem burst in bursts)
            for (int again = 0; again < 2; again++)
                ParticlePlayer.Play(burst, ParticlePlayer.Important.Yes);
        Assert.All(bursts, burst => Assert.True(burst.IsPlaying));
        ParticlePlayer.Play(rig.m_dashParticles, ParticlePlayer.Important.Yes);
        ParticlePlayer.Play(rig.m_x2PickupParticles);
        Assert.Equal((false, true), (rig.m_dashParticles!.IsPlaying, rig.m_x2PickupParticles!.IsPlaying));

        Run(1);
        ParticlePlayer.Play(rig.m_dashParticles, ParticlePlayer.Important.Yes);
        Assert.Equal((false, true), (bursts[^1].Object.Active, rig.m_dashParticles.IsPlaying));

        EventDispatch.GenerateEvent("OnGameFinished");
        Assert.Equal((false, true), (rig.m_dashParticles.IsPlaying, rig.m_x2PickupParticles.IsPlaying));
    }

    [Fact]
    public void What_flies_when_an_effect_is_stopped_flies_on_before_the_player_switches_it_off()
    {
        ParticleSystem dash = Assets.Load<SceneObject>("effects/runner_rig").Copy().Need<ParticleControllerScript>().m_dashParticles!;
        ParticlePlayer.Play(dash);
        Run(.3f);
        dash.Stop();
        Run(.05f);
        Assert.True(dash.Object.Active);
        Run(3);
        Assert.False(dash.Object.Active);
    }

    static ParticleConfig Template(string name) => Assets.Load<SceneObject>(name).Need<ParticleConfig>();

    static void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            Loop.Step();
    }
}
