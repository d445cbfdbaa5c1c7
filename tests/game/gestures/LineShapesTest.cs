using static Farlane.Game.LineFactory;
using static Farlane.Game.LineGesture;

namespace Farlane.Tests;

/// <summary>A drawing is written as strokes of corners, each corner two digits: x and y from 0 to 8.</summary>
public class LineShapesTest
{
    const double SecondsALeg = .7;

    public static readonly TheoryData<LineType, string> Drawings = new()
    {
        { LineType.A, "00 48 80, 24 64" },
        { LineType.A, "00 48, 48 80, 24 64" },
        { LineType.E, "18 10, 18 78, 14 74, 10 70" },
        { LineType.E, "78 18 10 70, 14 74" },
        { LineType.F, "18 10, 18 78, 15 65" },
        { LineType.H, "18 10, 78 70, 14 74" },
        { LineType.I, "48 40" },
        { LineType.K, "18 10, 68 14 60" },
        { LineType.K, "18 10, 13 68, 24 60" },
        { LineType.L, "18 10 60" },
        { LineType.M, "00 08 42 88 80" },
        { LineType.N, "10 18 70 78" },
        { LineType.N, "10 18, 18 70, 70 78" },
        { LineType.T, "08 88, 48 40" },
        { LineType.V, "08 40 88" },
        { LineType.W, "08 20 46 60 88" },
        { LineType.X, "00 88, 08 80" },
        { LineType.Y, "08 44 88, 44 40" },
        { LineType.Z, "08 88 00 80" },
        { LineType.Number1, "48 40" },
        { LineType.Number4, "60 68 03 83" },
        { LineType.Number4, "18 14 84, 68 60" },
        { LineType.Number7, "08 88 30" },
        { LineType.Plus, "04 84, 48 40" },
        { LineType.Minus, "04 84" },
        { LineType.RightCheck, "03 30 88" },
        { LineType.LeftCheck, "83 50 08" },
        { LineType.Square, "08 00 80 88 08" },
        { LineType.Rectangle, "06 02 82 86 06" },
    };

    [Theory]
    [MemberData(nameof(Drawings))]
    public void Each_shape_is_recognised_small_and_large_slow_and_fast_clean_and_unsteady(LineType shape, string drawing)
    {
        foreach (int framesPerSecond in (int[])[30, 144])
            foreach (int size in (int[])[150, 300])
                foreach (float tremble in (float[])[0, 2])
                {
                    var bench = new GestureBench($"""<LineGesture lineFactoryLineType="{shape}"/>""", framesPerSecond);
                    bench.Box.Need<LineGesture>().AddLineFactoryType(shape, clearList: true);
                    Draw(bench, drawing, size, tremble);
                    Assert.True(bench.Logged.SequenceEqual([$"LineGesture  happened {shape}"]), $"{framesPerSecond} fps, {size} px, {tremble}: {string.Join('\n', bench.Logged)}");
                }
    }

    [Theory]
    [InlineData("Number1, I", "48 40", "Number1")]
    [InlineData("I, Number1", "40 48", "I")]
    [InlineData("Square, Rectangle", "04 00 80 88 08 04", "Square")]
    [InlineData("Square, Rectangle", "80 84 04 00 80", "Rectangle")]
    [InlineData("L, RightCheck", "03 30 88", "RightCheck")]
    [InlineData("H, Plus", "40 48, 04 84", "Plus")]
    public void The_first_candidate_that_fits_best_wins_however_it_was_begun(string candidates, string drawing, string shape)
    {
        var bench = new GestureBench($"""<LineGesture lineFactoryLineType="{candidates}"/>""");
        Draw(bench, drawing);
        Assert.Equal([$"LineGesture  happened {shape}"], bench.Logged);
    }

    [Theory]
    [InlineData("L", "04 00 80", "L (Precise) - Smallest segment check failed  failed on 1")]
    [InlineData("V", "08 88 00 80", "V (Precise) - Swipe count 3 does not match source 2")]
    [InlineData("Square", "08 00 80 88 48", "Square (Precise) - Close line end points to not match ")]
    [InlineData("Square", "04 00 80 84 04", "Square (Precise) - Segment length ratio 1 check on 1")]
    [InlineData("X", "00 88, 02 20", "X (Precise) - Line relationship points are too far apart Percent with Percent using 50 with (112.5, 112.5)")]
    [InlineData("Plus", "04 84, 00 88", "Plus (Precise) - Swipe 1 was not found")]
    [InlineData("H", "18 10, 78 70", "")]
    public void A_near_miss_says_why(string shape, string drawing, string reason)
    {
        var bench = new GestureBench($"""<LineGesture lineFactoryLineType="{shape}" lineIdentification="Precise"/>""");
        Draw(bench, drawing);
        Assert.Equal([$"LineGesture  finshed on failure {reason}"], bench.Logged);
    }

