using static Farlane.Game.SwipeGesture;
using static Farlane.Tests.GestureBench;

namespace Farlane.Tests;

public class GesturesTest
{
    const string All = "<TapGesture/><LongPressGesture/><TouchGesture/><SwipeGesture/><SliceGesture/><DragGesture/><PinchGesture/><RotateGesture/><LineGesture/>";

    [Theory]
    [InlineData(14.9, SwipeDirection.Right)]
    [InlineData(15.1, SwipeDirection.Plus45)]
    [InlineData(100, SwipeDirection.Up)]
    [InlineData(105.1, SwipeDirection.Minus45)]
    [InlineData(180, SwipeDirection.Left)]
    [InlineData(344.9, SwipeDirection.Plus135)]
    [InlineData(345.1, SwipeDirection.Right)]
    public void The_axes_have_narrower_sectors_than_the_diagonals(float degrees, SwipeDirection direction)
    {
        _ = new GestureBench("<GestureEngine/>");
        Assert.Equal(direction, FingerControl.GetSwipeDirection(Vector2.Zero, Arm(degrees, 100)));
    }

    [Fact]
    public void Only_the_second_tap_of_a_row_is_a_double_tap_and_a_pause_begins_a_new_row()
    {
        var bench = new GestureBench("""<TapGesture taps="2"/>""");
        foreach (double pause in (double[])[0, .1, .1, .5, .1])
        {
            bench.Pass(pause);
            bench.Tap(Middle);
        }
        Assert.Equal(2, bench.Logged.Count);
        Assert.Equal(720, bench.Box.Need<TapGesture>().tapsPerMinute, 1f);
        bench.Pass(.5);
        Assert.Equal(0, bench.Box.Need<TapGesture>().tapsPerMinute);
    }

    [Theory]
    [InlineData("<TapGesture/>", 0, 25, .1, "tap happened")]
    [InlineData("<TapGesture/>", 0, 26, .1, "")]
    [InlineData("<TapGesture/>", 150, 0, .1, "")]
    [InlineData("""<TapGesture enforceStationary="true"/>""", 0, 6, .1, "")]
    [InlineData("<LongPressGesture/>", 0, 20, 4, "happened 1.5")]
    [InlineData("<LongPressGesture/>", 0, 30, 1.6, "")]
    [InlineData("""<LongPressGesture restrictFingerCount="Two"/>""", 0, 0, 2, "")]
    [InlineData("<TouchGesture/>", 0, 50, .1, "start touch, touch moving, end touch")]
    [InlineData("<SwipeGesture/>", 0, 100, .5, "move happened, swipe happened, end swipe")]
    [InlineData("<SwipeGesture/>", 0, 74, .5, "move happened, end swipe")]
    [InlineData("<SwipeGesture/>", 0, 100, 1.6, "move happened")]
    [InlineData("""<SwipeGesture restrictDirection="Vertical"/>""", 0, 100, .5, "end swipe")]
    [InlineData("<SliceGesture/>", -150, 300, .5, "slice happened")]
    [InlineData("<SliceGesture/>", -150, 200, .5, "")]
    public void One_finger_going_right_is_told_by_place_length_and_time(string gesture, float from, float length, double seconds, string story)
    {
        var bench = new GestureBench(gesture);
        bench.Stroke(seconds, Middle + new Vector2(from, 0), Middle + new Vector2(from + length, 0));
        Assert.Equal(story, bench.Story);
    }

    [Fact]
    public void Two_fingers_swipe_together_and_a_corner_is_no_swipe()
    {
        var bench = new GestureBench("<SwipeGesture/>");
        bench.Move(.5, share => [new(100 + 200 * share, 100), new(100 + 200 * share, 200)]);
        bench.Stroke(.5, new(100, 100), new(300, 100), new(300, 300));
        Assert.Equal(["SwipeGesture  swipe happened Right went from (100.0, 150.0) to (300.0, 150.0)"], bench.Logged.Where(line => line.Contains("went from")));
    }

