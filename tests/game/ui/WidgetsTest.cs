using static Farlane.Tests.GuiBench;

namespace Farlane.Tests;

public class WidgetsTest
{
    const string Button = """<object name="Go"><Text colour="#FF0000"/><QVButton/><ButtonStatusEffects targetText="."/></object>""";

    static readonly string ButtonThatCosts = Button.Replace("<QVButton/>", "<QVButton/><TimeToRead/>");

    const string RowOfPages = """
        <object name="View"><RectTransform size="400 400"/><Image/><ScrollView content="Row" isHorizontal="true" isVertical="false"/>
          <MenuHorizontalScroller pageButtons="A, B, C"/>
          <object name="Row"><RectTransform anchor="0 0.5" pivot="0 0.5" size="1200 400"/></object>
          <object name="A"><Button/></object><object name="B"><Button/></object><object name="C"><Button/></object>
        </object>
        """;

    static QVButton TheButton => Scenes.Find<QVButton>(evenInactive: true)!;

    [Fact]
    public void A_button_gives_way_bounces_back_and_refuses_a_second_press_within_its_cool_down()
    {
        GuiBench gui = MainPage(Button);
        int presses = 0;
        TheButton.OnClick.Add(() => presses++);
        gui.Finger(Touch.Phase.Began);
        gui.Step(10);
        Assert.Equal(.92f, TheButton.Transform.LocalScale.X, 3);
        gui.Finger(Touch.Phase.Ended);
        gui.Tap();
        Assert.Equal(1, presses);
        gui.Step(20);
        gui.Tap();
        gui.Step(20);
        Assert.Equal((2, 1), (presses, TheButton.Transform.LocalScale.X));
    }

    [Theory]
    [InlineData("appears", 0)]
    [InlineData("slides under the pointer", 0)]
    [InlineData("lay below a dialog", 0)]
    [InlineData("is scrolled", 1)]
    public void What_costs_takes_no_press_that_was_made_for_what_stood_there_before(string how, int atOnce)
    {
        GuiBench gui = MainPage($"""
            <object name="View"><RectTransform size="800 800"/><ScrollView content="List"/>
              <object name="List"><RectTransform size="800 1600"/></object>
            </object>
            {ButtonThatCosts}
            """, beside: Dialog("question"));
        int presses = 0;
        TheButton.OnClick.Add(() => presses++);
        // A pool wakes the store's cards before they come into their list.
        (TheButton.Object.Active, TheButton.Object.Active) = (false, true);
        TheButton.Object.MoveTo(Scenes.Find<ScrollView>()!.Content!.Object, keepPose: false);
        if (how == "lay below a dialog")
            DialogStack.ShowDialog("question");
        gui.Step(60);
        if (how == "appears")
            (TheButton.Object.Active, TheButton.Object.Active) = (false, true);
        else if (how == "slides under the pointer")
            TheButton.Rect.AnchoredPosition += new Vector2(0, 120);
        else if (how == "is scrolled")
            Scenes.Find<ScrollView>()!.Place = Vector2.Zero;
        else
            DialogStack.HideDialog();
        gui.Step();

        for (int i = 0; i < 10; i++, gui.Step(6))
            TheButton.Submit();
        Assert.Equal(atOnce * 10, presses);
        gui.Step(30);
        TheButton.Submit();
        Assert.Equal(atOnce * 10 + 1, presses);
    }

    [Fact]
    public void A_click_where_a_button_will_appear_does_not_swallow_the_first_one_on_it()
    {
        GuiBench gui = MainPage("""<object name="Page"><RectTransform size="800 800"/><Image/><TimeToRead/></object>""" + Button);
        int presses = 0;
        TheButton.OnClick.Add(() => presses++);
        TheButton.Object.Active = false;
        gui.Tap();
        gui.Step(10);
        TheButton.Object.Active = true;
        gui.Tap();
        Assert.Equal(1, presses);
    }

