using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

/// <summary>Where two flows meet, the player must not lose a life, a run or its rings.</summary>
public class NothingLostTest
{
    [Theory]
    [InlineData(-0.5f)]
    [InlineData(0f)]
    [InlineData(0.5f)]
    public void A_revive_at_a_wall_does_not_kill(float wallAhead)
    {
        var run = new HazardRun();
        RingStorage.TotalStarRings = 5;
        run.Game.Die();
        run.Range.Put("hazards/solid_wall", wallAhead);
        run.Game.Press("Revive");
        run.Pass(1);
        Assert.Equal((1, 0), (run.Game.Count("OnKestroResurrection"), run.Game.Count("OnKestroDeath")));
    }
}
