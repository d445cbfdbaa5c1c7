namespace Farlane.Tests;

public class SizingAndWidgetsTest
{
    const string Clamped = """
        <QVUIEffectManager/>
        <MenuContentWidthClamp transformsToClamp="A"/>
        <object name="A"><RectTransform anchor="0 0 1 1" size="0 0"/></object>
        """;

    [Theory]
    [InlineData(2400, 1000, 1536)]
    [InlineData(2401, 1000, 1537)]
    [InlineData(1400, 1000, 1400)]
    [InlineData(1000, 2400, 1000)]
    public void Content_is_narrowed_in_a_wide_window_but_never_widened(int width, int height, float content)
    {
        var bench = new PageBench(Clamped);
        (bench.Window.Width, bench.Window.Height) = (width, height);
        bench.Step(60);
        Assert.Equal(new Area((width - content) / 2, 0, content, height), bench.BoxOf("A"));
        Assert.Equal(width > height, QVUIEffectManager.Instance.LandscapeOrientation);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void Content_stays_narrowed_through_further_changes_also_while_the_game_stands(float timeScale)
    {
        var bench = new PageBench(Clamped);
        Time.Scale = timeScale;
        foreach ((int width, int height) in ((int, int)[])[(2400, 1000), (4800, 2000), (3000, 1000)])
        {
            (bench.Window.Width, bench.Window.Height) = (width, height);
            bench.Step(60);
            Assert.Equal(1536, bench.Get<RectTransform>("A").Area.Width);
        }
    }

    [Theory]
    [InlineData(3, 0, 100, 100)]
    [InlineData(3, 120, 155, 100)]
    [InlineData(1, 400, 7, 100)]
    [InlineData(0, 0, 7, 7)]
    public void Five_cells_fill_their_grid(int columns, float narrowest, float width, float height)
    {
        string grid = $"""<Layout how="Grid" spacing="10 10" cell="7 7"/><PackedGridResizer rows="2" columns="{columns}" minWidth="{narrowest}"/>""";
        var bench = new PageBench(PageBench.Box("A", "0 0", grid + string.Concat(Enumerable.Repeat("<object/>", 5)), "320 210"));
        Assert.Equal(new Vector2(width, height), bench.Get<Layout>("A").Cell);
    }

    [Fact]
    public void A_grid_with_fixed_columns_overrules_its_resizer_and_its_width()
    {
        string grid = """<Layout how="Grid" spacing="10 10" fixedColumns="2"/><PackedGridResizer rows="2" columns="3" minWidth="200"/>""";
        var bench = new PageBench(PageBench.Box("A", "0 0", grid + string.Concat(Enumerable.Repeat("<object><RectTransform/></object>", 4)), "320 210"));
        Assert.Equal(new Vector2(2 * 320 + 10, 210), bench.Get<Layout>("A").Measure());
    }

    [Fact]
    public void A_panel_opens_by_one_edge_and_closes_again()
    {
        string resizer = """<MenuPanelResizer><resizeTarget><panel target="." edgeToMove="Bottom" direction="Down"/></resizeTarget></MenuPanelResizer>""";
        var bench = new PageBench(PageBench.Box("A", "0 0", resizer));
        bench.Get<MenuPanelResizer>("A").Expand();
        bench.Get<MenuPanelResizer>("A").Expand();
        bench.Step(12);
        Assert.Equal(new Area(450, 210, 100, 340), bench.BoxOf("A"));
        bench.Get<MenuPanelResizer>("A").Contract();
        bench.Step(12);
        Assert.Equal(new Area(450, 450, 100, 100), bench.BoxOf("A"));
    }

    [Theory]
    [InlineData("LeftToRight", .25f, 0, 0, 250, 1000)]
    [InlineData("RightToLeft", .25f, 750, 0, 250, 1000)]
    [InlineData("TopToBottom", .25f, 0, 750, 1000, 250)]
    [InlineData("BottomToTop", 1.3f, 0, 0, 1000, 1000)]
    public void A_masked_bar_opens_from_its_side_and_its_picture_stays(string direction, float fill, float x, float y, float width, float height)
    {
        const string Whole = """<RectTransform anchor="0 0 1 1" size="0 0"/>""";
        var bench = new PageBench($"""<object name="A">{Whole}<ProgressBarRectMaskFill fillDirection="{direction}"/><object name="Picture">{Whole}</object></object>""");
        bench.Get<ProgressBarRectMaskFill>("A").fillAmount = fill;
        Assert.Equal(new Area(x, y, width, height), bench.BoxOf("A"));
        Assert.Equal(new Area(0, 0, 1000, 1000), bench.BoxOf("A/Picture"));
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(407, "407")]
    [InlineData(1005, "005")]
    public void Drawn_digits_show_a_number_or_its_end(int number, string shown)
    {
        string[] digits = [.. "0123456789".Select(digit => digit.ToString())];
        string row = $"""<ConvertDigitsToImages numberToParse="888" digitImagesRightToLeft="C, B, A" digits="{string.Join(", ", digits)}"/>""";
        var bench = new PageBench(row + string.Concat("ABC".Select(name => PageBench.Box($"{name}", "0 0"))), [.. digits.Select(digit => ($"sprites/{digit}.svg", """<svg width="9" height="9"/>"""))]);
        bench.Page.Need<ConvertDigitsToImages>().numberToParse = number;
        bench.Step();
        Assert.Equal(shown, string.Concat(bench.Page.Children.Where(slot => slot.Active).Select(slot => slot.Need<Image>().Sprite!.Name)));
    }

    [Fact]
    public void Mesh_effects_work_in_their_order_and_show_a_change_at_once()
    {
        var bench = new PageBench(PageBench.Box("A", "0 0", """<UIStyles.Gradient/><Flip/><BetterOutline distance="2 2"/>"""));
        Assert.Equal([new(500, 502), new(502, 500), new(500, 498), new(498, 500), new(500, 500)], bench.Quads.Select(quad => Vector2.Round(quad.Centre)));
        Assert.Equal(450, BlackEdge());

        bench.Get<Flip>("A").FlipVertical();
        bench.Step();
        Assert.Equal(550, BlackEdge());

        float BlackEdge() => bench.Window.Drawn!.Corners[^4..].ToArray().First(corner => corner.Colour == Colour.Black).Position.Y;
    }
}