    [Fact]
    public void What_costs_answers_in_the_end_to_whoever_goes_on_striking()
    {
        GuiBench gui = MainPage(ButtonThatCosts);
        int presses = 0;
        TheButton.OnClick.Add(() => presses++);
        for (int i = 0; i < 12 && presses == 0; i++, gui.Step(6))
            TheButton.Submit();
        Assert.Equal(1, presses);
    }

    [Fact]
    public void A_button_that_led_away_has_its_size_and_colours_when_its_page_is_back()
    {
        GuiBench gui = MainPage(Button);
        TheButton.OnClick.Add(() => MenuStack.MoveToPage(MenuEnums.menu_options, false));
        gui.Tap();
        gui.Step();
        Assert.Equal("options", Open);
        gui.Go(MenuEnums.none);
        Assert.Equal((Vector3.One, new Colour(1, 0, 0)), (TheButton.Transform.LocalScale, TheButton.Need<Text>().Colour));
    }

    [Fact]
    public void A_disabled_caption_loses_its_shadow_and_wears_the_disabled_outline()
    {
        MainPage(Button.Replace("<QVButton/>", """<DropShadow/><BetterOutline colour="#FF0000"/><QVButton/>"""));
        (bool, Colour) Effects() => (TheButton.Need<DropShadow>().Enabled, TheButton.Need<BetterOutline>().Colour);
        TheButton.Interactable = false;
        Assert.Equal((false, QVUIEffectManager.Instance.GetDisabledTextOutlineColour()), Effects());
        TheButton.Interactable = true;
        Assert.Equal((true, new Colour(1, 0, 0)), Effects());
    }

    [Theory]
    [InlineData("menu_options", "options")]
    [InlineData("menu_debug", "main")]
    public void A_door_to_a_page_that_does_not_exist_looks_inactive_and_leads_nowhere(string page, string open)
    {
        GuiBench gui = MainPage(Button.Replace("<QVButton/>", $"""<QVButton onClick="ShowMenu.Show"/><ShowMenu enumID="{page}"/>"""));
        Assert.Equal(open == "main", TheButton.Need<Text>().Colour == ButtonStatusEffects.DefaultDisabledText);
        gui.Tap();
        gui.Step();
        Assert.Equal(open, Open);
    }

    [Theory]
    [InlineData("12", typeof(int), 12)]
    [InlineData(2.5f, typeof(int), 2)]
    [InlineData("0.5", typeof(float), .5f)]
    [InlineData(true, typeof(string), "True")]
    [InlineData("many", typeof(int), null)]
    [InlineData(3, typeof(float), null)]
    [InlineData(null, typeof(bool), null)]
    public void Bound_values_are_converted_or_refused(object? value, Type to, object? expected)
        => Assert.Equal(expected, MirnPropertyReference.Convert(ref value, to) ? value : null);

    [Fact]
    public void Bindings_and_executors_follow_their_sources_and_cost_no_memory_while_nothing_changes()
    {
        GuiBench gui = MainPage("""
            <object name="Box"><Slider value="3"/><Toggle/><Text/><Layout/>
              <MirnPropertyBinding><source of=".:Slider" name="Value"/><target of=".:Text" name="Content"/></MirnPropertyBinding>
              <MirnPropertyBinding><source of=".:Toggle" name="IsOn"/><target of="Badge" name="active"/></MirnPropertyBinding>
              <ExecuteOnBoolValue onTrue="Text.Size(1)" onFalse="Text.Size(2)"><source of=".:Toggle" name="IsOn"/></ExecuteOnBoolValue>
              <ExecuteOnStateValue><source of=".:Layout" name="How"/><onState><row>Text.SmallestSize(5)</row><column>Text.SmallestSize(6)</column></onState></ExecuteOnStateValue>
              <object name="Badge"/>
            </object>
            """);
        Text text = Scenes.Find<Text>()!;
        SceneObject badge = text.Object.Find("Badge")!;
        Assert.Equal(("3", false, 2, 5), (text.Content, badge.Active, text.Size, text.SmallestSize));
        text.Need<Slider>().Value = 4;
        text.Need<Toggle>().IsOn = true;
        text.Need<Layout>().How = Layout.Order.Column;
        gui.Step(6);
        Assert.Equal(("4", true, 1, 6), (text.Content, badge.Active, text.Size, text.SmallestSize));
        Assert.Equal(0, Heap.BytesOf(() =>
        {
            for (int i = 0; i < 30; i++)
                Loop.Step();
        }));
    }

