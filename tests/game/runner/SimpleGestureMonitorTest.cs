namespace Farlane.Tests;

public class SimpleGestureMonitorTest
{
    /// <summary>Frames are parted by bars. In each the finger goes down (d), moves (m), lifts (u) or is taken by the system (c) at a point; capitals are the other thumb. The window may change its size (s). A swipe is over 70 pixels.</summary>
    [Theory]
    [InlineData("d 0 0 | m 70 0 | u 70 0", "")]
    [InlineData("d 0 0 | m 71 0 | m 300 0 | m 500 0 | m 700 0 | u 700 0", "right")]
    [InlineData("d 0 0 | m -80 80 | u -80 80", "left")]
    [InlineData("d 0 0 | m 0 -80 | | m 80 -80 | | | m 80 80 | u 80 80", "down right")]
    [InlineData("d 0 0, m 0 90, u 0 90 |", "up")]
    [InlineData("d 0 0 | u 0 90", "up")]
    [InlineData("d 0 0 | m 0 90 | u 0 90 | d 0 0 | m 0 90 | u 0 90", "up up")]
    [InlineData("d 0 0, m 0 90, u 0 90, d 0 0, m 0 90, u 0 90 | | |", "up up", 0.02)]
    [InlineData("d 0 0 | m 40 0 | m 60 0, D 300 300 | m 80 0", "right")]
    [InlineData("D 300 300 | | | | d 0 0 | m 40 0 | m 60 0, U 300 300 | m 80 0", "held released right")]
    [InlineData("D 300 300 | d 0 0 | m 40 0 | | m 80 0", "right")]
    [InlineData("D 300 300 | d 0 0 | m 80 0 | U 300 300 | m 90 0 | m 180 0", "right tap")]
    [InlineData("D 300 300 | d 0 0 | m 40 0 | M 301 300 | M 300 300 | m 80 0", "right held")]
    [InlineData("d 0 0, D 300 0 | m 50 0, M 345 0 | m 90 0, M 360 0 | m 140 0, M 400 0", "right")]
    [InlineData("d 0 0, D 300 0 | m 90 0, M 390 0 | m 140 0, M 440 0", "right")]
    [InlineData("d 0 0 | m 60 0 | m 80 0, D 300 0 | m 90 0, M 380 0", "right right")]
    [InlineData("d 0 0 | m 60 0 | m 80 0, D 300 0 | m 90 0, M 380 0", "right", 0.03)]
    [InlineData("d 5 5 | c 5 5", "")]
    [InlineData("d 0 0 | s, m 80 0 | m 200 0 | u 200 0 | d 0 0 | m 0 80", "up")]
    [InlineData("d 5 5, u 5 5 |", "tap")]
    [InlineData("d 5 5 | m 60 5 | | u 60 5", "tap")]
    [InlineData("d 5 5 | | | | | | u 5 5", "held released")]
    public void Touches_become_gestures(string frames, string gestures, double secondsOfFrame = 0.09)
    {
        var window = new NoWindow { PixelsPerMillimetre = 10 };
        Loop.Start(FarlaneGame.Setup(new Doors { Window = window, Clock = new SteppedClock(secondsOfFrame) }));
        var monitor = new SimpleGestureMonitor();
        (string Name, Func<bool> IsSeen)[] kinds =
        [
            ("left", monitor.swipeLeftDetected), ("right", monitor.swipeRightDetected), ("up", monitor.swipeUpDetected), ("down", monitor.swipeDownDetected),
            ("tap", monitor.tapDetected), ("held", monitor.longPressDetected), ("released", monitor.longPressFinished),
        ];

        List<string> seen = [];
        foreach (string frame in frames.Split('|'))
        {
            foreach (string touch in frame.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                window.Happen(touch == "s" ? new WindowEvent.Resized() : Touched(touch.Split(' ')));
            Loop.Step();
            monitor.Update();
            seen.AddRange(kinds.Where(kind => kind.IsSeen()).Select(kind => kind.Name));
        }
        Assert.Equal(gestures, string.Join(' ', seen));
    }

    static WindowEvent.Touched Touched(string[] words)
    {
        Touch.Phase how = words[0].ToLowerInvariant() switch { "d" => Touch.Phase.Began, "m" => Touch.Phase.Moved, _ => Touch.Phase.Ended };
        var place = new Vector2(int.Parse(words[1]), int.Parse(words[2]));
        return new WindowEvent.Touched(new Touch(char.IsUpper(words[0][0]) ? 1 : 0, how, place) { IsCancelled = words[0] == "c" });
    }
}
