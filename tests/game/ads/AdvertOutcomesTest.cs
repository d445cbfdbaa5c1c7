using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

/// <summary>Only what was watched is paid, and once; the sound comes back and no page is left waiting.</summary>
public class AdvertOutcomesTest
{
    const string NoVideoDialog = "General Info Dialog";

    static readonly Dictionary<string, string> s_outcomes = new()
    {
        ["watched"] = "ads.view watch",
        ["skipped"] = "ads.view skip",
        ["no fill"] = "ads.fill none",
        ["failed"] = "ads.show fail",
        ["never closed"] = "ads.show neverclose",
        ["offline"] = "network off",
    };

    /// <summary>Each goes to where its video is offered, and answers how to ask for it and how much has been paid.</summary>
    static readonly Dictionary<string, Func<BootedGame, (Action Ask, Func<int> Paid)>> s_placements = new()
    {
        ["revive"] = Revive,
        ["double rings"] = DoubleRings,
        ["wheel"] = Wheel,
        ["mission"] = SkipMission,
        ["daily reward"] = DoubleDailyReward,
        ["store"] = StoreRings,
        ["upgrade"] = Upgrade,
        ["ticket"] = Ticket,
    };

    public static TheoryData<string> Networks => ["motra", "mas", "admob"];
    public static TheoryData<string> Placements => [.. s_placements.Keys];

    static bool IsToldOfNoVideo => DialogStack.ShowingDialog == NoVideoDialog;

    [Theory]
    [MemberData(nameof(Networks))]
    public void Each_network_pays_only_for_a_video_that_was_watched(string network)
    {
        BootedGame game = Viewer.Begin($"ads.fill {network}");
        foreach ((string outcome, string line) in s_outcomes.Reverse())
        {
            int shownBefore = game.Services.Count($"{network}.show");
            game.Service(line);
            Button("Free rings")!.Press();
            game.SitThroughAdvert(seconds: outcome == "never closed" ? 121 : 8);
            bool isShown = outcome is "watched" or "skipped" or "never closed";
            Assert.Equal(
                (outcome, outcome == "watched" ? 1 : 0, isShown ? 1 : 0),
                (outcome, RingStorage.TotalStarRings, game.Services.Count($"{network}.show") - shownBefore));
            Assert.Equal((outcome, !isShown), (outcome, IsToldOfNoVideo));
            Recover(game, $"ads.fill {network}");
        }
        Assert.False(Button("Free rings")!.IsInteractable());
    }

    [Theory]
    [MemberData(nameof(Placements))]
    public void Each_placement_pays_once_for_a_video_that_was_watched(string placement)
    {
        foreach (string outcome in (string[])["watched", "skipped", "failed"])
        {
            BootedGame game = placement == "ticket" ? Viewer.Begin("clock.offset 7d", "clock.device 7d") : Viewer.Begin();
            (Action ask, Func<int> paid) = s_placements[placement](game);
            int before = paid();
            int closesBefore = game.Count("3rdPartyInactive");
            game.Service(s_outcomes[outcome]);
            ask();
            game.SitThroughAdvert();
            game.Pass(2.5);
            Assert.Equal((outcome, 1, outcome == "watched" ? 1 : 0), (outcome, game.Count("3rdPartyInactive") - closesBefore, paid() - before));
            Assert.Equal((outcome, outcome == "failed"), (outcome, IsToldOfNoVideo));
            Assert.True(GameState.GetMode() == GameState.Mode.Game || Scenes.FindAll<QVButton>().Any(button => button.IsInteractable()), outcome);
            bool isOfferedAgain = placement is "revive" or "mission" or "double rings" or "wheel" or "daily reward";
            if (outcome != "watched" && isOfferedAgain)
                AskAgain(game, ask, paid, before);
        }
    }

    [Theory]
    [InlineData("ads.fill all", 1)]
    [InlineData("ads.fill mas", 1)]
    [InlineData("ads.fill admob", 1)]
    [InlineData("ads.fill none", 0)]
    [InlineData("ads.show fail", 0)]
    [InlineData("network off", 0)]
    public void The_results_come_after_the_interstitial_and_nothing_plays_over_them(string line, int shown)
    {
        BootedGame game = Viewer.Begin();
        game.StartRun();
        game.Service(line);
        game.DieForGood();
        for (int frame = 0; frame < 5 * 60; frame++, game.Step())
            Assert.False(JXAds.IsShowingAdvert());
        Assert.Equal((shown, 1f), (Networks.Sum<string>(network => game.Services.Count($"{network}.show")), Audio.EffectVolume));
    }

    [Theory]
    [InlineData(-2)]
    [InlineData(1.8)]
    [InlineData(3)]
    public void The_run_goes_on_when_both_reward_and_close_have_come(double rewardAfterClose)
    {
        BootedGame game = Viewer.Begin("ads.view ask");
        Revive(game).Ask();
        if (rewardAfterClose < 0)
            Reward();
        game.Pass(2);
        Assert.Equal(GameState.Mode.PauseMenu, GameState.GetMode());
        game.Press(Key.Escape);
        if (rewardAfterClose > 0)
        {
            game.Pass(rewardAfterClose);
            Reward();
        }
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game, seconds: 1);
        Assert.Equal(1, PlayerStats.GetStat(VideoRevives_Run));

        game.Die();
        Assert.Null(Button("Watch"));

