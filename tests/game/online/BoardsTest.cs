using Farlane.Services;
using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class BoardsTest
{
    const string RewardCall = "api:/api/leaderboard/reward/";

    static LeaderboardManager Manager => LeaderboardManager.Instance;
    static LeaderboardManager.LeaderboardEntry? OwnRow => Manager.PlayerRankInfoes[LeaderboardManager.Weekly];
    static IEnumerable<UserMessageData> Prizes => MailboxManager.Instance.inboxData.Where(mail => mail.title == "###MAIL_PRIZE_TITLE");

    [Fact]
    public void A_past_week_of_the_rivals_can_always_be_worked_out_again()
    {
        Assert.Equal(12205244344161611602, Rivals.Draw(105, 0, 0));
        Assert.Equal((1_050_000, 3_000_000, 525), (Rivals.Weekly(105, 43_200, 3), Rivals.Weekly(105, 604_800, 3), Rivals.Weekly(105, 604_800, 116)));
        Assert.Equal((3_120_000, 704), (Rivals.AllTime(0), Rivals.AllTime(119)));
    }

    [Fact]
    public void A_week_ends_in_one_prize_also_when_the_first_request_is_lost_and_another_is_made()
    {
        BootedGame game = Ranked(7300);
        Assert.Equal(69, OwnRow!.rank);
        Assert.Equal([7548, 7300, 7020], Manager.EntriesWeekAround[4..7].Select(row => row.score));

        game.Service($"fault {RewardCall} forged times 1");
        game.SkipTime("7d");
        game.StepUntil(() => game.Services.Count(RewardCall, "board_version=105", "rank=83") == 1);
        game.Pass(1);
        Manager.GetLeaderboardsInfo();
        game.Pass(1);
        UserMessageData prize = Assert.Single(Prizes);
        Assert.StartsWith("Number 84 ", MailboxManager.CheckLocalizableString(prize.content));
        Assert.Equal([("Wumcash", 2), ("Wumcoin", 500)], prize.gifts.Select(gift => (gift.item, gift.quantity)));

        game.Restart();
        game.Pass(3);
        Assert.Equal((2, 0), (game.Services.Count(RewardCall), Manager.GetHighScoreWeek()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_waits_for_a_player_who_stays_away_for_a_month_and_may_come_back_on_another_device(bool isOther)
    {
        BootedGame game = Ranked(7300);
        game.Service("clock.offset 35d");
        if (isOther)
            game.ChangeDevice(isNewcomer: false);
        else
            game.Restart();
        game.Pass(3);
        Assert.Single(Prizes);
    }

    [Fact]
    public void Two_players_of_one_device_each_get_their_prize()
    {
        BootedGame game = Ranked(7300);
        game.Service("account G-2002 Other");
        game.Restart();
        game.StepUntil(() => OwnRow is { score: 0 });
        Manager.ReportScore(8200);
        game.StepUntil(() => OwnRow!.score == 8200);
        game.SkipTime("7d");
        game.Pass(3);
        Assert.Single(Prizes);

        game.Service("account G-1001 Courier");
        game.Restart();
        game.Pass(3);
        Assert.Single(Prizes);
    }

    [Fact]
    public void A_run_that_ends_in_a_new_week_counts_there_though_last_weeks_score_was_higher()
    {
        BootedGame game = Ranked(7300);
        game.Service("fault gamebackend.* refuse");
        game.SkipTime("7d");
        Manager.ReportScore(900);
        game.Service("fault gamebackend.* off");
        game.StepUntil(() => OwnRow?.score == 900);
        Assert.Equal(7300, Manager.PlayerRankInfoes[LeaderboardManager.AllTime]!.score);
        Assert.Equal(1, game.Services.Count("api:/api/leaderboard/score/", "board_name=alltime,weekly", "score=7300,900"));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void A_score_that_was_reached_without_a_connection_is_reported_when_there_is_one(bool isAwayFromTheStart, bool isClosed)
    {
        BootedGame game = isAwayFromTheStart ? BootedGame.WithServices("network off") : Ranked(100);
        game.Service("network off");
        Manager.ReportScore(900);
        game.Pass(1);
        if (isClosed)
            game.Restart();
        game.Service("network on");
        game.StepUntil(() => PlayFabManager.IsLoggedIn, seconds: 70);
        if (!isAwayFromTheStart && !isClosed)
            ComeBackToMenu(game);
        game.StepUntil(() => OwnRow?.score == 900);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_score_that_was_reached_without_a_connection_does_not_count_for_the_next_week(bool isAwayFromTheStart)
    {
        BootedGame game = isAwayFromTheStart ? BootedGame.WithServices("network off") : Ranked(100);
        game.Service("network off");
        PropertyStore.characterSave.scoreTracker.highestScore = 900;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        Manager.ReportScore(900);
        game.Service("clock.offset 7d");
        game.Service("clock.device 7d");
        game.Step();
        Manager.ReportScore(200);
        game.Service("network on");
        game.StepUntil(() => PlayFabManager.IsLoggedIn, seconds: 70);
        ComeBackToMenu(game);
        game.StepUntil(() => Manager.PlayerRankInfoes[LeaderboardManager.AllTime]?.score == 900);
        game.Pass(1);
        Assert.Equal(200, Manager.GetHighScoreWeek());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_run_whose_game_ends_before_the_results_is_reported_at_the_next_start(bool isKilled)
    {
        BootedGame game = BootedGame.InRun();
        ScoreTracker.Instance.AddToScore(900, ScoreTracker.ScoreNotify.None, fromBoss: false);
        RingStorage.TotalStarRings = 1;
        game.Die();
        if (isKilled)
        {
            game.Press("End run");
            game.Kill();
        }
        else
            game.Restart();
        game.StepUntil(() => OwnRow?.score >= 900);
    }

    [Fact]
    public void A_score_still_waits_when_the_game_is_closed_before_the_server_has_answered()
    {
        BootedGame game = Ranked(100);
        game.Service("fault api:/api/leaderboard/score/ refuse");
        Manager.ReportScore(900);
        game.Pass(1);
        game.Service("http.delay 9000");
        ComeBackToMenu(game);
        game.Pass(1);
        game.Service("http.delay 50");
        game.Service("fault api:/api/leaderboard/score/ off");
        game.Restart();
        game.StepUntil(() => OwnRow?.score == 900);
    }

    [Fact]
    public void A_slow_server_gets_a_score_once()
    {
        BootedGame game = Ranked(100);
        game.Service("http.delay 3000");
        Manager.ReportScore(900);
        ComeBackToMenu(game);
        game.StepUntil(() => OwnRow!.score == 900);
        Assert.Equal(1, game.Services.Count("api:/api/leaderboard/score/", "score=900,900"));
    }

    [Fact]
    public void A_best_score_that_was_never_reported_reaches_the_all_time_board_with_the_next_one()
    {
        BootedGame game = Ranked(100);
        PropertyStore.characterSave.scoreTracker.highestScore = 7300;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        Manager.ReportScore(900);
        game.StepUntil(() => OwnRow?.score == 900);
        Assert.Equal(1, game.Services.Count("api:/api/leaderboard/score/", "score=7300,900"));
    }

    [Fact]
    public void Nobody_reports_a_score_for_another_profile()
    {
        BootedGame game = Ranked(100);
        bool? isTaken = null;
        API.Instance.ReportLeaderboardScore("RIVAL-3", ["weekly"], [5], [105], success => isTaken = success);
        game.StepUntil(() => isTaken is not null);
        Assert.False(isTaken);
    }

    [Fact]
    public void A_board_pages_to_its_end_and_then_scrolls_without_allocating()
    {
        BootedGame game = Ranked(7300);
        MenuStack.MoveToPage(MenuEnums.menu_leaderboard_overall, false);
        game.Pass(1);
        EndlessList list = Scenes.Find("Weekly list")!.Need<EndlessList>();
        for (int row = 0; row < 140; row++)
        {
            list.ScrollTo(row);
            game.Step(3);
        }
        Assert.Equal(Enumerable.Range(0, Rivals.Count + 1), Manager.LeaderboardEntries[LeaderboardManager.Weekly]!.Select(row => row.rank));
        Assert.Equal(Rivals.Count + 1, list.Count);

        list.View!.Velocity = new Vector2(0, -4000);
        float place = list.View.Place.Y;
        Assert.Equal(0, game.BytesOf(60));
        Assert.True(list.View.Place.Y > place + .03f);
    }

    [Fact]
    public void A_board_opens_at_the_players_place_also_beyond_its_first_page_and_when_he_comes_back_to_it()
    {
        BootedGame game = Ranked(7300);
        foreach (string neighbour in (string[])["7,548", "7,020"])
        {
            game.Open(MenuEnums.menu_leaderboard_overall);
            game.Pass(1);
            Assert.Contains(Scenes.FindAll<Text>(), label => label.Content == neighbour);
            Scenes.Find("Weekly list")!.Need<EndlessList>().ScrollTo(0);
            game.Open(MenuEnums.menu_main);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_the_results_he_climbs_from_his_old_place_to_the_new_one_which_a_press_shows_at_once(bool isPressed)
    {
        BootedGame game = Ranked(300);
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        ScoreTracker.Instance.AddToScore(7300, ScoreTracker.ScoreNotify.None, fromBoss: false);
        game.DieForGood();
        Assert.Equal("114", Says("Own/Rank"));

        game.StepUntil(() => int.Parse(Says("Own/Rank")) is > 71 and < 114);
        if (isPressed)
            game.Press(Key.Down);
        for (int step = 0; step < 60; step++)
        {
            game.Step();
            int[] ranks = [.. Scenes.Find("Own")!.Parent!.Children.Where(row => row.Active).OrderByDescending(row => ((RectTransform)row.Transform).OnScreen.Y)
                .Select(row => int.Parse(row.Find("Rank")!.Need<Text>().Content))];
            Assert.Equal(ranks.Distinct().Order(), ranks);
        }
        Assert.Equal("70", Says("Own/Rank"));
    }

    [Fact]
    public void A_pull_at_the_end_of_a_board_asks_again_for_a_page_that_failed()
    {
        BootedGame game = Ranked(7300);
        MenuStack.MoveToPage(MenuEnums.menu_leaderboard_overall, false);
        game.Pass(1);
        game.Service("fault gamebackend.board refuse");
        EndlessList list = Scenes.Find("Weekly list")!.Need<EndlessList>();
        int firstPage = list.Count;
        list.ScrollTo(firstPage);
        game.Pass(1);

        game.Service("fault gamebackend.board off");
        list.WhenPulled!(true);
        game.StepUntil(() => list.Count > firstPage);
    }

    [Fact]
    public void The_game_backend_keeps_data_and_scores_and_tells_the_time()
    {
        BootedGame game = Ranked(100);
        List<string> answers = [];
        PlayFabManager.SetPlayerData(new Dictionary<string, string> { ["colour"] = "blue" }, () =>
            PlayFabManager.GetPlayerData(["colour", "none"], data => answers.Add(string.Join(',', data))));
        PlayFabManager.SetLeaderboardScore(["weekly"], [7300], isKept => PlayFabManager.SetLeaderboardScore(["weekly"], [200], _ =>
            PlayFabManager.GetPlayerLeaderboardScore(["weekly"], scores => answers.Add($"{isKept} {scores[0]}"))));
        PlayFabManager.GetUTC(now => answers.Add($"{now:yyyy-MM-dd}"));
        PlayFabManager.GetProfile();
        PlayFabManager.CallCloudScript();
        game.Pass(2);

        Assert.Equal(["2026-01-05", "True 7300", "[colour, blue]"], answers.Order(StringComparer.Ordinal));
        Assert.Equal((1, 1), (game.Services.Count("gamebackend.profile"), game.Services.Count("gamebackend.script")));
        Assert.Empty(game.Warnings);
    }

    [Fact]
    public void The_rivals_on_the_road_are_ranked_with_the_player_and_named_by_texts_or_the_games_service()
    {
        BootedGame game = BootedGame.InMenu();
        LeaderboardTable.LeaderboardEntry[] authored =
        [
            new() { UserId = "G-1001", Score = 300 },
            new() { UserId = "1", UserName = "LEADERBOARD_DUMMY_1", Score = 500 },
        ];
        List<LeaderboardTable.LeaderboardEntry> rows = new LeaderboardDummyDataSO(authored).GenerateProcessedEntries();
        Assert.Equal([QVLanguage.Strings.GetString("LEADERBOARD_DUMMY_1"), ""], rows.Select(row => row.UserName));

        var table = new LeaderboardTable();
        table.Rank(authored);
        bool isComplete = false;
        table.LoadDataDetail(() => isComplete = true);
        game.StepUntil(() => isComplete);
        Assert.Equal("Courier", table.ListEntry[1].UserName);
        table.ClearData();
        Assert.Empty(table.ListEntry);
    }

    [Fact]
    public void An_avatar_that_a_profile_names_by_an_address_is_fetched_once_and_over_https_only()
    {
        var host = new PictureHost();
        BootedGame game = BootedGame.InMenu(host);
        MenuLeaderboardOverall page = Scenes.Find<MenuLeaderboardOverall>(evenInactive: true)!;
        List<bool> hasPicture = [];
        foreach (string url in (string[])["https://example.org/a.png", "http://example.org/a.png", "local/3", "local/99", "https://example.org/a.png"])
        {
            page.GetTexture(url, (_, texture) => hasPicture.Add(texture is not null));
            game.Step(5);
        }
        Assert.Equal([true, false, true, false, true], hasPicture);
        Assert.Equal(1, host.Served);
    }

    [Fact]
    public void A_login_that_failed_is_told_on_the_page_and_made_again_at_the_menu()
    {
        BootedGame game = BootedGame.WithServices("fault gamebackend.login refuse");
        game.Pass(1);
        Assert.True(Manager.IsUnreachable(LeaderboardManager.Weekly));

        game.Service("fault gamebackend.login off");
        ComeBackToMenu(game);
        game.StepUntil(() => OwnRow is not null, seconds: 3);
    }

    [Fact]
    public void A_score_waits_for_the_player_who_reached_it_while_another_uses_the_device()
    {
        BootedGame game = Ranked(100);
        game.Service("fault api:/api/leaderboard/score/ refuse");
        Manager.ReportScore(900);
        game.Pass(1);
        game.Service("account G-2002 Other");
        game.Restart();
        game.StepUntil(() => OwnRow is { score: 0 });
        game.Service("fault api:/api/leaderboard/score/ off");
        ComeBackToMenu(game);
        game.Pass(1);
        Assert.Equal(0, OwnRow!.score);

        // The other one's record lies here until the first one's save has come.
        PropertyStore.characterSave.scoreTracker.highestScore = 7300;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        game.Service("fault api:/api/data/load/ delay 2000");
        game.Service("account G-1001 Courier");
        game.Restart();
        game.StepUntil(() => OwnRow?.score == 900);
        Assert.Equal(900, Manager.PlayerRankInfoes[LeaderboardManager.AllTime]!.score);
    }

    [Fact]
    public void A_new_account_takes_over_the_save_of_the_device_but_not_its_record_on_the_board()
    {
        BootedGame game = Ranked(100);
        PropertyStore.characterSave.scoreTracker.highestScore = 7300;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        game.Service("account G-2002 Other");
        game.Restart();
        game.StepUntil(() => Community.Instance.currentCloudSaveState == Community.CloudSaveState.Complete && OwnRow is { score: 0 });
        Manager.ReportScore(900);
        game.StepUntil(() => OwnRow!.score == 900);
        game.Pass(1);
        Assert.Equal((7300, 900), (ScoreTracker.HighScore, Manager.PlayerRankInfoes[LeaderboardManager.AllTime]!.score));
    }

    [Fact]
    public void Whoever_signs_in_late_and_keeps_the_save_of_his_device_keeps_its_record_for_the_board()
    {
        BootedGame game = Ranked(100);
        RingStorage.TotalStarRings = 20;
        Community.ReSyncData();
        game.Pass(2);
        game.Service("games.signin refuse");
        game.ChangeDevice(isNewcomer: false);
        game.StepUntil(() => OwnRow is not null);
        PropertyStore.characterSave.scoreTracker.highestScore = 7300;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 5);
        Manager.ReportScore(7300);
        game.StepUntil(() => OwnRow!.score == 7300);

        game.Service("games.signin ok");
        Community.Instance.ForceSocialAuthenticate();
        game.Pass(1);
        game.Restart();
        game.StepUntil(() => DialogStack.IsDialogShown);
        Community.Instance.StartRoutine(Community.Instance.Keep(Dialog_CloudConflict.RecommendedSaveGame.Local));
        game.StepUntil(() => Community.Instance.currentCloudSaveState == Community.CloudSaveState.Complete);
        Manager.ReportScore(900);
        game.StepUntil(() => Manager.PlayerRankInfoes[LeaderboardManager.AllTime]!.score == 7300);
    }

    [Fact]
    public void A_record_from_before_the_first_connection_reaches_the_board_of_whoever_connects_first_even_weeks_later()
    {
        BootedGame game = Ranked(100);
        game.Service("network off");
        game.ChangeDevice(isNewcomer: false);
        Manager.ReportScore(7300);
        game.Service("clock.offset 7d");
        game.Service("fault api:/api/leaderboard/score/ refuse");
        game.Service("network on");
        game.Restart();
        game.StepUntil(() => OwnRow is not null, seconds: 70);
        game.Pass(1);
        game.Service("fault api:/api/leaderboard/score/ off");
        foreach ((string account, int score) in ((string, int)[])[("G-2002 Other", 0), ("G-1001 Courier", 7300)])
        {
            game.Service($"account {account}");
            game.Restart();
            game.StepUntil(() => OwnRow is not null);
            game.Pass(3);
            Assert.Equal(score, Manager.PlayerRankInfoes[LeaderboardManager.AllTime]!.score);
        }
    }

    [Fact]
    public void A_newcomers_first_score_waits_until_his_login_is_complete()
    {
        BootedGame game = BootedGame.WithServices("fault gamebackend.name refuse");
        game.Pass(1);
        Manager.ReportScore(900);
        game.Service("fault gamebackend.name off");
        ComeBackToMenu(game);
        game.StepUntil(() => PlayFabManager.IsLoggedIn);
        game.Pass(1);
        ComeBackToMenu(game);
        game.StepUntil(() => OwnRow?.score == 900, seconds: 3);
    }

    [Fact]
    public void A_newcomers_login_may_be_complete_before_his_save_is_loaded()
    {
        BootedGame game = BootedGame.InMenu();
        game.Service("account G-2002 Newcomer");

        // A machine on which loading takes long.
        game.Clock.Step = .2;
        game.ChangeDevice(isNewcomer: true);
        game.StepUntil(() => OwnRow is not null);
    }

    [Fact]
    public void A_board_that_could_not_be_reached_comes_by_itself_as_soon_as_it_can()
    {
        BootedGame game = Ranked(100);
        game.Service("fault gamebackend.board refuse");
        game.Open(MenuEnums.menu_leaderboard_overall);
        game.Pass(6);
        Assert.True(Manager.IsUnreachable(LeaderboardManager.Weekly));

        game.Service("fault gamebackend.board off");
        game.StepUntil(() => !Manager.IsUnreachable(LeaderboardManager.Weekly), seconds: 6);
    }

    [Fact]
    public void A_start_without_a_connection_keeps_the_players_name_and_avatar()
    {
        BootedGame game = BootedGame.WithServices();
        game.StepUntil(() => PlayFabManager.IsLoggedIn);
        PlayFabManager.SetAvatarUrl("local/7");
        PlayFabManager.SetPlayerName("Maro", onDone: null);
        game.StepUntil(() => PlayFabManager.DisplayName == "Maro");

        game.Service("network off");
        game.Restart();
        game.Pass(1);
        Assert.Equal((false, "Maro", "local/7"), (PlayFabManager.IsLoggedIn, PlayFabManager.DisplayName, PlayFabManager.AvatarUrl));
    }

    [Theory]
    [InlineData("login")]
    [InlineData("board", "around")]
    public void The_menu_shows_the_best_score_of_all_while_the_boards_cannot_be_reached(params string[] requests)
    {
        BootedGame game = BootedGame.WithServices([.. requests.Select(request => $"fault gamebackend.{request} refuse")]);
        PropertyStore.characterSave.scoreTracker.highestScore = 500;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
        ComeBackToMenu(game);
        game.Pass(2);
        Assert.Equal(("500", false), (MenuMainMenu.Instance.m_highScoreText, MenuMainMenu.Instance.m_isWeekKnown));

        foreach (string request in requests)
            game.Service($"fault gamebackend.{request} off");
        ComeBackToMenu(game);
        game.StepUntil(() => MenuMainMenu.Instance.m_highScoreText == "0", seconds: 3);
    }

    [Fact]
    public void The_menu_lets_go_of_a_weeks_score_when_the_week_ends()
    {
        BootedGame game = Ranked(7300);

        // To the last minute of the week.
        game.SkipTime("9359m");
        ComeBackToMenu(game);
        game.Pass(1);
        Assert.Equal(("7,300", true), (MenuMainMenu.Instance.m_highScoreText, MenuMainMenu.Instance.m_isWeekKnown));
        game.Service("clock.offset +1m");
        game.StepUntil(() => MenuMainMenu.Instance.m_highScoreText == "0");
    }

    static void ComeBackToMenu(BootedGame game)
    {
        MenuStack.MoveToPage(MenuEnums.menu_options, false);
        game.Pass(1);
        game.Press(Key.Escape);
    }

    static BootedGame Ranked(int score)
    {
        BootedGame game = BootedGame.WithServices("inbox.return off");
        game.StepUntil(() => OwnRow is not null);
        game.Pass(1);
        Manager.ReportScore(score);
        game.StepUntil(() => OwnRow!.score == score);
        return game;
    }

    sealed class PictureHost : IWeb
    {
        public int Served { get; private set; }
        public bool IsOnline => true;

        public void Send(WebRequest request)
        {
            if (new Uri(request.Address).Host != "example.org")
                return;
            Served++;
            Loop.Post(() =>
            {
                request.Receive(new PlainPictures().EncodePng(1, 1, [7]));
                request.Finish(200, null);
            });
        }
    }
}
