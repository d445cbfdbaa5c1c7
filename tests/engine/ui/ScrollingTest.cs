using static Farlane.Tests.PageBench;

namespace Farlane.Tests;

public class ScrollingTest
{
    readonly PageBench m_bench = new(Box("View", "0 0", """
        <Mask/><ScrollView content="Rows"/><EndlessList view="." row="Rows/Row"/>
        <object name="Rows"><RectTransform anchor="0 1 1 1" pivot="0.5 1" size="0 0"/>
          <object name="Row" active="false"><RectTransform size="400 100"/><Image/><Button/><Text/></object>
        </object>
        """, "400 400"));

    readonly Dictionary<SceneObject, int> m_indexOf = [];

    public ScrollingTest()
    {
        List.WhenFilled = (index, row) =>
        {
            m_indexOf[row] = index;
            row.Need<Text>().Write(index, "'Rank '0");
        };
        List.Show(1000);
        m_bench.Step();
    }

    EndlessList List => m_bench.Get<EndlessList>("View");
    ScrollView View => m_bench.Get<ScrollView>("View");
    int TopRow => m_indexOf[Raycaster.Cast(new(500, 690))!];

    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_glides_on_and_presses_nothing()
    {
        foreach (SceneObject row in m_indexOf.Keys)
            row.Need<Button>().OnPress.Add(() => Assert.Fail("pressed"));
        m_bench.Drag(new(500, 350), new(0, 200));
        Assert.Equal(2, TopRow);
        m_bench.Step(120);
        Assert.InRange(TopRow, 4, 9);
        Assert.Equal(Vector2.Zero, View.Velocity);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void A_flick_glides_as_far_when_more_frames_are_drawn_than_the_finger_moves(int framesAMove)
    {
        m_bench.Clock.Step /= framesAMove;
        m_bench.Finger(Touch.Phase.Began, new(500, 350));
        for (int y = 400; y <= 550; y += 50)
        {
            m_bench.Finger(Touch.Phase.Moved, new(500, y));
            m_bench.Step(framesAMove - 1);
        }
        m_bench.Step(framesAMove);
        m_bench.Finger(Touch.Phase.Ended, new(500, 550));
        m_bench.Step(120 * framesAMove);
        Assert.InRange(TopRow, 4, 6);
    }

    [Theory]
    [InlineData(40)]
    [InlineData(-200)]
    public void A_finger_that_stops_a_list_presses_nothing_but_the_next_tap_counts(float way)
    {
        int presses = 0;
        foreach (SceneObject row in m_indexOf.Keys)
            row.Need<Button>().OnPress.Add(() => presses++);
        m_bench.Drag(new(500, 450), new(0, way));
        m_bench.Step(5);
        m_bench.Drag(new(500, 500), Vector2.Zero);
        Assert.Equal(Vector2.Zero, View.Velocity);
        Assert.Equal(0, presses);

        m_bench.Drag(new(500, 450), Vector2.Zero);
        Assert.Equal(1, presses);
    }

    [Theory]
    [InlineData(0, -300, false, 0)]
    [InlineData(999, 300, true, 996)]
    public void A_pull_beyond_an_end_is_told_and_springs_back(int row, float way, bool isEnd, int topRow)
    {
        List<bool> pulls = [];
        List.WhenPulled = pulls.Add;
        List.ScrollTo(row);
        m_bench.Drag(new(500, 500), new(0, way));
        m_bench.Step(60);
        Assert.Equal([isEnd], pulls);
        Assert.Equal(topRow, TopRow);
        Assert.Equal(isEnd ? 0 : 1, View.Place.Y, 5);
    }

    [Fact]
    public void The_keys_walk_the_list_and_bring_their_row_into_view()
    {
        m_bench.Strike([.. Enumerable.Repeat(Key.Down, 21)]);
        Assert.Equal(20, m_indexOf[Focus.Selected!]);
        Assert.Same(Focus.Selected, Raycaster.Cast(new(500, 370)));
    }

    [Theory]
    [InlineData(true, .5f)]
    [InlineData(false, 0)]
    public void Two_fingers_that_go_sideways_on_a_touchpad_move_a_row_but_no_list(bool isRow, float place)
    {
        string view = $"""<ScrollView content="Content" isHorizontal="{isRow}" isVertical="{!isRow}"/>""";
        var bench = new PageBench(Box("View", "0 0", view + Box("Content", "320 -320", size: "1040 1040"), "400 400"));
        bench.Window.Happen(new WindowEvent.MouseMoved(new(500, 500)));
        bench.Window.Happen(new WindowEvent.WheelTurned(0, 2));
        bench.Step(180);
        Assert.Equal(place, bench.Get<ScrollView>("View").Place.X, 1);
    }

    [Fact]
    public void A_thousand_rows_pass_under_the_mouse_on_a_handful_of_objects_without_allocating()
    {
        m_bench.Window.Happen(new WindowEvent.MouseMoved(new(500, 500)));
        ScrollView view = View;
        Roll(100);
        Assert.Equal(0, Heap.BytesOf(() => Roll(800)));
        Assert.InRange(TopRow, 850, 950);
        Assert.InRange(m_indexOf.Count, 6, 8);

        void Roll(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                view.Velocity = new(0, 6000);
                Loop.Step();
            }
        }
    }
}
