using static Farlane.Tests.PageBench;

namespace Farlane.Tests;

public class LayoutTest
{
    [Theory]
    [InlineData(500, 2000, 450, 1950, 50)]
    [InlineData(3000, 1500, 2850, 1350, 150)]
    public void A_box_keeps_to_its_corner_and_scales_with_the_window(int width, int height, float x, float y, float size)
    {
        var bench = new PageBench("""<object name="Box"><RectTransform anchor="1 1" pivot="1 1"/></object>""");
        (bench.Window.Width, bench.Window.Height) = (width, height);
        bench.Step();
        Assert.Equal(new Area(x, y, size, size), bench.BoxOf("Box"));
    }

    [Theory]
    [InlineData("""how="Row" """, 540, 450)]
    [InlineData("""how="Row" alignment="High" """, 580, 450)]
    [InlineData("""how="Column" alignment="Middle" """, 450, 380)]
    [InlineData("""how="Column" padding="5 0 0 20" """, 325, 360)]
    [InlineData("""how="Grid" cell="150 50" """, 320, 590)]
    [InlineData("""how="Flow" padding="0 0 100 0" """, 320, 490)]
    public void The_third_active_child_stands_where_its_layout_says(string layout, float x, float y)
    {
        string children = Box("A", "0 0") + """<object name="Off" active="false"><Image/></object>""" + Box("B", "0 0") + Box("C", "0 0");
        var bench = new PageBench(Box("List", "0 0", $"""<Layout spacing="10 10" {layout}/>{children}""", "360 400"));
        Assert.Equal(new Vector2(x, y), bench.BoxOf("List/C").Low);
    }

    [Fact]
    public void Stretching_children_share_what_is_left_and_stay_that_way()
    {
        string children = Box("A", "0 0") + Box("B", "0 0", """<LayoutElement stretch="1 0"/>""") + Box("C", "0 0", """<LayoutElement stretch="3 1"/>""");
        var bench = new PageBench(Box("Row", "0 0", $"<Layout/>{children}", "500 200"));
        bench.Step(3);
        Assert.Equal(new Area(450, 400, 300, 200), bench.BoxOf("Row/C"));
    }

    [Fact]
    public void Layouts_that_fit_their_content_follow_it_through_each_other_in_one_frame()
    {
        const string Column = """<Layout how="Column" fitsContent="true"/>""";
        var bench = new PageBench(Box("Outer", "0 0", Column + Box("Inner", "0 0", Column + Box("A", "0 0") + Box("B", "0 0")) + Box("C", "0 0")));
        Assert.Equal(300, bench.BoxOf("Outer").Height);
        bench.Page.Find("Outer/Inner/B")!.Active = false;
        bench.Step();
        Assert.Equal(200, bench.BoxOf("Outer").Height);
    }
}