    [Theory]
    [InlineData(-60, 1)]
    [InlineData(-200, 2)]
    [InlineData(300, 1)]
    [InlineData(-800, 3)]
    public void A_row_of_pages_turns_at_a_long_drag_and_settles_back_after_any_other(float way, int page)
    {
        GuiBench gui = MainPage(RowOfPages);
        gui.Finger(Touch.Phase.Began);
        gui.Finger(Touch.Phase.Moved, 540 + way);
        gui.Finger(Touch.Phase.Ended, 540 + way);
        gui.Step(30);
        Assert.Equal(page, Scenes.Find<MenuHorizontalScroller>()!.PageNumber);
        Assert.Equal(page - 1, Array.FindIndex(Scenes.FindAll<Button>(), dot => !dot.IsInteractable));
    }

    [Fact]
    public void A_row_of_pages_turns_by_one_for_each_push_on_a_touchpad_and_each_notch_of_a_wheel()
    {
        GuiBench gui = MainPage(RowOfPages);
        gui.Window.Happen(new WindowEvent.MouseMoved(new(540, 960)));
        foreach (int page in new[] { 2, 3 })
        {
            // The fingers almost rest in the middle, and go on.
            for (int i = 0; i < 40; i++)
            {
                gui.Window.Happen(new WindowEvent.WheelTurned(-.1f * (1 + Math.Abs(i - 20))));
                gui.Step();
            }
            gui.Step(30);
            Assert.Equal((page, (page - 1) / 2f), (Scenes.Find<MenuHorizontalScroller>()!.PageNumber, Scenes.Find<ScrollView>()!.Place.X));
        }
        for (int i = 0; i < 2; i++)
        {
            gui.Window.Happen(new WindowEvent.WheelTurned(1));
            gui.Step();
        }
        gui.Step(30);
        Assert.Equal(1, Scenes.Find<MenuHorizontalScroller>()!.PageNumber);
    }

    [Fact]
    public void A_fade_follows_its_delayed_event_and_both_begin_anew_with_the_page()
    {
        GuiBench gui = MainPage("""
            <object name="Box"><CanvasGroup/><MenuDelayedEvent wait="0.5" onWaitOver="CanvasGroupFader.Trigger_Fade"/>
              <CanvasGroupFader target="." fadeSpeed="0.5" triggerOnEnable="false"/></object>
            """);
        CanvasGroup group = Scenes.Find<CanvasGroupFader>()!.Need<CanvasGroup>();
        gui.Go(MenuEnums.menu_options);
        gui.Go(MenuEnums.none);
        gui.Step(18);
        Assert.Equal(1, group.Opacity);
        gui.Step(18);
        Assert.InRange(group.Opacity, .3f, .7f);
        gui.Step(20);
        Assert.Equal(0, group.Opacity);
    }

    [Theory]
    [InlineData(false, "0120120")]
    [InlineData(true, "0121012")]
    public void The_busy_sign_lights_its_segments_in_turn(bool pingPong, string order)
    {
        GuiBench gui = MainPage($"""
            <object name="Sign"><MenuBusyThrobber segments="0, 1, 2" overlap="0" pingPong="{pingPong}"/>
              <object name="0"><Image/></object><object name="1"><Image/></object><object name="2"><Image/></object></object>
            """);
        string lit = "";
        for (int i = 0; i < 200 && lit.Length < order.Length; i++, gui.Step())
            if (Array.Find(Scenes.FindAll<Image>(), segment => segment.Colour.R > .5f)?.Object.Name is { } name && !lit.EndsWith(name))
                lit += name;
        Assert.Equal(order, lit);
    }

    static GuiBench MainPage(string inside, string beside = "")
    {
        var gui = new GuiBench(Page("main", inside: inside) + Page("options") + beside);
        gui.Enter(GameState.Mode.Menu);
        return gui;
    }
}
