using static Farlane.Tests.PageBench;

namespace Farlane.Tests;

public class ControlsTest
{
    const string Dimmer = """<object name="Dialog" active="false"><RectTransform size="1000 1000"/><Canvas order="5"/><Image/></object>""";

    readonly List<string> m_pressed = [];

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_button_gives_way_and_answers_only_a_release_on_itself(int finger)
    {
        PageBench bench = Buttons(Box("A", "0 0", "<Button/>" + Box("Icon", "0 0")));
        bench.Finger(Touch.Phase.Began, new(500, 500), finger);
        bench.Step(10);
        Assert.InRange(bench.BoxOf("A").Width, 90, 96);
        bench.Finger(Touch.Phase.Ended, new(800, 500), finger);
        bench.Step(30);
        Assert.Equal(100, bench.BoxOf("A").Width, 2);
        Assert.Empty(m_pressed);
        bench.Tap("A", finger);
        Assert.Equal(["A"], m_pressed);
    }

    [Fact]
    public void Two_taps_on_neighbours_within_one_frame_both_count()
    {
        PageBench bench = Buttons(Box("A", "-50 0", "<Button/>") + Box("B", "50 0", "<Button/>"));
        foreach (float x in new[] { 490, 510 })
            foreach (Touch.Phase how in new[] { Touch.Phase.Began, Touch.Phase.Ended })
                bench.Window.Happen(new WindowEvent.Touched(new Touch(0, how, new(x, 500))));
        bench.Step(4);
        Assert.Equal(["A", "B"], m_pressed);
    }

    /// <summary>A finger does not come down again at the same point, and a page may take its time to open.</summary>
    [Theory]
    [InlineData(0, 1 / 60d)]
    [InlineData(20, 1 / 60d)]
    [InlineData(0, 1)]
    public void The_second_half_of_a_double_click_does_not_press_what_the_first_has_uncovered(float aside, double secondsToOpen)
    {
        PageBench bench = Buttons(Box("Buy", "0 0", "<Button/>") + Box("Open", "0 0", "<Button/>"));
        bench.Get<Button>("Open").OnPress.Add(() =>
        {
            bench.Page.Find("Open")!.Active = false;
            bench.Clock.Step = secondsToOpen;
        });
        bench.Tap("Open");
        bench.Drag(new(500 + aside, 500), Vector2.Zero);
        Assert.Equal(["Open"], m_pressed);

        bench.Clock.Step = 1 / 60d;
        bench.Step(30);
        bench.Tap("Buy");
        bench.Tap("Buy");
        Assert.Equal(["Open", "Buy", "Buy"], m_pressed);
    }