    [Fact]
    public void When_the_first_finger_lifts_the_second_takes_its_place_and_comes_down_anew()
    {
        var bench = new GestureBench("<TouchGesture/>");
        Vector2 first = Middle, second = Middle + new Vector2(50, 0);
        bench.Fingers(Touch.Phase.Began, first, second);
        var told = new List<string>();
        FingerControl._delegateIsDownInternal += (finger, isDown) => told.Add($"{finger.Index()} {(isDown ? "down" : "up")} at {finger.position.X}");
        bench.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Ended, first)));
        bench.Step();
        bench.Happen(new WindowEvent.Touched(new Touch(1, Touch.Phase.Ended, second)));
        bench.Step();
        Assert.Equal(["0 up at 500", "0 down at 550", "1 up at 550", "0 up at 550"], told);
    }

    [Theory]
    [InlineData("", 100, 50)]
    [InlineData("""dragPosition="Centred" """, 150, 50)]
    [InlineData("""restrictDirection="XDirecton" restrictScreenMax="0.6" """, 50, 0)]
    public void A_dragged_object_follows_the_finger(string settings, float x, float y)
    {
        var bench = new GestureBench($"<DragGesture {settings}/>");
        bench.Stroke(1, Middle + new Vector2(50, 0), Middle + new Vector2(150, 50));
        bench.Pass(1);
        Assert.InRange(Vector3.Distance(new(x, y, 0), bench.Box.Transform.Position), 0, 8);
        Assert.Equal("drag started, drag moving, drag ended", bench.Story);
    }

    [Fact]
    public void Two_fingers_scale_and_turn_and_never_shrink_to_nothing()
    {
        var bench = new GestureBench("""<PinchGesture keepAspectRatio="true"/><RotateGesture minSqrDistanceToCenter="1000000"/>""");
        bench.Move(1, share => [Middle + Arm(30 * share, 40 + 50 * share), Middle - Arm(30 * share, 40 + 50 * share)]);
        Assert.InRange(bench.Box.Transform.LocalScale.X, 1.85f, 2);
        Assert.Equal(30, FingerControl.SignedAngle(Vector2.UnitX, bench.Box.Transform.Right.AsVector2()) * 180 / MathF.PI, .1f);
        bench.Move(1, share => [Middle + Arm(30, 150 - 149 * share), Middle - Arm(30, 150 - 149 * share)]);
        Assert.InRange(bench.Box.Transform.LocalScale.X, .0001f, .1f);
    }

    [Fact]
    public void One_finger_turns_what_it_circles()
    {
        var bench = new GestureBench("""<RotateGesture fingerLocation="Always"/>""");
        bench.Move(1, share => [Middle + Arm(90 * share, 200 + 20 * share)]);
        Assert.InRange(bench.Box.Transform.Right.Y, .99f, 1);
    }

    [Fact]
    public void The_mouse_is_one_finger_that_counts_until_its_next_press_and_its_wheel_pinches()
    {
        var bench = new GestureBench("<MouseControl/><PinchGesture/><TouchGesture/>");
        bench.Happen(new WindowEvent.MouseMoved(Middle - new Vector2(50, 0)), new WindowEvent.KeyDown(Key.MouseRight));
        bench.Happen(new WindowEvent.MouseMoved(Middle));
        bench.Happen(new WindowEvent.KeyUp(Key.MouseRight));
        bench.Happen(new WindowEvent.WheelTurned(1));
        bench.Step();
        Assert.Equal("start touch, touch moving, end touch, pinch started, pinching Both, pinch ended", bench.Story);
        Assert.Equal(new Vector3(1, 1.2f, 1), bench.Box.Transform.LocalScale);
        Assert.Equal(1, FingerControl.Factory()!.activeFingers);
    }

    [Fact]
    public void After_ten_fingers_that_come_and_vanish_at_random_a_swipe_is_a_swipe()
    {
        var bench = new GestureBench(All);
        var chance = new Random(1);
        bool[] isDown = new bool[10];
        for (int frame = 0; frame < 3000 || isDown.Contains(true); frame++)
        {
            List<WindowEvent> touches = [];
            for (int finger = 0; finger < isDown.Length; finger++)
            {
                bool changes = chance.Next(8) == 0 && (frame < 3000 || isDown[finger]);
                Touch.Phase how = !changes ? Touch.Phase.Moved : isDown[finger] ? Touch.Phase.Ended : Touch.Phase.Began;
                if (changes || isDown[finger])
                    touches.Add(new WindowEvent.Touched(new Touch(finger, how, new(chance.Next(300, 700), chance.Next(300, 700)))));
                isDown[finger] ^= changes;
            }
            bench.Happen([.. touches]);
        }
        bench.Step(3);
        bench.Logged.Clear();
        bench.Stroke(.5, new(10, 10), new(200, 10));
        Assert.Contains("swipe happened", bench.Story);
    }

    [Fact]
    public void A_listener_that_is_destroyed_in_mid_gesture_takes_the_tracker_along_and_the_others_go_on()
    {
        var bench = new GestureBench("<TapGesture/>", others: $"""<object name="Doomed"><BoxCollider size="200 200 1"/>{All}</object>""");
        SceneObject doomed = Scenes.Find("Doomed")!;
        Assert.Same(doomed, FingerControl.Factory()!.Object);
        FingerControl._delegateFingerMoveInternal += (_, _) => doomed.Destroy();
        bench.Stroke(.5, Middle, Middle + new Vector2(200, 0));
        bench.Tap(Middle);
        Assert.Equal("tap happened", bench.Story);
        Assert.False(FingerControl.trackSwipe || FingerControl.track2FingerGestures);
    }

    static Vector2 Arm(float degrees, float length) => length * new Vector2(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));
}