        static void Reward() => EventDispatch.GenerateEvent("OnEventAwarded", Shopping.Entry("VideosForRevives"));
    }

    [Fact]
    public void A_run_is_doubled_once_however_often_its_results_are_shown()
    {
        BootedGame game = Viewer.Begin();
        DoubleRings(game).Ask();
        game.SitThroughAdvert();
        game.Open(MenuEnums.menu_boosters);
        game.Open(MenuEnums.none);
        game.Pass(2);
        Assert.True(Shows(MenuEnums.menu_game_over));
        Assert.Null(Button("Double rings"));
    }

    [Fact]
    public void The_free_video_pays_two_star_rings_a_day_and_six_times_in_six_hours_also_across_crashes()
    {
        BootedGame game = Viewer.Begin();
        for (int video = 0; video < 6; video++)
        {
            game.Press("Free rings");
            game.SitThroughAdvert();
            game.Kill();
            game.Pass(3);
            game.CloseDialogs();
            Assert.False(Button("Free rings")!.IsInteractable());
            game.SkipTime("6m");
        }
        game.Pass(1);
        Assert.Equal((4 * 300, 2, false), (RingStorage.TotalBankedRings, RingStorage.TotalStarRings, Button("Free rings")!.IsInteractable()));
        Assert.StartsWith("05:2", Scenes.Find("Free rings/Caption")!.Need<Text>().Content);

        game.SkipTime("20h");
        game.Press("Free rings");
        game.SitThroughAdvert();
        Assert.Equal(3, RingStorage.TotalStarRings);
    }

    /// <summary>The offer stands as before.</summary>
    static void AskAgain(BootedGame game, Action ask, Func<int> paid, int before)
    {
        Recover(game, "ads.fill all");
        ask();
        game.SitThroughAdvert();
        game.Pass(1);
        Assert.Equal(1, paid() - before);
    }

    /// <summary>Puts the switches back, and has the networks load again.</summary>
    static void Recover(BootedGame game, string fill)
    {
        foreach (string line in (string[])["network on", "ads.show ok", "ads.view watch", "ads.fill none"])
            game.Service(line);
        game.Step(2);
        JXRewardedVideosManager.ShowVideo();
        game.SitThroughAdvert();
        DialogStack.HideDialog(NoVideoDialog);
        game.Service(fill);
        game.Pass(1.5);
    }

    static (Action Ask, Func<int> Paid) Revive(BootedGame game)
    {
        game.StartRun();
        game.Die();
        return (() => game.Press("Watch"), () => PlayerStats.GetStat(VideoRevives_Run));
    }

    static (Action Ask, Func<int> Paid) DoubleRings(BootedGame game)
    {
        game.StartRun();
        typeof(RingStorage).GetProperty(nameof(RingStorage.RunBankedRings))!.SetValue(null, 1);
        game.DieForGood();
        game.Pass(3);
        game.CloseDialogs();
        return (() => game.Press("Double rings"), () => RingStorage.TotalBankedRings);
    }

    static (Action Ask, Func<int> Paid) Wheel(BootedGame game)
    {
        game.Open(MenuEnums.menu_wheel_of_fortune);
        game.Press("Free spin");
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.CloseDialogs();
        game.Pass(3);
        return (() => game.Press("Video spin"), () => WheelOfFortuneSettings.Instance.countFreeSpin);
    }

    static (Action Ask, Func<int> Paid) SkipMission(BootedGame game)
    {
        game.Open(MenuEnums.menu_missions);
        game.Pass(3);
        return (() => Scenes.Find<MissionUI_BannerContent>()!.Trigger_SkipMission(), MissionTracker.GetNumCompletedMissions);
    }

    static (Action Ask, Func<int> Paid) DoubleDailyReward(BootedGame game)
    {
        game.SkipTime("24h");
        DailyRewards.NextRewardIndex = 2;
        game.Open(MenuEnums.menu_daily_rewards);
        game.Press("Claim");
        game.StepUntil(() => Button("Double") is not null);
        return (() => game.Press("Double"), () => game.Count("OnPlayerRewarded"));
    }

    static (Action Ask, Func<int> Paid) StoreRings(BootedGame game)
    {
        game.Open(MenuEnums.menu_store_free_rings);
        return (() => StoreEvents.Buy(Shopping.Entry("VideosForRings")), () => RingStorage.TotalBankedRings / 25);
    }

    static (Action Ask, Func<int> Paid) Upgrade(BootedGame game)
    {
        game.Open(MenuEnums.menu_store_upgrades);
        StoreContent.StoreEntry offered = StoreContent.StockList.First(entry => entry.Has(StoreContent.StoreEntry.State.RewardedAd));
        return (() => StoreEvents.Buy(offered), () => PowerUpsInventory.GetPowerUpLevel(offered.m_powerUpType, Carousel.FrontCharacter));
    }

    static (Action Ask, Func<int> Paid) Ticket(BootedGame game)
    {
        game.Open(MenuEnums.menu_main);
        game.StepUntil(FestiveEventManager.EventIsActiveAndLoaded);
        game.CloseDialogs();
        FestiveEventManager.Instance.TicketController.RemoveTickets(2);
        MenuTriggers.Instance.StartEventRun();
        return (() => game.Press("Video"), () => MenuTriggers.Instance.IsPreparing || FestiveEventManager.IsEventRun ? 1 : 0);
    }
}
