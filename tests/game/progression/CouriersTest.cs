using Courier = Farlane.Game.Characters.Type;

namespace Farlane.Tests;

public class CouriersTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    static string? SavedOwnership => PropertyStore.characterSave.characterState.characterStateProperty;

    [Fact]
    public void The_keys_lead_round_all_who_are_on_sale_and_each_has_a_name_and_a_portrait()
    {
        CarouselView view = Scenes.Find<CarouselView>()!;
        foreach (Courier expected in Characters.KLDCharacter)
        {
            Assert.Equal(expected, Carousel.FrontCharacter);
            Assert.Equal(expected != Courier.Kestro, view.m_selectedCharLock);
            Assert.NotNull(view.m_selectedCharImage);
            Assert.DoesNotContain("_", view.m_selectedCharName + view.m_selectedCharDescription);
            m_game.Press(Key.Right);
        }
        m_game.Press(Key.Left);
        Assert.Equal(Courier.Santa, Carousel.FrontCharacter);
    }

    [Fact]
    public void A_swipe_turns_the_carousel_only_from_the_side_of_the_neighbour_and_presses_nothing()
    {
        float play = RunPages.Button("Play")!.Need<RectTransform>().OnScreen.Centre.Y;
        Swipe(from: 500, to: 200);
        Swipe(from: 600, to: 900, play);
        Assert.Equal((Courier.Kestro, false), (Carousel.FrontCharacter, MenuTriggers.Instance.IsPreparing));

        Swipe(from: 700, to: 400);
        Assert.Equal(Courier.Frolla_NewYear, Carousel.FrontCharacter);
        Assert.False(DialogStack.IsDialogShown);
    }

    [Fact]
    public void A_swipe_presses_no_button_of_the_page_and_a_thumb_resting_on_the_glass_does_not_end_the_browsing()
    {
        Area store = Scenes.FindAll<ShowMenu>().First(door => door.Object.Name == "Store").Need<RectTransform>().OnScreen;
        Swipe(from: store.High.X - 50, to: store.Low.X + 60, store.Centre.Y);
        m_game.Step();
        Assert.Equal((Courier.Frolla_NewYear, MenuEnums.menu_main), (Carousel.FrontCharacter, MenuStack.GetCurrentPageEnum()));

        Finger(1, Touch.Phase.Began, 20, 600);
        Swipe(from: 700, to: 400);
        Swipe(from: 700, to: 400);
        Assert.Equal(Courier.Zumbo, Carousel.FrontCharacter);
    }

    [Fact]
    public void A_press_that_slips_up_on_its_button_is_still_a_press()
    {
        Vector2 store = Scenes.FindAll<ShowMenu>().First(door => door.Object.Name == "Store").Need<RectTransform>().OnScreen.Centre;
        Finger(0, Touch.Phase.Began, store.X, store.Y - 55);
        Finger(0, Touch.Phase.Moved, store.X, store.Y + 55);
        Finger(0, Touch.Phase.Ended, store.X, store.Y + 55);
        m_game.Step();
        Assert.Equal(MenuEnums.menu_store_rings, MenuStack.GetCurrentPageEnum());
    }

    [Fact]
    public void A_flick_over_a_courier_does_not_ask_whether_to_buy_him()
    {
        m_game.Press(Key.Right);
        Vector2 courier = RunPages.Button("Front courier")!.Need<RectTransform>().OnScreen.Centre;
        Finger(0, Touch.Phase.Began, courier.X, courier.Y - 150);
        Finger(0, Touch.Phase.Moved, courier.X, courier.Y + 150);
        Finger(0, Touch.Phase.Ended, courier.X, courier.Y + 150);
        m_game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);
    }

    [Fact]
    public void A_finger_that_goes_up_and_then_across_turns_the_carousel_and_presses_nothing()
    {
        Vector2 store = Scenes.FindAll<ShowMenu>().First(door => door.Object.Name == "Store").Need<RectTransform>().OnScreen.Centre;
        float swipe = 1.2f * SimpleGestureMonitor.LongestSlip;
        Finger(0, Touch.Phase.Began, store.X, store.Y - swipe / 2);
        Finger(0, Touch.Phase.Moved, store.X + .3f * swipe, store.Y + swipe / 2);
        m_game.Step();
        Finger(0, Touch.Phase.Moved, store.X - .7f * swipe, store.Y + swipe / 2);
        Finger(0, Touch.Phase.Ended, store.X - .7f * swipe, store.Y + swipe / 2);
        m_game.Step();
        Assert.Equal((Courier.Frolla_NewYear, MenuEnums.menu_main), (Carousel.FrontCharacter, MenuStack.GetCurrentPageEnum()));
    }

    [Theory]
    [InlineData(Courier.Zumbo, 2500, 0, true, 0, 0)]
    [InlineData(Courier.Zumbo, 2499, 99, false, 2499, 99)]
    [InlineData(Courier.Blix_Cardboard, 7, 21, true, 7, 1)]
    [InlineData(Courier.Blix_Cardboard, 99999, 19, false, 99999, 19)]
    public void A_courier_costs_his_price_once_and_that_outlasts_a_kill(Courier courier, int rings, int stars, bool isBought, int ringsLeft, int starsLeft)
    {
        (RingStorage.TotalBankedRings, RingStorage.TotalStarRings) = (rings, stars);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Carousel.FrontCharacter = courier;
        m_game.Press("Unlock");
        m_game.Press("Join");
        m_game.Step();
        Assert.Equal(isBought ? "Locked Character Dialog" : "Dialog Require Purchase 01", DialogStack.ShowingDialog);
        CharacterSelection.Instance.Trigger_AcceptPurchase();

        PropertyStore.Load(false);

        Assert.Equal((ringsLeft, starsLeft), (RingStorage.TotalBankedRings, RingStorage.TotalStarRings));
        Assert.Equal(isBought, CharacterState.CharacterUnlocked(courier));
        Assert.Equal(isBought ? courier : Courier.Kestro, Carousel.FrontCharacter);
    }

    [Fact]
    public void The_purchases_decide_who_is_owned_and_a_lost_reward_is_made_good()
    {
        PropertyStore.Store("One Shot Purchases", "character_pim,character_quentle,dailyreward28a");
        PropertyStore.Store("CharacterSelection", (int)Courier.Brannoc);
        PropertyStore.characterSave.characterState.characterStateProperty = new string('1', 65);

        PropertyStore.SaveAfter(() => LoadEvent.GenerateEvent(PropertyStore.ActiveProperties!));

        Assert.Equal([Courier.Kestro, Courier.Kovrin, Courier.Pim], Characters.All.Where(CharacterState.CharacterUnlocked));
        Assert.Equal(Courier.Kestro, Carousel.FrontCharacter);
        Assert.EndsWith("011", SavedOwnership);
    }

    [Fact]
    public void A_courier_who_cannot_be_loaded_is_reported_and_Kestro_stands_in()
    {
        Load(Courier.Zumbo);
        Load(Courier.NUMCHARACTERS);

        Assert.NotNull(CharacterState.Instance.Error);
        Assert.Equal(Courier.Kestro, CharacterState.Instance.ActiveCharacter);
        Assert.Equal("Kestro", Kestro.Transform!.Object.Name);
    }

    [Fact]
    public void The_figure_on_show_and_the_runner_are_never_on_the_stage_together()
    {
        CharacterState.UnlockCharacter(Courier.Zumbo);
        Carousel.FrontCharacter = Courier.Zumbo;
        MenuCourier onShow = Scenes.Find<MenuCourier>()!;
        CharacterSelection.Instance.Trigger_OnPlaySelected();

        for (int frame = 0; frame < 20; frame++, m_game.Step())
            Assert.NotEqual(onShow.IsRunning, Scenes.FindAllTagged(Tags.CharacterImportRoot).Single().Transform.Position.Y < 100);

        Assert.Equal((GameState.Mode.Game, "Zumbo"), (GameState.GetMode(), Kestro.Transform!.Object.Name));
    }

    [Theory]
    [InlineData(true, Courier.Pim)]
    [InlineData(false, Courier.Kestro)]
    public void Play_on_another_page_passes_over_a_locked_courier_to_the_one_chosen_last(bool isStillOwned, Courier runner)
    {
        BrowseFromPimToALockedCourier();
        if (!isStillOwned)
            CharacterState.InitialisePurchaseState();
        m_game.Open(MenuEnums.menu_daily_challenge);
        Scenes.Find<PlayFromPage>()!.Trigger_Play();
        Assert.Equal(runner, Carousel.FrontCharacter);
    }

    [Fact]
    public void The_upgrades_leave_a_locked_courier_for_the_one_chosen_last()
    {
        BrowseFromPimToALockedCourier();
        m_game.Open(MenuEnums.menu_store_upgrades);
        Assert.Equal(Courier.Pim, Carousel.FrontCharacter);
    }

    [Fact]
    public void A_courier_who_was_just_bought_is_the_one_chosen_last()
    {
        BrowseFromPimToALockedCourier();
        Courier bought = Carousel.FrontCharacter;
        RingStorage.TotalStarRings = 1_000;
        CharacterSelection.Instance.StartCharacterPurchase(CharacterContentManager.GetStoreID(bought));
        m_game.StepUntil(() => CharacterState.CharacterUnlocked(bought));
        m_game.StepUntil(() => DialogStack.IsDialogShown);
        m_game.Press(Key.Escape);
        m_game.WhenIdle();
        m_game.Press(Key.Right);
        Assert.NotEqual(bought, Carousel.FrontCharacter);
        m_game.Open(MenuEnums.menu_store_upgrades);
        Assert.Equal(bought, Carousel.FrontCharacter);
    }

    [Fact]
    public void Again_starts_nobody_who_was_only_looked_at_in_the_store()
    {
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.WaitForRun();
        m_game.DieForGood();
        Carousel.FrontCharacter = Courier.Zumbo;
        m_game.Press("Again");
        m_game.WaitForRun();
        Assert.Equal(Courier.Kestro, CharacterState.Instance.ActiveCharacter);
    }

    [Fact]
    public void Nothing_holds_on_to_a_courier_who_was_swapped_out()
    {
        // The first mesh may be one that an earlier test's game shares and still holds; after a swap it is read anew.
        Load(Courier.Frolla);
        Load(Courier.Zumbo);
        int objects = Scenes.FindAll<Transform>(evenInactive: true).Length;
        Load(Courier.Frolla);
        WeakReference[] gone = WatchRunner();
        Load(Courier.Zumbo);
        GC.Collect();

        Assert.Empty(gone.Select(part => part.Target).OfType<object>());
        Assert.Equal(objects, Scenes.FindAll<Transform>(evenInactive: true).Length);
    }

    void BrowseFromPimToALockedCourier()
    {
        CharacterState.UnlockCharacter(Courier.Pim);
        Carousel.FrontCharacter = Courier.Pim;
        m_game.Open(MenuEnums.menu_options);
        m_game.Open(MenuEnums.menu_main);
        m_game.Press(Key.Right);
        Assert.False(CharacterState.CharacterUnlocked(Carousel.FrontCharacter));
    }

    static WeakReference[] WatchRunner() => [new(Kestro.Transform!.Object), new(Kestro.MeshTransform!.Need<MeshRenderer>(Reach.Children).Mesh)];

    void Load(Courier courier)
    {
        CharacterState.Instance.LoadCharacter(courier);
        m_game.StepUntil(() => CharacterState.Instance.IsDone);
        m_game.Step(2);
    }

    void Swipe(float from, float to, float height = 1000)
    {
        Finger(0, Touch.Phase.Began, from, height);
        Finger(0, Touch.Phase.Moved, to, height);
        Finger(0, Touch.Phase.Ended, to, height);
        m_game.Step();
    }

    void Finger(int finger, Touch.Phase how, float x, float y) => m_game.Happen(new WindowEvent.Touched(new Touch(finger, how, new Vector2(x, y))));
}
