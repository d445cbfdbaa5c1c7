using Farlane.Window;

namespace Farlane.Tests;

public class FramePacerTest
{
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(165)]
    public void Each_picture_that_waits_for_the_screen_stands_for_one_refresh(float screen)
    {
        var pacer = new FramePacer();
        var chance = new Random(1);
        List<double> shown = [];
        for (double refreshes = 0; shown.Count < 1000;)
        {
            double work = .2 + .6 * chance.NextDouble();
            refreshes = Math.Ceiling(refreshes + work);
            shown.Add(refreshes);
            TimeSpan left = pacer.TimeLeft(TimeSpan.FromSeconds(refreshes / screen), FramePacer.Limit(screen, waitsForScreen: true, wanted: 120));
            refreshes += left.TotalSeconds * screen;
        }
        Assert.All(shown.Zip(shown.Skip(1), (one, next) => next - one), stands => Assert.Equal(1, stands));
    }
}
