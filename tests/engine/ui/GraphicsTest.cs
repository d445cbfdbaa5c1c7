using Use = Farlane.Engine.DrawList.PageBatch.Use;

namespace Farlane.Tests;

/// <summary>The page is 1000 pixels square; boxes stand in its middle unless they say otherwise.</summary>
public class GraphicsTest
{
    static readonly (string, string)[] s_sprites =
    [
        ("sprites/card.svg", """<svg width="100" height="100" data-border="20 30 20 10" data-pad="5 10 5 0"/>"""),
        ("sprites/bar.svg", """<svg width="100" height="20" data-border="10 0 10 0"/>"""),
        ("sprites/icon.svg", """<svg width="100" height="50"/>"""),
    ];

    [Fact]
    public void A_border_keeps_its_size_and_the_pad_hangs_over()
    {
        Area[] quads = Picture("""sprite="card" """, "400 200").Quads;
        Assert.Equal(9, quads.Length);
        Assert.Equal(new Area(295, 390, 20, 30), quads[0]);
        Assert.Equal(new Area(685, 590, 20, 10), quads[8]);
    }

    [Theory]
    [InlineData(1, 400, 20)]
    [InlineData(.5f, 200, 20)]
    [InlineData(.05f, 20, 10)]
    public void A_bar_is_scaled_to_its_height_and_keeps_its_ends_while_it_empties(float fill, float length, float end)
    {
        Area[] quads = Picture($"""sprite="bar" fill="{fill}" """, "400 40").Quads;
        Assert.Equal(new Area(300, 480, end, 40), quads[0]);
        Assert.Equal(new Area(300 + length - end, 480, end, 40), quads[^1]);
    }

    [Theory]
    [InlineData("""fill="0.25" fillFrom="Right" """, 550, 400, 50, 200)]
    [InlineData("""fill="0.25" fillFrom="Top" """, 400, 550, 200, 50)]
    [InlineData("""fill="0.25" fillFrom="Round" """, 500, 500, 100, 100)]
    [InlineData("""keepsShape="true" """, 400, 450, 200, 100)]
    [InlineData("""covers="true" """, 400, 400, 200, 200)]
    public void A_picture_without_a_border_covers_what_it_is_told(string members, float x, float y, float width, float height)
    {
        Area shown = Quads.Around(Picture($"""sprite="icon" {members}""", "200 200").Window.Drawn!.Corners);
        Assert.True(Vector2.Distance(shown.Low, new(x, y)) + Vector2.Distance(shown.Size, new(width, height)) < .01f, shown.ToString());
    }

    [Fact]
    public void Corners_follow_moves_and_fades_and_come_multiplied_by_their_alpha()
    {
        PageBench bench = Picture("""colour="#FF0000" """, "100 100");
        bench.Get<RectTransform>("A").AnchoredPosition = new Vector2(100, 0);
        bench.Page.Need<CanvasGroup>().Opacity = .5f;
        bench.Step();
        Assert.Equal([new Area(550, 450, 100, 100)], bench.Quads);
        Assert.Equal(new Colour(.5f, 0, 0, .5f), bench.Window.Drawn!.Corners[0].Colour);

        bench.Page.Need<CanvasGroup>().Opacity = 0;
        bench.Step();
        Assert.Empty(bench.Quads);
    }

    [Fact]
    public void A_page_that_is_left_fades_away_below_the_next_one()
    {
        PageBench bench = Picture("""colour="#FF0000" """, "100 100");

        // A long frame before the click is no part of the fading.
        bench.Clock.Step = .2;
        bench.Step();
        bench.Clock.Step = 1 / 60d;
        Canvas.FadeAway([bench.Page.Need<Canvas>()], .1f);
        bench.Page.Active = false;
        var next = new SceneObject("Next");
        next.Add<Canvas>();
        next.Add<Image>();
        Area whole = new(0, 0, 1000, 1000);
        bench.Step();
        Assert.Equal(1, bench.Window.Drawn!.Corners[0].Colour.R);
        bench.Step(3);
        Assert.Equal([new Area(450, 450, 100, 100), whole], bench.Quads);
        Assert.InRange(bench.Window.Drawn!.Corners[0].Colour.R, .1f, .9f);

        bench.Step(6);
        Assert.Equal([whole], bench.Quads);
    }

    [Fact]
    public void Masks_cut_what_they_hold_and_nothing_after_it()
    {
        string shape = PageBench.Box("Shape", "0 0", """<Mask byShape="true"/>""" + PageBench.Box("Inside", "0 0") + PageBench.Box("Unseen", "300 0"));
        var bench = new PageBench(PageBench.Box("Window", "0 0", "<Mask/>" + shape, "200 200") + PageBench.Box("After", "300 0"));
        Area all = new(0, 0, 1000, 1000), window = new(400, 400, 200, 200);
        Assert.Equal(
            [(Use.Show, 0, all), (Use.BeginMask, 0, window), (Use.Show, 1, window), (Use.EndMask, 1, window), (Use.Show, 0, all)],
            bench.Window.Drawn!.Pages.ToArray().Select(batch => (batch.How, batch.Mask, batch.Clip)));
    }

    [Fact]
    public void A_shifted_branch_is_drawn_aside_with_its_masks_while_pointers_find_it_in_its_place()
    {
        string window = PageBench.Box("Window", "0 0", "<Mask/>" + PageBench.Box("Inside", "0 0"), "200 200");
        var bench = new PageBench(window + PageBench.Box("Still", "300 0", """<CanvasGroup standsStill="true"/>"""));
        bench.Page.Need<CanvasGroup>().Shift = new Vector2(30, 0);
        bench.Step();
        Assert.Equal([new Area(430, 400, 200, 200), new Area(480, 450, 100, 100), new Area(750, 450, 100, 100)], bench.Quads);
        Assert.Equal(new Area(430, 400, 200, 200), bench.Window.Drawn!.Pages[1].Clip);
        Assert.Equal((null, "Window"), (Raycaster.Cast(new(610, 500)), Raycaster.Cast(new(410, 500))?.Name));
    }

    [Fact]
    public void What_lies_lower_is_drawn_further_aside_and_a_panel_takes_along_what_it_holds()
    {
        string list = $"""<object name="List"><RectTransform size="200 600"/><Mask/>{PageBench.Box("Row", "0 200")}{PageBench.Box("Last row", "0 -200")}</object>""";
        var bench = new PageBench(list + PageBench.Box("Panel", "0 -300", PageBench.Box("Inside", "0 100"), "100 300"));
        bench.Page.Need<CanvasGroup>().FootShift = new Vector2(100, 0);
        bench.Step();
        Assert.Equal([480, 520, 530, 530], bench.Quads.Select(static quad => quad.X));
        Assert.Equal(new Area(400, 200, 300, 600), bench.Window.Drawn!.Pages[0].Clip);
    }

    [Fact]
    public void A_broken_sprite_says_which_file_it_is()
    {
        ContentError error = Assert.Throws<ContentError>(() => new PageBench("""<Image sprite="bad"/>""", ("sprites/bad.svg", """<svg width="9" height="9" data-pad="1 2"/>""")));
        Assert.Contains("sprites/bad.svg", error.Message);
    }

    static PageBench Picture(string members, string size) => new($"""<object name="A"><RectTransform size="{size}"/><Image {members}/></object>""", s_sprites);
}
