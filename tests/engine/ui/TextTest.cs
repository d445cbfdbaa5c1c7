namespace Farlane.Tests;

/// <summary>Every character here is a block 0.6 of the text's size wide.</summary>
public class TextTest
{
    [Theory]
    [InlineData("one two three", 8, "6 5")]
    [InlineData("aa bb cc dd ee ff", 14, "6 6")]
    [InlineData("a\n\nb", 9, "1 1")]
    [InlineData("well-known", 6, "5 5")]
    [InlineData("by --option", 8, "2 8")]
    [InlineData("ก่อน\u200Bหลัง", 5, "4 4")]
    [InlineData("你的圆环。安全", 4, "3 4")]
    [InlineData("走るスコア", 4, "2 3")]
    [InlineData("問い合わせるときに必要です。", 11, "9 5")]
    [InlineData("1位おめでとうございます！どうぞ。", 13, "13 4")]
    [InlineData("おめでとうございます", 6, "5 5")]
    [InlineData("ah oui !", 6, "2 4")]
    [InlineData("x 1,284,300", 9, "1 9")]
    [InlineData("x 1 284 300", 9, "1 7")]
    public void Lines_break_where_their_language_allows(string content, int charactersInALine, string lengths)
    {
        PageBench bench = Label(content, $"{charactersInALine * 24} 600");
        Assert.Equal(lengths, string.Join(' ', bench.Quads.GroupBy(quad => quad.Y).Select(line => line.Count())));
    }

    [Theory]
    [InlineData(240, 40, 40, 1)]
    [InlineData(239.97f, 40, 40, 1)]
    [InlineData(200, 32, 33.4f, 1)]
    [InlineData(140, 28, 28, 1)]
    [InlineData(100, 28, 28, 2)]
    [InlineData(45, 20, 20, 2)]
    public void A_text_first_becomes_smaller_then_narrower_then_breaks_and_never_stands_out(float width, float leastSize, float mostSize, int lines)
    {
        Area[] quads = Label("hello four", $"{width} 50").Quads;
        Assert.InRange(quads[0].Height / .705f, leastSize - .01f, mostSize + .01f);
        Assert.Equal(lines, quads.DistinctBy(quad => quad.Y).Count());
        Assert.True(quads.Max(quad => quad.High.X) - quads.Min(quad => quad.X) <= width + .05f);
    }

    [Theory]
    [InlineData("a<color=#FF0000>b[00FF00]c[-]d</color>e", "wrgrw")]
    [InlineData("[-]a[FF0000]b", "wr")]
    [InlineData("[x]<b", "wwwww")]
    public void Marks_colour_what_they_enclose_and_other_brackets_are_shown(string content, string colours)
    {
        IEnumerable<Colour> shown = Label(content, "900 50").Window.Drawn!.Corners.ToArray().Chunk(4).Select(quad => quad[0].Colour);
        Assert.Equal(colours, string.Concat(shown.Select(colour => colour.B > 0 ? 'w' : colour.R > 0 ? 'r' : 'g')));
    }

    [Fact]
    public void A_new_language_reaches_the_picture_also_when_a_layout_measures_first()
    {
        var bench = new PageBench("""<Layout/><object name="A"><Text id="YES"/><LayoutElement preferred="500 -1"/></object>""");
        foreach (string yes in (string[])["yes", "ja"])
        {
            Text.Translation = _ => yes;
            bench.Step();
            Assert.Equal(yes.Length, bench.Quads.Length);
        }
    }

    [Fact]
    public void In_a_row_that_is_too_long_the_caption_gives_way_and_the_icon_does_not()
    {
        string caption = """<object name="Caption"><Text content="0123456789"/><LayoutElement/></object>""";
        var bench = new PageBench(PageBench.Box("Row", "0 0", "<Layout/>" + PageBench.Box("Icon", "0 0") + caption, "300 100"));
        Assert.Equal((100, 200), (bench.BoxOf("Row/Icon").Width, MathF.Round(bench.BoxOf("Row/Caption").Width)));
    }

    [Fact]
    public void A_counter_allocates_nothing_whatever_it_comes_to_show()
    {
        PageBench bench = Label("", "900 50");
        Text counter = bench.Get<Text>("A");
        counter.Rim = Colour.Black;
        counter.Write(1_111_111_111, "N0");
        bench.Step(2);

        Assert.Equal(0, Heap.BytesOf(() =>
        {
            for (long score = 0; score < 1_000_000; score += 12_345)
            {
                counter.Write(score, "N0");
                Loop.Step();
            }
        }));
        Assert.Equal("999,945", counter.Content);
    }

    static PageBench Label(string content, string size)
    {
        var bench = new PageBench($"""<object name="A"><RectTransform size="{size}"/><Text/></object>""");
        bench.Get<Text>("A").Content = content;
        bench.Step();
        return bench;
    }
}
