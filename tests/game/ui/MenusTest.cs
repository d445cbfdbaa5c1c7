namespace Farlane.Tests;

public class MenusTest
{
    static int Boosters => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Booster_GoldenEnemy, Carousel.FrontCharacter);

    [Fact]
    public void A_newcomer_gets_past_the_question_for_the_age_only_by_answering_it_and_is_given_boosters_once()
    {
        BootedGame game = BootedGame.ForNewcomer();
        game.Pass(.5);
        game.Press(Key.Escape);
        game.Press(Key.D0);
        game.Press(Key.Enter);
        game.Pass(.5);
        Assert.Equal(("Age Gate Dialog", GameState.Mode.Menu), (DialogStack.ShowingDialog, GameState.GetMode()));
        int gift = Boosters;

        // Each time several within one slow frame.
        game.Window.Happen(new WindowEvent.KeyDown(Key.D7));
        game.Press(Key.D4);
        Assert.Equal(74, Scenes.Find<NumberPad>()!.GetCurrentValue);
        game.Press(Key.Delete);
        game.Press(Key.D4);
        game.Window.Happen(new WindowEvent.KeyDown(Key.D2));
        game.Window.Happen(new WindowEvent.KeyDown(Key.D7));
        game.Press(Key.Enter);
        Assert.Equal((42, false), (AgeGateController.Instance.UserAge, DialogStack.IsDialogShown));
        Assert.Single(game.Events, "AgeConfirmed");

        AgeGateController.Instance.ShowAgeGateDialogNow();
        game.Pass(.5);
        game.Press(Key.Escape);
        game.Pass(.5);
        Assert.False(DialogStack.IsDialogShown);
        Assert.True(gift >= 3 && Boosters == gift);
    }

    [Fact]
    public void After_an_answer_the_options_count_down_to_the_next_change_of_the_age_and_the_support_page_takes_one_at_once()
    {
        BootedGame game = BootedGame.InMenu();
        AgeGateController.Instance.PlayerConfirm_Age(34, "None");
        game.Open(MenuEnums.menu_support);
        Assert.True(RunPages.Button("Age")!.Interactable);

        game.Open(MenuEnums.menu_options);
        QVButton change = RunPages.Button("Set age")!;
        Text label = change.Need<Text>(Reach.AllChildren);
        Assert.Equal((false, true), (change.Interactable, label.Content.Contains("\n01:59:")));

        game.Clock.UtcNow += TimeSpan.FromHours(2);
        game.Step();
        Assert.Equal((true, "Change"), (change.Interactable, label.Content));
    }

    [Fact]
    public void Enter_starts_a_run_and_in_it_the_arrows_are_the_runner_s()
    {
        BootedGame game = BootedGame.InMenu();
        game.Press(Key.Enter);
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
        game.Press(Key.Up);
        Assert.Null(Focus.Selected);
        Assert.DoesNotContain(Scenes.FindAll<MenuRoot>(), page => !page.IsHidden);
    }

    [Theory]
    [InlineData(MenuEnums.menu_options)]
    [InlineData(MenuEnums.menu_missions)]
    public void A_page_that_opens_anew_does_not_begin_where_the_focus_was_the_last_time(MenuEnums page)
    {
        BootedGame game = BootedGame.InMenu();
        for (int visit = 0; visit < 2; visit++)
        {
            game.Open(page);
            Assert.Null(Focus.Selected);
            game.Press(Key.Down);
            Assert.NotNull(Focus.Selected);
            game.Press(Key.Escape);
            game.WaitFor(MenuEnums.menu_main);
        }
    }

    [Fact]
    public void The_unread_mail_is_counted_on_a_badge_that_goes_with_the_last_of_it()
    {
        BootedGame.InMenu();
        Text count = MenuMainMenu.Instance.unreadMailText;
        MailboxManager.Instance.onUnreadMailChanged!(3);
        Assert.Equal(("3", true), (count.Content, count.IsRunning));
        MailboxManager.Instance.onUnreadMailChanged!(0);
        Assert.False(count.IsRunning);
    }

    [Fact]
    public void A_tab_of_the_store_stands_out_on_its_page_and_loses_its_badge_when_that_is_left()
    {
        BootedGame game = BootedGame.InMenu();
        Shopping.Fill(rings: 3000);
        game.Open(MenuEnums.menu_store_characters);
        Assert.Equal(("Couriers", true), Tabs());
        game.Tap("Tabs", "Rings");
        Assert.Equal(("Rings", false), Tabs());

        static (string Current, bool HasCouriersBadge) Tabs()
        {
            StoreTab[] tabs = [.. Scenes.FindAll<StoreTab>()];
            return (tabs.Single(tab => tab.Need<Image>().Override is not null).Object.Name,
                tabs.Single(tab => tab.Object.Name == "Couriers").Object.Find("Badge")!.Active);
        }
    }

    [Fact]
    public void A_page_glides_in_from_the_side_to_which_the_player_goes()
    {
        BootedGame game = BootedGame.InMenu();
        Assert.Equal(1, SideOf(() => MenuStack.MoveToPage(MenuEnums.menu_store_rings, false)));
        Assert.Equal(-1, SideOf(() => Press("Couriers")));
        Assert.Equal(1, SideOf(() => Press("Power-ups")));
        Assert.Equal(-1, SideOf(() => MenuStack.MoveToPage(MenuEnums.none, false)));

        static void Press(string tab) => Scenes.FindAll<StoreTab>().Single(found => found.Object.Name == tab).Show();

        int SideOf(Action move)
        {
            move();
            game.Step(2);
            CanvasGroup page = Scenes.Find($"{MenuStack.GetCurrentPageEnum()}/SafeZone")!.Need<CanvasGroup>();
            int side = Math.Sign(page.Shift.X);
            game.Pass(.2);
            Assert.Equal(Vector2.Zero, page.Shift);
            return side;
        }
    }

    [Fact]
    public void Every_binding_finds_its_members_and_every_caption_its_words()
    {
        BootedGame.InMenu();
        foreach (PropertyWatcher watcher in Scenes.FindAll<PropertyWatcher>(evenInactive: true))
        {
            Assert.True(watcher.source.Cache(), $"{watcher}: {watcher.source}");
            Assert.True(watcher is not MirnPropertyBinding binding || binding.target.Cache(), $"{watcher}: its target");
        }
        foreach (Text text in Scenes.FindAll<Text>(evenInactive: true))
            Assert.True(text.Id == "" || QVLanguage.Strings.Find(text.Id) is not null, $"{text}: {text.Id}");
    }

    [Theory]
    [InlineData("on", null)]
    [InlineData("off", "No Internet Dialog")]
    public void What_needs_the_internet_says_so_when_it_appears_without(string network, string? dialog)
    {
        BootedGame game = BootedGame.InMenu();
        game.Service($"network {network}");
        game.Pass(1.5);
        game.LoadScene("<object><ConnectionPopup/></object>");
        game.Step();
        Assert.Equal(dialog, DialogStack.ShowingDialog);
    }

    [Fact]
    public void A_bare_tap_area_starts_a_run_from_the_menu()
    {
        BootedGame game = BootedGame.InMenu();
        var area = new SceneObject("Area", MenuMainMenu.Instance.Object);
        area.Add<RectTransform>().SizeDelta = new Vector2(10_000);
        area.Add<Image>().IsTarget = false;
        var button = area.Add<UIDumbButton_StartGame>();
        game.Step(2);
        button.Enabled = true;
        game.Press(Key.MouseLeft);
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
        Assert.False(button.Enabled);
    }
}
