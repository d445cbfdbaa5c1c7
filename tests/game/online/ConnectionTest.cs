namespace Farlane.Tests;

public class ConnectionTest
{
    [Theory]
    [InlineData("refuse", 500)]
    [InlineData("forged", 402)]
    [InlineData("unsigned", 402)]
    [InlineData("garbage", 402)]
    [InlineData("empty", 402)]
    [InlineData("code 0", 402)]
    [InlineData("cut", 99)]
    [InlineData("http 500", 99)]
    [InlineData("http 302", 402)]
    [InlineData("silent", 99)]
    public void When_every_call_goes_wrong_a_run_is_still_played(string answer, int code)
    {
        BootedGame game = BootedGame.WithServices($"fault api:* {answer}", $"fault log:* {answer}", $"fault cdn:* {answer}");
        MenuTriggers.Instance.Trigger_StartGame();
        game.WaitForRun();
        game.StepUntil(() => game.Warnings.Exists(warning => warning.StartsWith("ConnectError")));

        Assert.EndsWith($"code: {code}", game.Warnings.First(warning => warning.StartsWith("ConnectError")));
        Assert.False(DCTimeValidation.TrustedTime);
    }

    /// <summary>Players send it with a report, and whoever knows an id can log in with it.</summary>
    [Fact]
    public void The_log_holds_neither_the_players_ids_nor_his_mail()
    {
        BootedGame game = BootedGame.InMenu();
        string player = API.Instance.PlayerId!;
        game.Service("inbox.send 1|Hello|A private word|Wumcoin*5");
        game.Service($$"""fault api:/api/device/ short {"code":"0","player_id":"{{player}}","scope_id":"G-1001"} times 1""");
        API.Instance.Disconnect();
        game.StepUntil(() => game.Warnings.Exists(warning => warning.StartsWith("Invalid server message")));
        game.StepUntil(() => game.Infos.Exists(info => info.Contains("\"quantity\":5")), seconds: 60);
        byte[] preferences = game.Profile.Read("user/preferences.json");
        game.Profile.Write("user/preferences.json", preferences[..(preferences.Length / 2)]);
        game.Kill();

        string log = string.Join('\n', game.Infos.Concat(game.Warnings));
        Assert.Contains("preferences.json cannot be read", log);
        Assert.All([player, "G-1001", "A private word"], secret => Assert.DoesNotContain(secret, log));
    }

    /// <summary>The first is a laptop that has slept.</summary>
    [Theory]
    [InlineData("+8h", 8 * 3600)]
    [InlineData("-2d", -2 * 86400)]
    public void The_devices_clock_moves_the_time_of_day_but_not_the_next_connect(string change, int seconds)
    {
        BootedGame game = BootedGame.WithServices("fault api:/api/device/ refuse times 3");
        game.Service($"clock.device {change}");
        List<int> moments = [];
        for (int tries = 2; tries <= 4; tries++)
        {
            game.StepUntil(() => game.Services.Count("api:/api/device/") == tries, seconds: 31);
            moments.Add((int)Time.RealNow);
            Assert.InRange(API.Time - Backend.Noon - seconds - Time.RealNow, -1, 1);
        }
        game.Pass(.1);

        Assert.InRange(moments[1] - moments[0], 20, 21);
        Assert.InRange(moments[2] - moments[1], 30, 31);
        Assert.True(API.Instance.IsConnect);
    }

    [Fact]
    public void A_game_that_is_closed_while_the_player_is_on_the_menu_says_so_there()
    {
        BootedGame game = BootedGame.InMenu();
        game.Service("flag killSwitch/enabled true");
        FeatureState.Restart();
        game.StepUntil(() => DialogStack.ShowingDialog == "Server Kill Switch Dialog");
    }

    [Fact]
    public void Deleted_data_stays_deleted_and_the_device_stays_the_same()
    {
        BootedGame game = BootedGame.InMenu();
        string? player = API.Instance.PlayerId;
        StorePurchases.RequestReward("character_zumbo", 1, 0, StorePurchases.ShowDialog.No, "test");
        Carousel.FrontCharacter = Characters.Type.Zumbo;
        RingStorage.TotalStarRings = 77;
        PlayerStats.IncreaseStat(PlayerStats.StatNames.TempleVisits_Total, 1000);
        Scenes.Find<AchievementTracker>()!.CheckAllAchievements(ignoreComplete: true);
        game.Pass(.5);
        int? code = null;
        API.Instance.CloudSave("d", "{}", (_, _, _) => API.Instance.CloudDeleteData("d", (answer, _, _) => code = answer));
        game.StepUntil(() => code is not null && GameState.IsSettled);
        game.Restart();

        Assert.Equal((0, player), (code, API.Instance.PlayerId));
        Assert.InRange(RingStorage.TotalStarRings, 0, 10);
        Assert.Equal((Characters.Type.Kestro, false), (Carousel.FrontCharacter, CharacterState.CharacterUnlocked(Characters.Type.Zumbo)));
        Assert.Equal((int)AchievementTracker.Achievement.State.ValidOnPlatform, PropertyStore.ActiveProperties.GetInt("AchievementState_Adventurer"));
    }

    [Fact]
    public void The_settings_alone_send_the_game_to_another_host()
    {
        var files = new MemoryFiles { ["user/settings.json"] = """{ "ProductionApiHost": "https://api.example.org/" }""" };
        var internet = new EmptyWeb();
        var services = new ScriptedServices();
        Startup.Begin(new Surroundings
        {
            Files = new ProfileOverContent(files),
            Window = new NoWindow(),
            Clock = new SteppedClock(),
            Internet = internet,
            Services = services.Home,
            Log = _ => { },
        });
        FarlaneGame.Boot();
        while (!GameState.IsSettled && Time.RealNow < 20)
            Loop.Step();

        Assert.Contains(internet.Sent, request => request.Address == "https://api.example.org/api/release/10113000/");
        Assert.All(internet.Sent, request => Assert.StartsWith("https://api.example.org/", request.Address));
        Assert.Equal(0, services.Count("api:*"));
    }

    [Theory]
    [InlineData(QVLanguageState.Language.English_UK, "english=A;english_us=B", "B")]
    [InlineData(QVLanguageState.Language.Portuguese_Brazil, "english=A;portuguese=P", "P")]
    [InlineData(QVLanguageState.Language.German, "english=A=1;portuguese=P", "A=1")]
    [InlineData(QVLanguageState.Language.French, "nonsense;FRENCH=F", "F")]
    [InlineData(QVLanguageState.Language.Chinese_Traditional, "chinese=C", "Not available")]
    [InlineData(QVLanguageState.Language.Chinese_Traditional, "chinese=C;chinese_traditional=T", "T")]
    [InlineData(QVLanguageState.Language.Chinese_Simplified, "chinese_traditional=T;chinese=C", "C")]
    public void A_server_message_comes_in_the_players_language_or_else_in_English(QVLanguageState.Language language, string sent, string shown)
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()) }));
        QVLanguage.State.ForceCurrentLanguage(language);
        Assert.Equal(shown, Dialog_ServerMessage.Translate(sent.Split(';')));
    }
}
