using System.Text;

namespace Farlane.Tests;

/// <summary>The files around the save: whatever happens to one of them, progress stays.</summary>
public class ProfileTest : CoreWorld
{
    const string Settings = "user/settings.json", SettingsMirror = "user/backup/settings.json";
    const string Keys = "user/secrets.json", KeysMirror = "user/backup/secrets.json";

    public ProfileTest()
    {
        GameSettings.Set("language", "de-DE");
        PropertyStore.Load(false);
        PropertyStore.characterSave.ringStorage.SetTotalBankedRings(40);
        PropertyStore.Store("level", 5);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    [Theory]
    [InlineData(Keys, false)]
    [InlineData(KeysMirror, false)]
    [InlineData(Settings, false)]
    [InlineData(Settings, true)]
    [InlineData(SettingsMirror, true)]
    public void No_damage_to_one_file_loses_progress_nor_does_the_loss_of_its_twin_afterwards(string file, bool areKeysInSettings)
    {
        if (areKeysInSettings)
            MoveKeysIntoSettings();
        string twin = file.Contains("backup") ? file.Replace("backup/", "") : file.Replace("user/", "user/backup/");
        Dictionary<string, byte[]> sound = Files.List("user").ToDictionary(name => name, Files.Read);

        foreach (string damaged in Mutations(Files[file]))
        {
            var profile = new MemoryFiles();
            foreach ((string name, byte[] bytes) in sound)
                profile.Write(name, bytes);
            profile[file] = damaged;
            Assert.True(Open(profile) == (40, 5), damaged);
            profile.Delete(twin);
            Assert.True(Open(profile) == (40, 5), damaged);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_host_written_by_hand_holds_and_outlasts_a_later_slip_and_a_change_of_language()
    {
        Files[Settings] = """{ "ProductionApiHost": "https://example.org" }""";
        GameSettings.Set("language", "fr-FR");
        Files[Settings] += "oops";
        Assert.Equal((40, 5), Open(Files));
        Assert.Equal(("https://example.org", "fr-FR"), (GameSettings.Text("ProductionApiHost"), GameSettings.Text("language")));
    }

    [Fact]
    public void Settings_written_by_a_shell_of_Windows_in_UTF_16_count()
    {
        Files.Write(Settings, [.. Encoding.Unicode.Preamble, .. Encoding.Unicode.GetBytes("""{ "platform": "none" }""")]);
        Open(Files);
        Assert.Equal("none", GameSettings.Text("platform"));
    }

    [Theory]
    [InlineData("""{ "language": "fr-FR" "platform": "none", "support": { "appId": "7" } }""", "fr-FR")]
    [InlineData("""{ "language": fr-FR, "platform": "none", "support": { "appId": "7" } }""", "de-DE")]
    [InlineData("""{ "language": "fr-FR", "platform": "none", "support": { "apiKey" "6", "appId": "7" }""", "fr-FR")]
    public void A_slip_of_the_hand_costs_no_other_setting(string edited, string language)
    {
        Files[Settings] = edited;
        for (int start = 0; start < 2; start++)
        {
            Open(Files);
            Assert.Equal((language, "none", "7"), (GameSettings.Text("language"), GameSettings.Text("platform"), GameSettings.Text("support", "appId")));
        }
    }

    [Theory]
    [InlineData("secrets")]
    [InlineData("save.txt")]
    public void Files_that_cannot_be_opened_are_not_replaced(string refused)
    {
        Open(new RefusingFiles(Files, refused));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.True(PropertyStore.HasFailedToRead && ProfileWrites.HasFailed && !PropertyStore.IsOnDisk);
        Assert.Equal((40, 5), Open(Files));
    }

    [Fact]
    public void No_payment_begins_under_keys_that_the_next_start_will_not_have()
    {
        Open(new RefusingFiles(Files, "secrets"));
        Assert.Null(new TransactionBackup().TransactionBackupChecking("stars", TransactionBackup.StoreType.Google, null));
        Open(Files);
        Assert.NotNull(new TransactionBackup().TransactionBackupChecking("stars", TransactionBackup.StoreType.Google, null));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_profile_that_comes_into_sight_after_the_start_is_read_and_not_written_over(bool areKeysInSettings, bool isLoading)
    {
        if (areKeysInSettings)
            MoveKeysIntoSettings();
        var folder = new MemoryFiles();
        Open(folder);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Mount(Files, folder);

        if (isLoading)
            PropertyStore.Load(false);
        else
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.True(App.IsStartingAgain);
        Assert.Equal((40, 5), Open(folder));
    }

    [Fact]
    public void Preferences_that_come_into_sight_after_the_start_keep_the_player_known_to_the_servers()
    {
        SetPreference("pid", "old");
        var folder = new MemoryFiles();
        Open(folder);
        SetPreference("pid", "new");
        Mount(Files, folder);
        SetPreference("pid", "newer");
        Open(folder);
        Assert.Equal("old", Preferences.Text("pid"));
    }

    [Fact]
    public void A_newer_save_that_is_mounted_over_an_old_copy_of_the_profile_is_not_written_over()
    {
        var oldCopy = new MemoryFiles();
        Mount(Files, oldCopy);
        PropertyStore.Store("level", 6);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.Equal((40, 5), Open(oldCopy));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.False(App.IsStartingAgain);

        Mount(Files, oldCopy);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.True(App.IsStartingAgain);
        Assert.Equal((40, 6), Open(oldCopy));
    }

    [Fact]
    public void A_profile_that_was_out_of_sight_for_a_while_takes_what_was_reached_meanwhile()
    {
        SetPreference("pid", "old");
        var home = new MemoryFiles();
        Mount(Files, home);
        Mount(new MemoryFiles(), Files);
        for (int level = 6; level <= 7; level++)
        {
            PropertyStore.Store("level", level);
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
            SetPreference("pid", $"{level}");
        }
        Mount(home, Files);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        SetPreference("pid", "new");
        Assert.False(App.IsStartingAgain);
        Assert.Equal((40, 7), Open(Files));
    }

    [Fact]
    public void A_data_folder_that_cannot_be_made_stops_no_start()
    {
        const string Name = "XDG_DATA_HOME";
        string? before = Environment.GetEnvironmentVariable(Name);
        Environment.SetEnvironmentVariable(Name, "/dev/null/data");
        Assert.EndsWith("Farlane", Installation.Profile);
        Environment.SetEnvironmentVariable(Name, before);
    }

    [Fact]
    public async Task A_second_game_finds_the_profile_taken_until_the_first_ends()
    {
        DirectoryInfo profile = Directory.CreateTempSubdirectory("farlane-");
        using (var first = new ProfileLock(profile.FullName))
        using (var second = new ProfileLock(profile.FullName))
        {
            Assert.Equal((false, true), (first.IsHeldByAnother, second.IsHeldByAnother));
            Task<ProfileLock> waiting = Task.Run(() => new ProfileLock(profile.FullName, patience: TimeSpan.FromMinutes(1)));
            first.Dispose();
            using ProfileLock third = await waiting;
            Assert.False(third.IsHeldByAnother);
        }
        profile.Delete(recursive: true);
    }

    static void SetPreference(string name, string value)
    {
        Preferences.Set(name, value);
        Loop.Step();
    }

    static void Mount(MemoryFiles files, MemoryFiles folder)
    {
        foreach (string name in folder.List("user"))
            folder.Delete(name);
        foreach (string name in files.List("user"))
            folder.Write(name, files.Read(name));
    }

    static IEnumerable<string> Mutations(string text)
    {
        for (int i = 0; i < text.Length; i += 3)
        {
            yield return text[..i];
            yield return text[..i] + (char)(text[i] ^ 1) + text[(i + 1)..];
            yield return text.Insert(i, @"\ud800");
        }
    }

    void MoveKeysIntoSettings()
    {
        string key = Convert.ToBase64String(GameSettings.SaveKey);
        Files[Settings] = Files[SettingsMirror] = $$"""{ "language": "de-DE", "saveKey": "{{key}}", "saveSalt": "{{GameSettings.SaveSalt}}" }""";
        Files.Delete(Keys);
        Files.Delete(KeysMirror);
    }

    (int Rings, int Level) Open(IFiles profile)
    {
        Start(profile);
        GameSettings.Text("language");
        PropertyStore.Load(false);
        return (PropertyStore.characterSave.ringStorage.GetTotalBankedRings(), PropertyStore.ActiveProperties.GetInt("level"));
    }

    sealed class RefusingFiles(IFiles files, string refused) : IFiles
    {
        public bool Exists(string name) => files.Exists(name);
        public byte[] Read(string name) => name.Contains(refused) ? throw new UnauthorizedAccessException(name) : files.Read(name);
        public IReadOnlyList<string> List(string folder) => files.List(folder);
        public void Write(string name, ReadOnlySpan<byte> bytes) => files.Write(name, bytes);
        public void Delete(string name) => files.Delete(name);
    }
}
