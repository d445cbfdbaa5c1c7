namespace Farlane.Tests;

public class DashPadTest
{
    [Fact]
    public void A_pad_sparks_only_while_the_runner_is_on_it()
    {
        var run = new HazardRun();
        SceneObject pad = Assets.Load<SceneObject>("roadside/dash_pad").Copy();
        pad.Transform.Position = run.Runner.Transform.Position + run.Runner.Transform.Forward * 20;
        ParticleSystem sparks = pad.Need<ParticleSystem>(Reach.AllChildren);
        run.Pass(.2f);
        Assert.False(sparks.IsPlaying);
        run.Game.StepUntil(() => sparks.IsPlaying, seconds: 1);
        run.Game.StepUntil(() => !sparks.Object.Active, seconds: 2);
    }
}