    [Fact]
    public void A_touch_that_the_system_takes_or_that_outlives_the_focus_presses_nothing()
    {
        PageBench bench = Buttons(Box("A", "0 0", "<Button/>"));
        var middle = new Vector2(500, 500);
        WindowEvent taken = new WindowEvent.Touched(new Touch(0, Touch.Phase.Ended, middle) { IsCancelled = true });
        foreach (WindowEvent end in (WindowEvent[])[taken, new WindowEvent.Focused(false)])
        {
            bench.Finger(Touch.Phase.Began, middle);
            bench.Window.Happen(end);
            bench.Finger(Touch.Phase.Ended, middle);
            bench.Step();
        }
        Assert.Empty(m_pressed);
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_key_that_outlives_the_focus_counts_as_released_only_when_it_is_struck_again()
    {
        PageBench bench = Buttons("");
        bench.Window.Happen(new WindowEvent.KeyDown(Key.Escape));
        bench.Step();
        bench.Window.Happen(new WindowEvent.KeyUp(Key.Escape));
        bench.Window.Happen(new WindowEvent.Focused(false));
        bench.Step();
        Assert.False(Input.IsReleased(Key.Escape));

        bench.Window.Happen(new WindowEvent.KeyDown(Key.Escape));
        bench.Window.Happen(new WindowEvent.KeyUp(Key.Escape));
        bench.Step();
        Assert.True(Input.IsReleased(Key.Escape));
    }

    [Theory]
    [InlineData("dialog")]
    [InlineData("group")]
    [InlineData("raycaster")]
    [InlineData("canvas")]
    public void Neither_pointer_nor_Enter_reaches_a_button_that_is_shut_away(string by)
    {
        PageBench bench = Buttons(Box("A", "0 0", """<Button isMain="true"/>""") + Dimmer);
        bench.Page.Find("Dialog")!.Active = by == "dialog";
        bench.Get<CanvasGroup>(".").IsInteractable = by != "group";
        bench.Get<Raycaster>(".").Enabled = by != "raycaster";
        bench.Get<Canvas>(".").Enabled = by != "canvas";
        bench.Step();
        bench.Tap("A");
        bench.Strike(Key.Enter, Key.Down, Key.Enter);
        Assert.Empty(m_pressed);
    }

    [Fact]
    public void Enter_presses_the_main_button_until_arrows_show_the_focus_and_again_after_a_click()
    {
        PageBench bench = Buttons(Box("Left", "-200 200", "<Button/>") + Box("Top", "0 200", "<Button/>")
            + Box("Locked", "0 0", """<Button isInteractable="false"/>""") + Box("Main", "0 -200", """<Button isMain="true"/>"""));
        bench.Strike(Key.Enter, Key.Up, Key.Up, Key.Enter, Key.Left, Key.Left, Key.Space);
        bench.Tap("Top");
        bench.Strike(Key.Enter);
        Assert.Equal(["Main", "Top", "Left", "Top", "Main"], m_pressed);
    }

    // A small button above a wide one, past a tall figure; two in a row over a keypad; and one that is too far off.
    [Theory]
    [InlineData(Key.Up, "300 -300", "300 120", "-50 0", "260 440", "240 150", "Ahead")]
    [InlineData(Key.Right, "-123 200", "107 60", "0 110", "107 75", "123 200", "Ahead")]
    [InlineData(Key.Up, "0 -300", "100 100", "110 -150", "100 100", "0 400", "Aside")]
    public void An_arrow_keeps_to_the_row_or_column_unless_one_aside_is_closer_as_a_whole(
        Key arrow, string from, string fromSize, string aside, string asideSize, string ahead, string expected)
    {
        PageBench bench = Buttons(Box("From", from, """<Button isMain="true"/>""", fromSize) + Box("Aside", aside, "<Button/>", asideSize)
            + Box("Ahead", ahead, "<Button/>", "110 60"));
        bench.Strike(arrow, arrow, Key.Enter);
        Assert.Equal([expected], m_pressed);
    }

    [Fact]
    public void The_focus_waits_on_a_page_while_a_dialog_covers_it_and_a_dialog_begins_anew()
    {
        string dialog = Dimmer.Replace("</object>", Box("X", "-200 0", "<Button/>") + Box("OK", "0 0", """<Button isMain="true"/>""") + "</object>");
        PageBench bench = Buttons(Box("Left", "-200 0", "<Button/>") + Box("Main", "0 0", """<Button isMain="true"/>""") + dialog);
        foreach (bool isOpen in (bool[])[false, true, false, true])
        {
            bench.Page.Find("Dialog")!.Active = isOpen;
            bench.Step();
            bench.Strike(Key.Enter, Key.Up, Key.Left);
        }
        Assert.Equal(["Main", "OK", "Left", "OK"], m_pressed);
    }

    [Fact]
    public void The_focus_does_not_return_to_a_button_that_was_switched_off_behind_a_dialog()
    {
        PageBench bench = Buttons(Box("Tip", "-200 0", "<Button/>") + Box("Main", "0 0", """<Button isMain="true"/>""") + Dimmer);
        CoverWhile(bench, () => bench.Get<Button>("Tip").Enabled = false);
        bench.Strike(Key.Enter);
        Assert.Equal(["Main"], m_pressed);
    }

    [Theory]
    [InlineData(Key.Left, "Far")]
    [InlineData(Key.Enter, "Main")]
    public void The_focus_returns_to_a_button_that_is_greyed_out_by_now_from_which_Enter_only_leads_on(Key next, string expected)
    {
        PageBench bench = Buttons(Box("Far", "-400 0", "<Button/>") + Box("Gift", "-200 0", "<Button/>") + Box("Main", "0 0", """<Button isMain="true"/>""") + Dimmer);
        CoverWhile(bench, () => bench.Get<Button>("Gift").IsInteractable = false);
        bench.Strike(next);
        Assert.Equal((expected, 0), (Focus.Selected?.Name, m_pressed.Count));
    }

    [Fact]
    public void An_arrow_that_is_held_down_for_the_runner_does_not_move_the_focus_on_the_page_that_follows()
    {
        PageBench bench = Buttons(Box("A", "0 0", "<Button/>"));
        Focus.FollowsKeys = false;
        bench.Window.Happen(new WindowEvent.KeyDown(Key.Down));
        bench.Step(60);
        Focus.FollowsKeys = true;
        bench.Step(60);
        Assert.Null(Focus.Selected);
    }

    [Fact]
    public void A_slider_follows_pointer_and_arrows_within_its_ends()
    {
        var bench = new PageBench(Box("S", "0 0", """<Slider bar="." low="10" high="20"/>""", "400 50"));
        Slider slider = bench.Get<Slider>("S");
        bench.Drag(new(500, 500), new(450, 90));
        Assert.Equal(20, slider.Value);
        bench.Strike(Key.Tab, Key.Left, Key.Left);
        Assert.Equal(18, slider.Value, 3);
        Assert.Equal(.8f, slider.Bar!.Fill, 3);
    }

    [Fact]
    public void A_drop_down_is_worked_by_keys_and_keeps_its_Escape_to_itself()
    {
        const string List = """
            <DropDown label=".:Text" list="List" row="List/Row" options="a, b, c"/><Text/>
            <object name="List" active="false"><Canvas order="9"/><Layout how="Column"/><object name="Row" active="false"><Text/><Button/></object></object>
            """;
        var bench = new PageBench(Box("D", "0 0", List));
        bench.Strike(Key.Tab, Key.Enter, Key.Down, Key.Down, Key.Enter);
        Assert.Equal("c", bench.Get<Text>("D").Content);
        bench.Strike(Key.Enter);
        Assert.True(bench.Get<DropDown>("D").IsUnfolded);
        bench.Strike(Key.Escape);
        Assert.False(bench.Get<DropDown>("D").IsUnfolded || Input.IsReleased(Key.Escape));
    }

    [Fact]
    public void A_text_field_takes_what_its_check_and_limit_allow_and_erases_whole_characters()
    {
        var bench = new PageBench(Box("F", "0 0", """<TextField limit="5"/>"""));
        TextField field = bench.Get<TextField>("F");
        field.Check = (_, _, typed) => typed == ' ' ? '\0' : char.ToUpperInvariant(typed);
        field.OnDone.Add(m_pressed.Add);
        bench.Tap("F");
        bench.Window.Happen(new WindowEvent.TextTyped("a b\nc😀de"));
        bench.Step();
        bench.Strike(Key.Backspace, Key.Enter);
        Assert.Equal(["ABC"], m_pressed);

        bench.Tap("F");
        bench.Strike(Key.Backspace, Key.Escape);
        Assert.Equal(["ABC", "ABC"], m_pressed);
    }

    [Fact]
    public void The_arrows_to_the_sides_stay_in_a_text_field_and_what_is_typed_goes_where_they_lead()
    {
        string field = Box("F", "0 0", """<TextField limit="6" content="We😀r"/>""");
        var bench = new PageBench(field + Box("Below", "0 -300", "<Button/>") + Box("Aside", "-300 0", "<Button/>"));
        bench.Tap("F");
        bench.Strike(Key.End, Key.Left, Key.Left, Key.Backspace, Key.Delete);
        bench.Window.Happen(new WindowEvent.TextTyped("rents"));
        bench.Step();
        Assert.Equal("Wrentr", bench.Get<TextField>("F").Content);

        bench.Strike(Key.Home, Key.Left, Key.Delete, Key.End, Key.Right, Key.Backspace);
        Assert.Equal(("rent", "F"), (bench.Get<TextField>("F").Content, Focus.Selected?.Name));

        bench.Strike(Key.Down);
        Assert.Equal("Below", Focus.Selected?.Name);
    }

    [Theory]
    [InlineData("W", "W")]
    [InlineData("!", "Old")]
    [InlineData("!W", "W")]
    [InlineData("", "", Key.Backspace)]
    [InlineData("", "", Key.Delete)]
    [InlineData("W", "WOld", Key.Left)]
    [InlineData("W", "WOld", Key.Home)]
    [InlineData("W", "OldW", Key.Right)]
    [InlineData("W", "OldW", Key.End)]
    public void The_click_that_begins_the_typing_selects_all_that_stands_there(string typed, string expected, params Key[] keys)
    {
        string label = """<object name="Bar"><Image/></object><object name="Label"><Text/><object name="Caret"><Image/></object></object>""";
        var bench = new PageBench(Box("F", "0 0", $"""<TextField label="Label" caret="Label/Caret" selection="Bar" content="Old"/>{label}"""));
        TextField field = bench.Get<TextField>("F");
        field.Check = (_, _, character) => character == '!' ? '\0' : character;
        bench.Tap("F");
        Assert.True(field.Selection!.Enabled);

        bench.Strike(keys);
        bench.Window.Happen(new WindowEvent.TextTyped(typed));
        bench.Step();
        Assert.Equal((expected, typed == "!"), (field.Content, field.Selection.Enabled));
    }

    // Letters are 24 wide. The mark on the first Thai letter stays with it, and the long name is drawn half as wide.
    [Theory]
    [InlineData("Wren", "Low", 35, "W|ren")]
    [InlineData("Wren", "Low", 190, "Wren|")]
    [InlineData("Wren", "Middle", 78, "W|ren")]
    [InlineData("Wren", "High", 99, "|Wren")]
    [InlineData("ที่รัก", "Low", 30, "|ที่รัก")]
    [InlineData("ที่รัก", "Low", 60, "ที่|รัก")]
    [InlineData("Wrensandcrowsand", "Low", 37, "Wre|nsandcrowsand")]
    public void A_second_click_into_a_text_field_puts_the_caret_between_the_characters_next_to_it(string name, string across, float x, string expected)
    {
        string label = $"""<object name="Label"><RectTransform size="200 50"/><Text across="{across}" smallestSize="1"/></object>""";
        var bench = new PageBench(Box("F", "0 0", $"""<TextField label="Label" content="{name}"/>{label}""", "200 50"));
        // The first one selects all.
        for (int click = 0; click < 2; click++)
        {
            bench.Step(60);
            bench.Drag(new(400 + x, 500), Vector2.Zero);
        }
        bench.Window.Happen(new WindowEvent.TextTyped("|"));
        bench.Step();
        Assert.Equal(expected, bench.Get<TextField>("F").Content);
    }

    [Fact]
    public void The_caret_has_a_place_also_in_a_text_that_has_no_width()
    {
        string label = """<object name="Label"><RectTransform size="100 50"/><Text across="Low"/><object name="Caret"><Image/></object></object>""";
        var bench = new PageBench(Box("F", "0 0", $"""<TextField label="Label" caret="Label/Caret" content="&#x200B;"/>{label}"""));
        bench.Tap("F");
        bench.Strike(Key.Left);
        Assert.Equal(0, bench.Get<RectTransform>("F/Label/Caret").AnchoredPosition.X);
    }

    [Fact]
    public void A_text_field_shows_what_is_being_composed_and_takes_it_once_it_is_typed()
    {
        var bench = new PageBench(Box("F", "0 0", """<Text/><TextField label=".:Text" content="A"/>"""));
        bench.Tap("F");
        bench.Strike(Key.End);
        bench.Window.Happen(new WindowEvent.TextComposed("ㅎㅏ"));
        bench.Step();
        Assert.Equal(("Aㅎㅏ", "A"), (bench.Get<Text>("F").Content, bench.Get<TextField>("F").Content));

        bench.Window.Happen(new WindowEvent.TextComposed(""));
        bench.Window.Happen(new WindowEvent.TextTyped("하"));
        bench.Step();
        Assert.Equal(("A하", "A하"), (bench.Get<Text>("F").Content, bench.Get<TextField>("F").Content));

        bench.Window.Happen(new WindowEvent.KeyDown(Key.Control));
        bench.Strike(Key.A);
        bench.Window.Happen(new WindowEvent.TextComposed("ㅎ"));
        bench.Step();
        Assert.Equal("ㅎ", bench.Get<Text>("F").Content);
    }

    [Fact]
    public void A_Vietnamese_tone_typed_behind_its_letter_becomes_one_character_with_it()
    {
        var bench = new PageBench(Box("F", "0 0", """<TextField limit="9"/>"""));
        bench.Get<TextField>("F").Check = (_, _, typed) => char.IsLetter(typed) || typed == ' ' ? typed : '\0';
        bench.Tap("F");
        foreach (string typed in (string[])["Viê", "\u0323", "t A\u0301", "\u0309nh\u0300Ơ", "\u0303"])
        {
            bench.Window.Happen(new WindowEvent.TextTyped(typed));
            bench.Step();
        }
        Assert.Equal("Việt ÁnhỠ", bench.Get<TextField>("F").Content);
    }

    [Theory]
    [InlineData(Key.Control, 0)]
    [InlineData(Key.RightControl, 1)]
    public void Ctrl_and_V_paste_even_when_a_program_strikes_them_within_one_frame(Key ctrl, int framesBefore)
    {
        var bench = new PageBench(Box("F", "0 0", "<TextField/>"));
        bench.Window.Clipboard = "Zoe";
        bench.Tap("F");
        bench.Window.Happen(new WindowEvent.KeyDown(ctrl));
        bench.Step(framesBefore);
        bench.Window.Happen(new WindowEvent.KeyDown(Key.V));
        bench.Window.Happen(new WindowEvent.KeyUp(Key.V));
        bench.Window.Happen(new WindowEvent.KeyUp(ctrl));
        bench.Step(2);
        Assert.Equal("Zoe", bench.Get<TextField>("F").Content);
    }

    [Fact]
    public void All_that_is_typed_counts_in_its_order_even_with_the_stroke_or_the_click_that_ends_it()
    {
        var bench = new PageBench(Box("F", "0 0", "<TextField/>"));
        bench.Get<TextField>("F").OnDone.Add(m_pressed.Add);
        bench.Tap("F");
        WindowEvent erased = new WindowEvent.KeyDown(Key.Backspace);
        foreach (WindowEvent happening in (WindowEvent[])[new WindowEvent.TextTyped("Viêt"), erased, erased, new WindowEvent.TextTyped("ệt")])
            bench.Window.Happen(happening);
        bench.Strike(Key.Enter);

        bench.Tap("F");
        bench.Strike(Key.End);
        bench.Window.Happen(new WindowEvent.TextTyped("수"));
        bench.Finger(Touch.Phase.Began, Vector2.One);
        Assert.Equal(["Việt", "Việt수"], m_pressed);
    }

    /// <summary>The dialog covers the page while its focus is on the button to the left, and something happens behind it.</summary>
    static void CoverWhile(PageBench bench, Action change)
    {
        SceneObject dialog = bench.Page.Find("Dialog")!;
        dialog.Active = false;
        bench.Step();
        bench.Strike(Key.Up, Key.Left);
        dialog.Active = true;
        bench.Step();
        change();
        dialog.Active = false;
        bench.Step();
    }

    PageBench Buttons(string children)
    {
        var bench = new PageBench(children);
        foreach (Button button in bench.Page.GetAll<Button>(Reach.AllChildren))
            button.OnPress.Add(() => m_pressed.Add(button.Object.Name));
        return bench;
    }
}
