namespace Farlane.Tests;

public class BootTest
{
    const string Flags = "state_default.lson", Tests = "abtesting_default.lson";

    [Theory]
    [InlineData("no server", 5)]
    [InlineData("no network", 5)]
    [InlineData("silent server", 14)]
    public void The_menu_is_reached_with_the_built_in_values(string trouble, int seconds)
    {
        BootedGame game = BootedGame.InMenu(trouble == "silent server" ? new ConfigServer() : new EmptyWeb { IsOnline = trouble == "no server" });
        Assert.Equal(GameState.Mode.Menu, GameState.GetMode());
        Assert.InRange(Time.RealNow, 0, seconds);
        Assert.Equal((false, 3), (FeatureState.Valid, ABTesting.GetTestValueAsInt(ABTesting.Tests.GRANTOO_NumberOfRuns)));
        Assert.Equal(trouble != "no network", Internet.ConnectionAvailable());
        Assert.DoesNotContain("ABTestingReady", game.Events);
        Assert.All(game.Warnings, warning => Assert.StartsWith("ConnectError", warning));
    }

    [Fact]
    public void The_servers_values_hold_and_outlast_its_silence_in_a_reset_from_the_pause()
    {
        var server = new ConfigServer { [Flags] = "[a]\non = YES\nsize = big", [Tests] = "[ab]\nrevive_videosperrun = 2.7\nvkr_brag = many" };
        BootedGame game = BootedGame.InMenu(server);
        MenuTriggers.Instance.Trigger_StartGame();
        game.StepUntil(() => GameState.GetMode() == GameState.Mode.Game);
        GameState.RequestMode(GameState.Mode.PauseMenu);
        server.Clear();
        MenuTriggers.Instance.Trigger_QuitMidGame();
        game.StepUntil(() => GameState.IsSettled, seconds: 7);

        Assert.Equal((true, 4), (FeatureState.GetBoolWithDefault(false, "A", "On"), FeatureState.GetIntWithDefault(4, "a", "size")));
        Assert.Equal((2, 1), (ABTesting.GetTestValueAsInt(ABTesting.Tests.REVIVE_VideosPerRun), ABTesting.GetTestValueAsInt(ABTesting.Tests.VKR_Brag)));
    }

    [Fact]
    public void The_sound_stays_off_after_a_crash()
    {
        BootedGame game = BootedGame.InMenu();
        MenuOptionsPanel.Instance.Trigger_ToggleMusicVolume();
        game.Pass(.1);
        game.Kill();
        MenuOptionsPanel.Instance.Trigger_ToggleSFXVolume();
        game.Pass(.1);
        game.Kill();
        Assert.Equal((false, false), (Audio.MusicEnabled, Audio.SFXEnabled));
    }

    [Fact]
    public void A_restart_finds_the_settings_and_nothing_else_of_the_game_before()
    {
        BootedGame game = BootedGame.InRun();
        Audio.MusicEnabled = false;
        TimeScaler.EditorScale = 0;
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.Thai);
        game.Happen(new WindowEvent.Closed());
        Assert.True(App.IsQuitting);

        game.Restart();
        Assert.Equal((false, true, QVLanguageState.Language.Thai), (Audio.MusicEnabled, Audio.SFXEnabled, QVLanguage.State.CurrentLanguage));
        Assert.Equal((GameState.Mode.Menu, 1), (GameState.GetMode(), Time.Scale));
        Assert.Equal(2, PlayerStats.GetStat(PlayerStats.StatNames.NumberOfGamingSessions_Total));
    }

    [Fact]
    public void A_newcomer_is_restricted_until_he_declares_an_age_that_is_enough()
    {
        BootedGame game = BootedGame.ForNewcomer(new ConfigServer { [Flags] = "[age_gate_restrictions]\nrewarded = false", [Tests] = "" });
        Assert.DoesNotContain("AgeConfirmed", game.Events);
        Assert.True(Dialog_AgeGate.IsOnDialogStack);
        Assert.False(AgeGateController.Instance.CooldownIsActive);

        AgeGateController.Instance.PlayerConfirm_Age(15, "None");
        game.Restart();
        Assert.Contains("AgeConfirmed", game.Events);
        Assert.True(AgeGateController.Instance.CooldownIsActive);
        Assert.Equal([true, false, true], Restricted());

        AgeGateController.Instance.PlayerConfirm_Age(16, "None");
        Assert.Equal([false, false, true], Restricted());

        // The clock had run ahead.
        game.Clock.UtcNow -= TimeSpan.FromDays(99);
        Assert.False(AgeGateController.Instance.CooldownIsActive);
    }

    [Fact]
    public void Where_the_server_switches_the_age_gate_off_nobody_is_asked_or_restricted()
    {
        BootedGame.ForNewcomer(new ConfigServer { [Flags] = "[age_gating]\nenabled = no", [Tests] = "" });
        Assert.False(Dialog_AgeGate.IsOnDialogStack);
        Assert.Equal([false, false, true], Restricted());
    }

    [Theory]
    [InlineData("scenes/s_store.xml", "s_store")]
    [InlineData("textures/world/grass/pavement.raw", "models or pictures")]
    public void A_damaged_file_ends_the_boot_with_a_message(string lost, string part)
    {
        var content = new ProfileOverContent(new MemoryFiles());
        var errors = new List<string>();
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new Without(lost, content), Log = line => errors.Add(line.Text) }));
        FarlaneGame.Boot(preloads: true);
        while (Time.RealNow < 4)
            Loop.Step();
        Assert.Contains(Scenes.FindAll<Text>(), text => text.Content.Contains(part));
        Assert.Contains(errors, error => error.Contains(Path.GetFileNameWithoutExtension(lost)));
    }

    static IEnumerable<bool> Restricted()
        => new[] { AgeRestriction.RestrictedFeature.Adverts, AgeRestriction.RestrictedFeature.Rewarded, AgeRestriction.RestrictedFeature.Facebook }
            .Select(AgeRestriction.IsRestricted);

    sealed class Without(string lost, IFiles files) : IFiles
    {
        public bool Exists(string name) => name != lost && files.Exists(name);
        public byte[] Read(string name) => files.Read(name);
        public IReadOnlyList<string> List(string folder) => files.List(folder);
        public void Write(string name, ReadOnlySpan<byte> bytes) => files.Write(name, bytes);
        public void Delete(string name) => files.Delete(name);
    }
}