    [Fact]
    public void A_short_piece_in_a_wrong_direction_is_merged_on_a_copy()
    {
        _ = new GestureBench("<GestureEngine/>");
        SwipeSegmentList stroke = StrokeOf(new(100, 300), new(100, 100), new(80, 100), new(200, 100));
        LineSwipeBase shape = Factory().GetLineSwipe(LineType.L)!;
        Assert.False(shape.Compare(stroke, LineSwipeDirection.Forward, 50, .5f, LineIdentification.Precise));
        Assert.True(shape.Compare(stroke, LineSwipeDirection.Forward, 50, .5f, LineIdentification.Clean));
        Assert.Equal([new(80, 100), new(200, 100)], shape.compressedSwipeSegments!.Select(piece => piece.endPosition));
        Assert.Equal(3, stroke.Count);
    }

    [Fact]
    public void A_small_letter_is_read_as_it_was_drawn_beside_a_slice_gesture()
    {
        var bench = new GestureBench("""<SliceGesture/><LineGesture lineFactoryLineType="N"/>""");
        Draw(bench, "10 18 70 78", size: 80);
        Assert.Equal(["LineGesture  happened N"], bench.Logged);
    }

    [Fact]
    public void A_shape_of_several_strokes_follows_the_tolerance_of_each_comparison()
    {
        _ = new GestureBench("<GestureEngine/>");
        List<SwipeSegmentList> cross = [StrokeOf(new(100, 200), new(300, 200)), StrokeOf(new(230, 300), new(230, 100))];
        LineType Find(float tolerance) => Factory().FindLineType([LineType.Plus], cross, LineIdentification.Precise, LineSwipeDirection.Either, tolerance, .5f);
        Assert.Equal([LineType.Plus, LineType.None], [Find(50), Find(10)]);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1_500)]
    [InlineData(100_000)]
    public void A_scribble_of_any_length_gets_its_answer(int points)
    {
        var bench = new GestureBench($"""<LineGesture lineFactoryLineType="{string.Join(", ", Enum.GetValues<LineType>()[1..])}"/>""");
        bench.Move(points / 60d, share => [GestureBench.Middle + 200 * new Vector2(MathF.Sin(share * points * MathF.Tau / 50), MathF.Cos(share * points * MathF.Tau / 100))]);
        bench.Pass(1);
        bench.Logged.Clear();
        Draw(bench, "48 40");
        Assert.Equal(["LineGesture  happened I"], bench.Logged);
    }

    [Fact]
    public void Moving_the_end_of_a_kept_piece_moves_its_neighbour()
    {
        _ = new GestureBench("<GestureEngine/>");
        UserSegmentList line = [new(default, Vector3.Zero, Vector3.UnitX), new(default, Vector3.UnitX, Vector3.One)];
        line.UpdatePoint(1, Vector3.UnitY, isStart: true);
        line.UpdatePoint(1, Vector3.UnitZ, isStart: false);
        Assert.Equal([Vector3.Zero, Vector3.UnitY, Vector3.UnitY, Vector3.UnitZ], line.SelectMany(piece => (Vector3[])[piece.startPoint, piece.endPoint]));
    }

    /// <param name="tremble">Pixels by which the hand sways, about twice a leg.</param>
    static void Draw(GestureBench bench, string drawing, int size = 300, float tremble = 0)
    {
        foreach (string stroke in drawing.Split(", "))
        {
            Vector2[] corners = [.. stroke.Split(' ').Select(corner => new Vector2(100) + new Vector2(corner[0] - '0', corner[1] - '0') * size / 8)];
            int legs = corners.Length - 1;
            bench.Move(SecondsALeg * legs, share => [GestureBench.Along(corners, share) + tremble * new Vector2(MathF.Sin(share * legs * 11), MathF.Cos(share * legs * 8))]);
        }
        bench.Pass(1);
    }

    static SwipeSegmentList StrokeOf(params Vector2[] corners)
    {
        SwipeSegmentList stroke = [];
        foreach ((Vector2 from, Vector2 to) in corners.Zip(corners.Skip(1)))
            stroke.Add(new(null) { startPosition = from, endPosition = to, direction = FingerControl.GetSwipeDirection(from, to), distance = Vector2.Distance(from, to) });
        return stroke;
    }
}
