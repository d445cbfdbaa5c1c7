using static Farlane.Game.LocalNotifications;

namespace Farlane.Tests;

public class NoticesAndSharingTest
{
    readonly BootedGame m_game = Shopping.Begin();

    int Shown => m_game.Services.Count("notices.shown");

    [Fact]
    public void A_notice_replaces_the_one_with_its_id_and_those_of_an_event_stay_apart()
    {
        DateTime inAnHour = DCTime.GetCurrentTime().AddHours(1);
        ScheduleLocalNotification(1, TYPE.TICKETS_READY);
        ScheduleLocalNotification(3, TYPE.TICKETS_READY);
        ScheduleLocalEventNotification(inAnHour, TYPE.EVENT_ABOUT_TO_START, 1, "Fair");
        ScheduleLocalEventNotification(inAnHour, TYPE.EVENT_ABOUT_TO_END, 1, "Fair");
        m_game.Pass(2);
        Assert.Equal(0, Shown);
        m_game.Pass(2);
        Assert.Equal(1, Shown);

        m_game.SkipTime("1h");
        m_game.Step(2);
        Assert.Equal(3, Shown);
    }

    [Theory]
    [InlineData("2h", 1)]
    [InlineData("30h", 0)]
    public void A_notice_that_falls_due_while_the_game_is_closed_shows_once_at_the_next_start_of_that_day(string away, int shown)
    {
        ScheduleLocalNotification(3600, TYPE.TICKETS_READY);
        m_game.Service($"clock.offset +{away}");
        m_game.Restart();
        m_game.Restart();
        Assert.Equal(shown, Shown);
    }

    [Theory]
    [InlineData("cancelled")]
    [InlineData("too young")]
    [InlineData("refused")]
    public void A_notice_that_is_not_wanted_does_not_show(string reason)
    {
        AgeRestriction.Instance.SetAgeRestrictionStatus(reason == "too young");
        m_game.Service($"bridge.notifications {(reason == "refused" ? "deny" : "grant")}");
        ZVPlugin.RequestNotificationPermissions();
        ScheduleLocalNotification(1, TYPE.TICKETS_READY);
        if (reason == "cancelled")
            ResetLocalNotifications();
        m_game.Pass(2);

        Assert.Equal(0, Shown);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(9, false)]
    public void Children_are_not_asked_to_share(int age, bool isAsked)
    {
        AgeGateController.Instance.PlayerConfirm_Age(age, "None");
        SceneObject dialog = DialogStack.ShowDialog("Dialog_New_High_Score")!;
        m_game.Step(2);
        Assert.Equal(isAsked, dialog.Need<ShareButton>(Reach.AllChildren).Object.Children[0].Active);
    }

    [Fact]
    public void Sharing_pays_once_in_twenty_hours_and_a_crash_does_not_change_that()
    {
        int stars = RingStorage.TotalStarRings;
        SharingReward.Instance.OnGetSharingReward();
        m_game.Kill();
        m_game.SkipTime("19h");
        SharingReward.Instance.OnGetSharingReward();
        Assert.Equal(stars + 1, RingStorage.TotalStarRings);

        m_game.SkipTime("61m");
        SharingReward.Instance.OnGetSharingReward();
        Assert.Equal(stars + 2, RingStorage.TotalStarRings);
    }

    [Theory]
    [InlineData("", "7,300 points in one run. Can you beat that?")]
    [InlineData("https://store.example.org", "7,300 points in one run. Can you beat that? https://store.example.org/store/apps/details?id=net.nuvari.kelda")]
    public void A_shared_text_ends_in_an_address_only_when_friends_can_open_it(string storeHost, string text)
    {
        if (storeHost != "")
            GameSettings.Set("storeWebHost", storeHost);
        DialogStack.ShowDialog("Dialog_New_High_Score")!.Need<ShareButton>(Reach.AllChildren).ShareHighScore(7300);
        m_game.StepUntil(() => m_game.Services.Count("share.open") == 1);
        Assert.Contains(m_game.Services.Home.Calls.Latest, call => call.Fields.GetValueOrDefault("text") == text);
    }

