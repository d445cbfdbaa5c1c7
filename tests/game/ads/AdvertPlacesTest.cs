namespace Farlane.Tests;

/// <summary>Who is shown which adverts, and where.</summary>
public class AdvertPlacesTest
{
    [Theory]
    [InlineData(540, 960)]
    [InlineData(480, 1000)]
    [InlineData(1280, 720)]
    public void No_banner_covers_a_button_or_stays_for_the_run(int width, int height)
    {
        BootedGame game = Viewer.Begin("ads.view skip");
        game.Window.Width = width;
        game.Window.Height = height;
        foreach (MenuEnums page in (MenuEnums[])[MenuEnums.menu_wheel_of_fortune, MenuEnums.menu_daily_rewards, MenuEnums.menu_daily_challenge])
        {
            game.Open(page);
            ExpectBanners(height >= 2 * width ? 1 : 0);
            game.Open(MenuEnums.none);
        }
        game.StartRun();
        ExpectBanners(0);
        game.Pass(1);
        game.Press(Key.Escape);
        ExpectBanners(1);
        game.Press("Resume");
        game.WaitForRun();
        ExpectBanners(0);
        game.Die();
        ExpectBanners(1);
        game.Press("End run");
        game.WaitFor(MenuEnums.menu_game_over);
        game.Step(2);
        ExpectBanners(1, seconds: 0);
        game.Press("Again");
        game.CloseDialogs();
        game.WaitForRun();
        ExpectBanners(0);

        void ExpectBanners(int count, double seconds = 1)
        {
            game.Pass(seconds);
            Assert.Equal(count, Viewer.Banners.Length);
            foreach (Area banner in Viewer.Banners)
            {
                Assert.True(banner is { X: >= -1, Y: >= -1 } && banner.High.X <= width + 1 && banner.High.Y <= height + 1, $"{banner}");
                Assert.DoesNotContain(Scenes.FindAll<QVButton>(), button => button.Rect.OnScreen.Overlaps(banner));
            }
        }
    }

    [Fact]
    public void One_run_in_so_many_ends_with_an_advert_after_the_first_few()
    {
        BootedGame game = Viewer.Begin("flag adstate/result_rate 2", "flag adstate/runs_before_ads 4");
        List<int> runsWithAdvert = [];
        JXAdsCallbacks.onAdDisplayedEvent += (_, slot) =>
        {
            if (slot == JXAds.AdType.Interstitial)
                runsWithAdvert.Add(PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total));
        };
        for (int run = 4; run <= 8; run++)
        {
            game.StartRun();
            game.DieForGood();
            game.Open(MenuEnums.menu_main);
        }
        Assert.Equal([6, 8], runsWithAdvert);
    }

    [Fact]
    public void A_purchase_ends_all_adverts_but_the_videos_for_good()
    {
        BootedGame game = Viewer.Begin();
        game.Open(MenuEnums.menu_missions);
        Assert.Single(Viewer.Banners);
        Assert.NotNull(FrameplayManager.PictureFor(0));

        game.Buy("Star Bundle 2");
        Assert.Empty(Viewer.Banners);
        for (int start = 0; start < 2; start++)
        {
            game.Pass(3);
            game.CloseDialogs();
            game.Open(MenuEnums.menu_main);
            game.StartRun();
            Assert.Null(FrameplayManager.PictureFor(0));
            game.Die();
            Assert.Empty(Viewer.Banners);
            Assert.True(JXRewardedVideosManager.IsVideoAvailable());
            game.Press("End run");
            game.WaitFor(MenuEnums.menu_game_over);
            Assert.Empty(Viewer.Banners);
            game.Restart();
        }
        Assert.Equal(0, game.Count("3rdPartyActive"));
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
    public void A_tip_that_offers_an_upgrade_for_a_video_asks_for_rings_after_it()
    {
        BootedGame game = Viewer.Begin();
        StoreContent.StoreEntry upgrade = StorePopulator.GetRewardedVideoUpgrades()[0];
        game.StartRun();
        game.DieForGood();
        game.SitThroughAdvert();
        Dialog_Hint.Display(DialogContent_Hints.HintList.First(tip => tip.EntryAt(0) == upgrade), 0);
        StoreEvents.Buy(upgrade);
        game.Pass(.5);
        game.SitThroughAdvert();
        Assert.Equal(StoreContent.PaymentMethod.Rings, StoreUtils.GetPrice(upgrade).Payment);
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

    [Fact]
    public void Passing_a_billboard_allocates_nothing()
    {
        BootedGame game = Viewer.Begin();
        game.StartRun();
        Kestro.Tracker!.Invulnerable = true;
        game.StepUntil(() => Kestro.Tracker.TrackPosition > 148);
        Assert.NotNull(FrameplayManager.PictureFor(0));
        Assert.Equal(0, game.BytesOf(frames: 20));
    }

    [Fact]
    public void An_age_that_is_corrected_reaches_a_network_that_has_started_already()
    {
        BootedGame game = Viewer.Begin("ads.view skip");
        game.Pass(3);
        AgeGateController.Instance.PlayerConfirm_Age(9, "Male");
        EventDispatch.GenerateEvent("PlayerDeclaredAge");
        game.Pass(1);
        Assert.NotEqual(0, game.Services.Count("mas.consent", "child=True"));
    }

    [Fact]
    public void A_child_gets_the_restricted_slots_and_the_networks_are_told()
    {
        BootedGame game = Viewer.Begin("ads.view skip");
        AgeGateController.Instance.PlayerConfirm_Age(9, "Male");
        game.Restart();
        game.Pass(3);
        game.CloseDialogs();
        List<JXAds.AdType> shown = [];
        JXAdsCallbacks.onAdDisplayedEvent += (_, slot) => shown.Add(slot);
        game.StartRun();
        game.DieForGood();
        Assert.Equal([JXAds.AdType.BannerAdRestricted, JXAds.AdType.InterstitialRestricted], shown.Distinct().Order().Reverse());

        game.Service("ads.view watch");
        (string Network, JXAds.AdType Slot)[] videos =
        [
            ("motra", JXAds.AdType.RewardedVideoRestricted),
            ("mas", JXAds.AdType.RewardedVideoRestricted_Fb1),
            ("admob", JXAds.AdType.RewardedVideoRestricted_Fb2),
        ];
        foreach ((string network, JXAds.AdType slot) in videos)
        {
            game.Service($"ads.fill {network}");
            game.Pass(3);
            game.CloseDialogs();
            int ringsBefore = RingStorage.TotalBankedRings;
            StoreEvents.Buy(Shopping.Entry("VideosForRings"));
            game.SitThroughAdvert();
            Assert.Equal((slot, 25), (shown.Last(type => type != JXAds.AdType.BannerAdRestricted), RingStorage.TotalBankedRings - ringsBefore));
        }
        Assert.NotEqual(0, game.Services.Count("motra.initialise", "game=farlane-children"));
        Assert.NotEqual(0, game.Services.Count("mas.consent", "child=True"));
        Assert.NotEqual(0, game.Services.Count("admob.load", "child=True"));
    }
}
