namespace Farlane.Tests;

public sealed class HudTest
{
    static bool IsHudShown => OverlaySystem.Instance.IsOpen("s_overlay_hud");

    [Fact]
    public void The_HUD_comes_five_seconds_into_a_run_and_at_once_after_a_pause()
    {
        BootedGame game = BootedGame.InRun();
        game.Pass(4.5);
        Assert.False(IsHudShown);
        game.StepUntil(() => IsHudShown, seconds: 1);
        Assert.Equal(["PrepareHudNewGame", "OnHudVisible(True)", "UpdateTrackMultiplier", "OnNewGameHudShown"], game.Events.Where(IsOfFirstShowing));

        Part<QVButton>("s_overlay_hud", "Pause").Submit();
        Assert.Equal((GameState.Mode.PauseMenu, false), (GameState.GetMode(), IsHudShown));
        GameState.RequestMode(GameState.Mode.Game);
        Assert.True(IsHudShown);
        Assert.Single(game.Events, "PrepareHudNewGame");
        Assert.Single(game.Events, "OnNewGameHudShown");

        static bool IsOfFirstShowing(string name) => name is "PrepareHudNewGame" or "OnHudVisible(True)" or "UpdateTrackMultiplier" or "OnNewGameHudShown";
    }

    [Fact]
    public void An_early_death_stops_the_delay_and_the_revive_ends_it()
    {
        BootedGame game = BootedGame.InRun();
        game.Pass(4);
        EventDispatch.GenerateEvent("OnKestroDeath");
        game.Pass(1.5);
        Assert.False(IsHudShown);

        EventDispatch.GenerateEvent("OnKestroResurrection");
        GameState.RequestMode(GameState.Mode.PauseMenu);
        GameState.RequestMode(GameState.Mode.Game);
        Assert.True(IsHudShown);
        Assert.Single(game.Events, "OnNewGameHudShown");
    }

    [Fact]
    public void A_pause_in_the_count_of_the_bank_multiplies_the_rings_only_once()
    {
        BootedGame game = WithHud();
        RingStorage.BankRingsAndIncreaseMult();
        RingStorage.BankRingsAndIncreaseMult();
        RingStorage.HeldRings = 37;
        OverlaySystem.Instance.ShowOverlay("s_overlay_ring_banking");
        Text tally = Part<Text>("s_overlay_ring_banking", "Tally"), badge = Part<Text>("s_overlay_ring_banking", "Multiplier");
        game.Pass(.85);
        Assert.Equal(("37", "x2"), (tally.Content, badge.Content));

        game.Pass(.5);
        PauseAndResume(game);
        game.StepUntil(() => game.Events.Contains("OnBankingFinished"), seconds: 2.1);
        Assert.Equal(("111", "x3"), (tally.Content, badge.Content));

        PauseAndResume(game);
        game.Pass(2.2);
        Assert.Single(game.Events, "OnBankingFinished");
    }

    [Fact]
    public void Enter_takes_one_head_start_and_the_dash_meter_waits_for_the_offer_to_go()
    {
        BootedGame game = BootedGame.InRun();
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.HeadStart, Carousel.FrontCharacter, 2, replaceInsteadOfAdding: true);
        HudDisplayOfGame.ShowHUD();
        game.Pass(.1);
        Assert.False(HudContent_DashMeterUGUI.Instance.IsVisible);