    [Fact]
    public void Who_has_gone_on_to_a_run_gets_no_share_sheet_over_it()
    {
        DialogStack.ShowDialog("Dialog_New_High_Score")!.Need<ShareButton>(Reach.AllChildren).ShareHighScore(7300);
        m_game.Step();
        Shopping.CloseDialogs();
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.Pass(5);

        Assert.Equal((GameState.Mode.Game, 0), (GameState.GetMode(), m_game.Services.Count("share.open")));
    }

    [Fact]
    public void Sharing_pays_again_after_a_reward_that_was_dated_by_a_clock_a_month_ahead()
    {
        m_game.Service("clock.offset +720h");
        m_game.Restart();
        SharingReward.Instance.OnGetSharingReward();
        m_game.Service("clock.offset -720h");
        m_game.Restart();
        int stars = RingStorage.TotalStarRings;
        SharingReward.Instance.OnGetSharingReward();
        SharingReward.Instance.OnGetSharingReward();
        Assert.Equal(stars + 1, RingStorage.TotalStarRings);
    }

    [Fact]
    public void The_publisher_gets_the_category_first_no_empty_value_and_no_receipt()
    {
        NuvariKit.INSTANCE.trackEvent("jump", "moves", new Dictionary<string, object?> { ["height"] = 2u, ["none"] = null, ["far"] = ulong.MaxValue });
        NuvariKit.INSTANCE.trackPurchase("stars", "USD", 2.99, "secret data", "secret signature");

        List<string> stored = Shopping.Books(sql => sql.Rows(row => row.GetString(0), "SELECT name || ' ' || data FROM event WHERE source = 'kit'"));
        Assert.Equal(["jump category^|moves^|height^|2^|far^|-1", "purchase product^|stars^|currency^|USD^|price^|2.99"], stored);
        Assert.DoesNotContain(m_game.Services.Home.Calls.Latest, call => call.Fields.Values.Any(value => value.Contains("secret")));
    }

    [Fact]
    public void The_publisher_hears_of_VIPs_and_adverts_and_answers_its_delegate()
    {
        NuvariKit kit = NuvariKit.INSTANCE;
        var delegated = new Listener();
        kit.setDelegate(delegated);
        kit.setVipStatus(new VipStatus { vip = true, suspensionMessage = "Until Monday" });
        kit.setVipStatus(null);
        kit.setCustomUrlSchemes(["farlane", "kelda"]);
        Assert.False(kit.hasBannerAds() || kit.hasBannerAds(BannerAdSize.BANNER_SIZE_320x50) || kit.hasOffers() || kit.hasInterstitialAds() || kit.hasRewardedAds());
        kit.showBannerAd(BannerAdSize.BANNER_SIZE_320x50);
        kit.hideBannerAd();
        kit.showRewardedAd();

        string receiver = Scenes.Find<NuvariKitComponent>()!.Object.Name;
        foreach (string reward in (string[])["{}", """{ "rewardId": "stars", "rewardQuantity": 3 }""", "no reward"])
            Startup.Services!.Bridge.Send(receiver, "handleAdsCompletedWithReward", reward);
        Startup.Services!.Bridge.Send(receiver, "handleOnCustomUrl", "farlane://store");
        m_game.Step(2);

        Assert.Equal(["DEFAULT -1", "stars 3", "farlane://store"], delegated.Heard);
        Assert.Equal([2, 1, 1, 1, 1], ((string[])["setVipStatus", "setCustomUrlSchemes", "showBannerAd", "hideBannerAd", "showRewardedAd"])
            .Select(method => m_game.Services.Count($"java:NuvariKit.{method}")));
    }

    [Theory]
    [InlineData("../a:b", ".._a_b")]
    [InlineData("best run?..", "best run_")]
    public void A_snapshot_name_cannot_lead_elsewhere(string dirty, string clean) => Assert.Equal(clean, ShareSocialOverlay.SanitizeFilename(dirty));

    sealed class Listener : INuvariKitDelegate
    {
        public List<string> Heard { get; } = [];

        public void didCompleteRewardedAd(string rewardId, int rewardQuantity) => Heard.Add($"{rewardId} {rewardQuantity}");
        public void onMenuOpened() => Heard.Add("opened");
        public void onMenuClosed() => Heard.Add("closed");
        public void onCustomUrl(string url) => Heard.Add(url);
        public void onOffersAvailable() => Heard.Add("offers");
    }
}
