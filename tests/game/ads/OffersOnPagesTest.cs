namespace Farlane.Tests;

/// <summary>The offer wall, and the native adverts on the pages of the store.</summary>
public class OffersOnPagesTest
{
    static SceneObject? NativeAdvert => Scenes.FindAll<Canvas>().FirstOrDefault(canvas => canvas.Object.Name == "Native advert")?.Object;

    [Fact]
    public void Each_offer_pays_once_a_day_for_a_whole_advert()
    {
        BootedGame game = Viewer.Begin("ads.view skip");
        game.Open(MenuEnums.menu_store_free_rings);
        Assert.Equal(0, Try());
        game.Service("ads.view watch");
        for (int offer = 0; offer < 4; offer++)
            Assert.Equal(300, Try());
        Assert.False(ZVAds.IsGameOffersAvailable());
        MenuTriggers.Instance.Trigger_GameOffers();
        Assert.False(JXAds.IsShowingAdvert());

        game.Restart();
        game.WhenIdle().Pass(2);
        Assert.False(ZVAds.IsGameOffersAvailable());

        // Nobody can press a card that is not there, so the page itself looks for new offers.
        game.SkipTime("24h");
        game.CloseDialogs();
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(1.5);
        Assert.Equal(300, Try());
        MenuTriggers.Instance.Trigger_GameOffers();
        Assert.True(JXAds.IsShowingAdvert());

        int Try()
        {
            int before = RingStorage.TotalBankedRings;
            StoreEvents.Buy(Shopping.Entry("Offers For Rings"));
            game.Pass(.5);
            Scenes.FindAll<Button>().First(button => button.Object.Name == "Try").Submit();
            game.StepUntil(() => !JXAds.IsShowingAdvert(), seconds: 5);
            game.Pass(1.5);
            game.CloseDialogs();
            return RingStorage.TotalBankedRings - before;
        }
    }

    [Fact]
    public void An_upgrade_is_free_until_its_video_has_been_watched()
    {
        BootedGame game = Viewer.Begin();
        game.Open(MenuEnums.menu_store_upgrades);
        StoreContent.StoreEntry upgrade = StorePopulator.GetRewardedVideoUpgrades()[0];
        foreach (string video in (string[])["ads.fill none", "ads.view skip", "ads.view watch"])
        {
            Assert.Contains(upgrade, StorePopulator.GetRewardedVideoUpgrades());
            game.Service(video);
            StoreEvents.Buy(upgrade);
            game.Pass(.5);
            game.SitThroughAdvert();
            game.Pass(1);
            game.CloseDialogs();
            game.Service("ads.fill all");
            game.Pass(5);
        }
        Assert.DoesNotContain(upgrade, StorePopulator.GetRewardedVideoUpgrades());
    }

    [Fact]
    public void Upgrades_that_a_video_pays_count_on_the_menu_only_while_there_are_videos()
    {
        BootedGame game = Viewer.Begin();
        Shopping.Fill(rings: 0);
        MenuMainMenu.Instance.RefreshAllAlerts();
        Assert.Equal("2", MenuMainMenu.Instance.m_availableCharacterUpgrades);

        game.Service("network off");
        game.Pass(1.5);
        MenuMainMenu.Instance.RefreshAllAlerts();
        Assert.Equal("0", MenuMainMenu.Instance.m_availableCharacterUpgrades);
    }

    [Theory]
    [InlineData("ads.fill motra", false)]
    [InlineData("network off", false)]
    [InlineData("ads.fill all", true)]
    public void A_wall_without_offers_is_not_offered(string line, bool isOffered)
    {
        BootedGame game = Viewer.Begin();
        game.Service(line);
        game.Pass(1);
        Assert.Equal(isOffered, ZVAds.IsGameOffersAvailable());
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(1);
        Assert.Equal(isOffered, Scenes.FindAll<StoreEntryController>().Any(card => card.StoreEntry == Shopping.Entry("Offers For Rings")));
    }

    [Fact]
    public void Whoever_becomes_a_child_in_the_options_gets_no_wall_and_adverts_for_children()
    {
        BootedGame game = Viewer.Begin();
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(1);
        Assert.Equal((true, 0), (ZVAds.IsGameOffersAvailable(), game.Services.Count("mopub.load", "child=True")));

        AgeGateController.Instance.PlayerConfirm_Age(9, "None");
        EventDispatch.GenerateEvent("PlayerDeclaredAge");
        game.Open(MenuEnums.menu_main);
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(2);
        Assert.False(ZVAds.IsGameOffersAvailable());
        Assert.DoesNotContain(Scenes.FindAll<StoreEntryController>(), card => card.StoreEntry == Shopping.Entry("Offers For Rings"));
        Assert.NotEqual(0, game.Services.Count("mopub.load", "child=True"));
    }

    [Fact]
    public void A_native_advert_stays_on_its_page_and_below_dialogs_and_ends_with_a_purchase()
    {
        BootedGame game = Viewer.Begin();
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(1);
        Area place = Scenes.Find<NativeAdvertPlace>()!.Rect.OnScreen;
        Area drawn = ((RectTransform)NativeAdvert!.Find("advert")!.Transform).OnScreen;
        Assert.True(Vector2.Distance(place.Centre, drawn.Centre) < 1 && Vector2.Distance(place.Size, drawn.Size) < 1, $"{drawn} is not {place}");

        DialogStack.ShowDialog("General Info Dialog");
        game.Step(2);
        Assert.Null(NativeAdvert);
        DialogStack.HideDialog();
        game.Step(2);
        Assert.NotNull(NativeAdvert);

        int shown = game.Services.Count("mopub.show");
        game.Pass(31);
        Assert.Equal(shown + 1, game.Services.Count("mopub.show"));

        game.Open(MenuEnums.menu_main);
        game.Step(2);
        Assert.Null(NativeAdvert);

        game.Open(MenuEnums.menu_store_wallpapers);
        game.Pass(2);
        Assert.NotNull(NativeAdvert);
        game.Buy("Star Bundle 2");
        game.CloseDialogs();
        game.Pass(2);
        Assert.Null(NativeAdvert);
    }

    [Fact]
    public void A_native_advert_finds_its_new_place_when_the_window_changes_under_the_wall()
    {
        BootedGame game = Viewer.Begin();
        game.Open(MenuEnums.menu_store_free_rings);
        game.Pass(1);
        MenuTriggers.Instance.Trigger_GameOffers();
        game.Pass(.5);
        (game.Window.Width, game.Window.Height) = (1920, 1080);
        game.Pass(1);
        Assert.Null(NativeAdvert);

        game.Press(Key.Escape);
        game.Pass(1.5);
        Assert.False(JXAds.IsShowingAdvert());
        Assert.NotNull(NativeAdvert);
    }
}