        game.Read(RunPages.Button("Head start")!);
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        game.Pass(1);
        Assert.Single(game.Events, "HeadStartActivated(False)");
        Assert.True(HudContent_DashMeterUGUI.Instance.IsVisible);
    }

    [Theory]
    [InlineData(200, 0, "OnStrafe")]
    [InlineData(0, 140, "OnJump")]
    public void A_swipe_over_the_offered_head_start_does_not_spend_it(float across, float up, string gesture)
    {
        BootedGame game = BootedGame.InRun();
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.HeadStart, Carousel.FrontCharacter, 1, replaceInsteadOfAdding: true);
        HudDisplayOfGame.ShowHUD();
        game.Pass(1);
        Vector2 middle = RunPages.Button("Head start")!.Need<RectTransform>().OnScreen.Centre, half = new(across / 2, up / 2);
        game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Began, middle - half)));

        // Where frames are long, the whole way lies in the last one.
        game.Window.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Moved, middle + half)));
        game.Happen(new WindowEvent.Touched(new Touch(0, Touch.Phase.Ended, middle + half)));
        Assert.Contains(gesture, game.Events);
        Assert.DoesNotContain("HeadStartActivated(False)", game.Events);

        // The results come while the runner still listens.
        HudDisplayOfGame.HideHud();
        game.Step();
        Assert.Equal(new Vector2(float.PositiveInfinity), Input.LongestSlip);
    }

    [Fact]
    public void A_meter_that_filled_before_the_HUD_came_can_be_fired()
    {
        BootedGame game = BootedGame.InRun();
        DashMeter.AutoFillByTime = true;
        game.StepUntil(() => IsHudShown);
        game.Pass(.5);
        Part<QVButton>("s_overlay_hud", "Dash button").Submit();
        game.Step(2);
        Assert.True(DashMeter.Instance.IsDashing);
        Assert.False(HudContent_DashMeterUGUI.Instance.DashButtonActive);
    }

    [Fact]
    public void The_plate_of_the_Space_key_starts_a_dash_on_the_ground_and_none_from_a_jump()
    {
        BootedGame game = BootedGame.InRun();
        DashMeter.AutoFillByTime = true;
        game.StepUntil(() => IsHudShown);
        game.Pass(.5);
        game.Press(Key.Up);
        game.StepUntil(() => Kestro.Tracker!.isJumping());
        QVButton plate = Part<QVButton>("s_overlay_hud", "Key");
        plate.Submit();
        game.StepUntil(() => !Kestro.Tracker!.isJumping());
        game.Step(2);
        Assert.False(DashMeter.Instance.IsDashing);
        plate.Submit();
        game.Step(2);
        Assert.True(DashMeter.Instance.IsDashing);
    }

    [Fact]
    public void Points_of_one_kind_add_up_in_one_label_and_those_of_another_stand_below_it()
    {
        BootedGame game = WithHud();
        ScoreTracker.Instance.AddToScore(750, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        game.Pass(.2);
        ScoreTracker.Instance.AddToScore(500, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        ScoreTracker.Instance.AddToScore(0, ScoreTracker.ScoreNotify.EnemyComboBonus, fromBoss: false);
        ScoreTracker.Instance.AddToScore(40, ScoreTracker.ScoreNotify.SpringBonus, fromBoss: false);
        Assert.Equal(["+1,250", "+40"], Labels());
        game.Pass(2.6);
        Assert.Empty(Labels());

        // Time goes on behind the revive page, but not behind the pause page.
        ScoreTracker.Instance.AddToScore(750, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        HudDisplayOfGame.HideHud();
        TimeScaler.Scale = 0;
        game.Pass(2.6);
        TimeScaler.Scale = 1;
        HudDisplayOfGame.ShowHUD();
        Assert.Equal(["+750"], Labels());
        HudDisplayOfGame.HideHud();
        game.Pass(2.6);
        HudDisplayOfGame.ShowHUD();
        Assert.Empty(Labels());

        static IEnumerable<string> Labels() => HudContent_FloatingScore.Instance.Object.GetAll<Text>(Reach.Children).ToArray()
            .OrderByDescending(label => label.Transform.Position.Y).Select(label => label.Content);
    }

    [Fact]
    public void One_lesson_shows_at_a_time_the_strike_s_outlasts_the_jump_before_it_and_none_asks_a_runner_who_dashes_to_dash()
    {
        BootedGame game = WithHud();
        OverlaySystem.Instance.ShowOverlay("s_overlay_ftue_gestures");
        (string Event, string[] Shown)[] course =
        [
            ("TutorialJumpBegin", ["Jump"]),
            ("TutorialGestureComplete", []),
            ("TutorialSkorrinJump", ["Leap"]),
            ("TutorialSkorrinTapBegin", ["Strike"]),
            ("TutorialGestureComplete", ["Strike"]),
            ("TutorialSkorrinTapEnd", []),
            ("TutorialCollectRings", ["Collect"]),
            ("TutorialPressToDash", ["Press to dash"]),
            ("InstantDash", []),
            ("TutorialPressToDash", []),
        ];
        foreach ((string name, string[] shown) in course)
        {
            EventDispatch.GenerateEvent(name);
            game.Pass(.35);
            Assert.Equal(shown, HudContent_TutorialGestures.Instance.Object.Children.Where(prompt => prompt.Active).Select(prompt => prompt.Name));
        }
    }

    [Theory]
    [InlineData(QVLanguageState.Language.English_US)]
    [InlineData(QVLanguageState.Language.Thai)]
    public void The_next_rival_s_panel_counts_the_missing_points_down_without_garbage(QVLanguageState.Language language)
    {
        BootedGame game = BootedGame.InRun();
        QVLanguage.State.ForceCurrentLanguage(language);
        Kestro.Tracker!.Invulnerable = true;
        HudDisplayOfGame.ShowHUD();
        ScoreTracker.Instance.AddToScore(2600, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        game.StepUntil(() => HudContent_FriendDisplay.Instance.IsFriendNear);

        // A test's boot preloads nothing, so the road pays for a first use meanwhile.
        game.Pass(1.5);

        Text toGo = Part<Text>("s_overlay_hud", "To go");
        string before = toGo.Content;
        Assert.Equal(0, game.BytesOf(30));
        Assert.NotEqual(before, toGo.Content);
        string missing = LanguageUtils.FormatNumber(HudContent_FriendDisplay.CurrentFriend!.Score - ScoreTracker.CurrentScore);
        Assert.Equal(QVLanguage.Strings.Format("REVIVE_REMAINING", missing), toGo.Content);
    }

    [Fact]
    public void A_rival_is_as_far_ahead_as_the_score_booster_leaves_him()
    {
        BootedGame game = BootedGame.InRun();
        Kestro.Tracker!.Invulnerable = true;
        HudDisplayOfGame.ShowHUD();
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Booster_ScoreMultiplier, Carousel.FrontCharacter, 1, replaceInsteadOfAdding: false);
        Boosters.TryActivateBooster(PowerUps.Type.Booster_ScoreMultiplier);
        ScoreTracker.Instance.AddToScore(2600, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        game.StepUntil(() => HudContent_FriendDisplay.Instance.IsFriendNear);
        long rivalsScore = HudContent_FriendDisplay.CurrentFriend!.Score;
        int missing = (int)ScoreTracker.PointsMissingTo(rivalsScore);
        Assert.Equal(QVLanguage.Strings.Format("REVIVE_REMAINING", missing), Part<Text>("s_overlay_hud", "To go").Content);

        ScoreTracker.Instance.AddToScore(missing, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        EventDispatch.GenerateEvent("OnGameFinished");
        Assert.True(missing > 0);
        Assert.InRange(ScoreTracker.CurrentScore, rivalsScore, rivalsScore + 2);
    }

    [Fact]
    public void A_rival_who_is_near_stays_after_a_pause()
    {
        BootedGame game = WithHud();
        ScoreTracker.Instance.AddToScore(2600, ScoreTracker.ScoreNotify.Normal, fromBoss: false);
        game.StepUntil(() => HudContent_FriendDisplay.Instance.IsFriendNear);
        string rival = HudContent_FriendDisplay.CurrentFriend!.ShownName;
        EventDispatch.GenerateEvent("PauseModeEnabled");
        EventDispatch.GenerateEvent("OnGameResume");
        Assert.Equal((rival, true), (HudContent_FriendDisplay.CurrentFriend?.ShownName, HudContent_FriendDisplay.Instance.IsFriendNear));
    }

    static HudDisplay HudDisplayOfGame => Scenes.Find<HudDisplay>()!;

    static BootedGame WithHud()
    {
        BootedGame game = BootedGame.InRun();
        Kestro.Tracker!.Invulnerable = true;
        HudDisplayOfGame.ShowHUD();
        game.Step();
        return game;
    }

    static void PauseAndResume(BootedGame game)
    {
        GameState.RequestMode(GameState.Mode.PauseMenu);
        game.Step(5);
        GameState.RequestMode(GameState.Mode.Game);
    }

    static T Part<T>(string overlay, string name) where T : Component
        => OverlaySystem.Instance.FindOverlayRoot(overlay)!.Object.GetAll<T>(Reach.AllChildren).ToArray().Single(part => part.Object.Name == name);
}
