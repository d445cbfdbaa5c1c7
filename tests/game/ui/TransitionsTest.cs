namespace Farlane.Tests;

/// <summary>Pops take 15 frames here; slides overshoot at four fifths of their way.</summary>
public class TransitionsTest
{
    const string Services = """
        <IndependantTimeDelta/>
        <QVUIEffectManager onEnableBounceCurve="(0,0) (0.15,1.1) (0.24,1)" uiSlideAnimationCurve="(0,0) (0.8,1.04) (1,1)"/>
        """;

    [Fact]
    public void A_pop_plays_once_drops_what_is_asked_meanwhile_and_goes_on_while_the_game_stands()
    {
        var bench = new PageBench(Services + """<object name="A" active="false"><QVPop popOnEnable="true" disableAfterUnpop="true" useUnscaledTime="true"/></object>""");
        QVPop pop = bench.Get<QVPop>("A");
        List<string> ends = [];
        pop.OnPopFinished.Add(() => ends.Add("pop"));
        pop.OnUnpopFinished.Add(() => ends.Add("unpop"));
        Time.Scale = 0;

        pop.Pop();
        Assert.InRange(pop.Transform.LocalScale.X, 0, .3f);
        pop.UnPop();
        bench.Step(40);
        Assert.Equal(["pop"], ends);
        Assert.Equal(Vector3.One, pop.Transform.LocalScale);

        pop.UnPop();
        bench.Step(20);
        Assert.Equal(["pop", "unpop"], ends);
        Assert.Equal((Vector3.Zero, false), (pop.Transform.LocalScale, pop.Object.Active));
    }

    [Fact]
    public void A_toast_brings_the_next_object_along_and_goes_by_itself()
    {
        var bench = new PageBench(Services + """
            <object name="A"><QVOnEnablePop timeBeforeAutoDisable="2" nextObjectToEnable="../Next" timeBeforeEnabling="1"/></object>
            <object name="Next" active="false"/>
            """);
        (bool, bool) After(int frames)
        {
            bench.Step(frames);
            return (bench.Page.Find("A")!.Active, bench.Page.Find("Next")!.Active);
        }
        Assert.Equal([(true, false), (true, true), (false, true)], [After(55), After(65), After(25)]);
    }

    [Fact]
    public void A_pop_that_triggers_only_once_does_so_again_after_it_was_unpopped()
    {
        var bench = new PageBench(Services + """<object name="A"><QVOnEnablePop triggerOnlyOnce="true"/></object>""");
        QVPop pop = bench.Get<QVPop>("A");
        bench.Step(20);
        pop.Object.Active = false;
        pop.Pop();
        Assert.False(pop.IsAnimating);

        pop.UnPop();
        bench.Step(20);
        pop.Pop();
        Assert.True(pop.IsAnimating);
    }

    [Fact]
    public void A_chain_pops_its_links_in_turn_and_hides_them_at_once()
    {
        var bench = new PageBench(Services + """
            <QVPopChain popTarget="A, B" chainDuration="1" startChainOnEnable="true"/>
            <object name="A" active="false"><QVPop/></object>
            <object name="B" active="false"><QVPop/></object>
            """);
        int ShownAfter(int frames)
        {
            bench.Step(frames);
            return bench.Page.Children.Count(link => link.Active);
        }
        Assert.Equal([1, 2], [ShownAfter(25), ShownAfter(10)]);
        bench.Page.Need<QVPopChain>().PopHideChain();
        Assert.Equal(0, ShownAfter(0));
    }

    [Theory]
    [InlineData("LeftToRight", -1000, 0)]
    [InlineData("RightToLeft", 1000, 0)]
    [InlineData("TopToBottom", 0, 1000)]
    [InlineData("BottomToTop", 0, -1000)]
    public void A_panel_stretches_as_it_slides_in_and_leaves_the_way_it_came(string direction, float x, float y)
    {
        var bench = new PageBench(Services + $"""
            <object name="A"><RectTransform anchor="0 0 1 1" size="0 0"/><QVSlideAnimator slideInOnAwake="false" slideOnDirection="{direction}" timeForAnimation="0.5"/></object>
            """);
        QVSlideAnimator slide = bench.Get<QVSlideAnimator>("A");
        slide.SetAnchorTargetsFromConstants();
        slide.SlideOn();
        slide.SlideOff();
        bench.Step(23);
        Assert.Equal(2040, bench.BoxOf("A").Width + bench.BoxOf("A").Height, .5f);
        bench.Step(10);
        Assert.Equal(new Area(0, 0, 1000, 1000), bench.BoxOf("A"));

        slide.SlideOff();
        bench.Step(33);
        Assert.Equal(new Area(x, y, 1000, 1000), bench.BoxOf("A"));
    }

    [Fact]
    public void A_panel_from_off_the_screen_starts_beyond_the_notch()
    {
        var bench = new PageBench(Services + """
            <object name="Safe"><RectTransform anchor="0 0 1 1" size="0 0"/><SetCanvasBounds/>
              <object name="A" active="false"><RectTransform anchor="0 0 1 1" size="0 0"/><QVSlideAnimator slideInOnAwake="false" slidingFromOffscreen="true"/></object>
            </object>
            """);
        bench.Window.Notched = new Area(80, 0, 800, 1000);
        bench.Step(2);
        bench.Page.Find("Safe/A")!.Active = true;
        Assert.Equal(800, bench.BoxOf("Safe").Width, .01f);
        Assert.Equal(0, bench.BoxOf("Safe/A").High.X, .01f);
    }

    [Fact]
    public void An_idle_effect_joins_and_ends_only_where_the_wave_rests()
    {
        var bench = new PageBench(PageBench.Box("A", "0 0", """<QVSimpleUIEffects bounce="true" bounceHeight="10" maxScale="2 2" cycleDuration="0.96"/>"""));
        QVSimpleUIEffects effects = bench.Get<QVSimpleUIEffects>("A");
        RectTransform rect = bench.Get<RectTransform>("A");
        effects.SimpleEffects_StartScaleEffect();
        bench.Step(28);
        Assert.Equal((10, 1), (MathF.Round(rect.AnchoredPosition.Y), rect.LocalScale.X));
        bench.Step(58);
        Assert.Equal(2, rect.LocalScale.X, .02f);

        effects.SimpleEffects_StopGracefully();
        bench.Step(40);
        Assert.Equal((false, Vector3.One, Vector2.Zero), (effects.IsPlaying, rect.LocalScale, rect.AnchoredPosition));
    }

    [Theory]
    [InlineData("""animateScale="true" animateColour="true" oscillate="true" bounce="true" """, false, 0)]
    [InlineData("""oscillate="true" maxDisplacement="0 20" bounce="true" bounceHeight="10" """, true, -20)]
    [InlineData("""oscillate="true" maxDisplacement="30 0" bounce="true" bounceHeight="10" """, true, 10)]
    public void Idle_settings_that_do_nothing_or_clash_are_switched_off(string settings, bool plays, float heightAtHalf)
    {
        var bench = new PageBench(PageBench.Box("A", "0 0", $"<QVSimpleUIEffects {settings}/>"));
        bench.Step(30);
        Assert.Equal(plays, bench.Get<QVSimpleUIEffects>("A").IsPlaying);
        Assert.Equal(heightAtHalf, bench.Get<RectTransform>("A").AnchoredPosition.Y, .3f);
    }
}
