using System.Text;

namespace Farlane.Tests;

public class SaveTest : CoreWorld
{
    const string Properties = "user/save.txt", Records = "user/charactersave.data", Settings = "user/settings.json";

    static (int Rings, int Level) State
        => (PropertyStore.characterSave.ringStorage.totalBankedRings, PropertyStore.ActiveProperties.GetInt("level"));

    [Fact]
    public void Every_kind_of_value_comes_back_after_a_restart()
    {
        const string Awkward = " a\\n\\\nb\r\n 한 ";
        var date = new DateTime(2026, 12, 18, 21, 5, 41);
        PropertyStore.Load(false);
        Assert.True(PropertyStore.freshSaveGame);
        PropertyStore.Store("Name ", Awkward);
        PropertyStore.Store("empty", "");
        PropertyStore.Store("long", long.MinValue);
        PropertyStore.Store("float", .1f);
        PropertyStore.Store("date", date);
        PropertyStore.Store("flag", false);
        PropertyStore.Store("FLAG", true);
        PropertyStore.characterSave.playerStats = new() { m_trackedDistances = { ["far"] = 2.5f, ["lost"] = float.NaN } };
        PropertyStore.characterSave.dailyChallenge = new() { m_dcPieces = { ["CDPiece2"] = true } };
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);

        ActiveProperties loaded = Reopen();
        Assert.Equal((Awkward, "", long.MinValue), (loaded.GetString("name "), loaded.GetString("empty"), loaded.GetLong("long")));
        Assert.Equal((.1f, date, true, 7), (loaded.GetFloat("float"), loaded.GetDateTime("date"), loaded.GetBool("flag"), loaded.GetIntWithDefault("date", 7)));
        Assert.Equal(2.5f, PropertyStore.characterSave.playerStats!.m_trackedDistances["far"]);
        Assert.True(PropertyStore.characterSave.dailyChallenge!.m_dcPieces["CDPiece2"]);
        Assert.Null(PropertyStore.characterSave.paidUser);
        Assert.Equal((false, true), (PropertyStore.freshSaveGame, PropertyStore.filePreviouslyExisted));
        Assert.Empty(Warnings);
    }

    [Fact]
    public void The_property_file_keeps_its_form()
    {
        const string Known = "1.13.0\n3\nCharacterSelection\n0\nMusicVolume\n1\nxpAmount\n250\n3645175627\n";
        Files[Settings] = """{ "saveSalt": "SALT" }""";
        Files[Properties] = Known;
        Assert.Equal(250, Reopen().GetInt("xpAmount"));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.Equal(Known, Files[Properties]);
    }

    [Fact]
    public void A_save_that_is_cut_short_at_any_step_leaves_the_old_state_or_the_new_one_whole()
    {
        var outcomes = new List<int>();
        for (int steps = 0; steps <= 12; steps++)
        {
            // The second cut finds what the first one has left, and the first of all has no keys yet.
            var profile = new MemoryFiles();
            for (int save = 1; save <= 2; save++)
            {
                Start(new FailingFiles(profile, save == 1 ? steps : 12 - steps));
                PropertyStore.Load(false);
                int before = State.Level;
                Save(save);
                Start(profile);
                PropertyStore.Load(false);
                Assert.Contains(State, new[] { (before, before), (save, save) });
                outcomes.Add(State.Level);
            }
        }
        Assert.Equal([0, 1, 2], outcomes.Distinct().Order());
        Assert.DoesNotContain(Warnings, warning => warning.Contains("damaged"));
    }

    [Theory]
    [InlineData(Properties, "empty")]
    [InlineData(Properties, "changed")]
    [InlineData(Properties, "utf-16")]
    [InlineData(Properties, "huge")]
    [InlineData(Records, "empty")]
    [InlineData(Records, "changed")]
    [InlineData(Records, "foreign")]
    public void A_damaged_file_is_set_aside_with_one_warning_and_its_mirror_stands_in(string file, string damage)
    {
        PropertyStore.Load(false);
        Save(5);
        byte[] damaged = damage switch
        {
            "changed" => [.. Files.Read(file).Select((value, i) => i == 12 ? (byte)(value ^ 1) : value)],
            "utf-16" => Encoding.Unicode.GetBytes(Files[file]),
            "huge" => new byte[9 << 20],
            "foreign" => """{"iv":[1],"data":null}"""u8.ToArray(),
            _ => [],
        };
        Files.Write(file, damaged);
        Reopen();
        Assert.Equal((5, 5), State);
        Assert.Contains(file, Assert.Single(Warnings));
        Assert.True(damaged.AsSpan().SequenceEqual(Files.Read(file + ".bad")));
        Assert.True(Files.Exists(file));
    }

    [Fact]
    public void Losing_one_file_with_its_mirror_leaves_the_other()
    {
        PropertyStore.Load(false);
        Save(5);
        Files[Records] = Files["user/backup/cssfn.lib"] = "{}";
        Reopen();
        Assert.Equal((0, 5), State);
    }

    [Fact]
    public void Each_installation_makes_its_own_secrets()
    {
        string salt = GameSettings.SaveSalt;
        byte[] key = GameSettings.SaveKey;
        Start();
        Assert.Equal(key, GameSettings.SaveKey);
        Start(new MemoryFiles());
        Assert.NotEqual(key, GameSettings.SaveKey);
        Assert.NotEqual(salt, GameSettings.SaveSalt);
    }

    [Fact]
    public void A_pending_save_waits_for_its_own_moment_and_a_later_one_does_not_cancel_it()
    {
        PropertyStore.Load(false);
        PropertyStore.Save(PropertyStore.SaveMode.OnKestroDeath);
        PropertyStore.Save(PropertyStore.SaveMode.MainMenu);
        EventDispatch.GenerateEvent("OnRingsBanking");
        Assert.False(Files.Exists(Properties));
        EventDispatch.GenerateEvent("OnKestroDeath");
        Assert.True(Files.Exists(Properties));

        Files.Delete(Properties);
        EventDispatch.GenerateEvent("MainMenuActive");
        Assert.False(Files.Exists(Properties));
    }

    [Fact]
    public void A_save_before_or_during_the_load_cannot_put_start_values_over_the_players()
    {
        PropertyStore.Load(false);
        Save(5);
        Start();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        LoadEvent.RegisterInterest(new Impatient());
        _ = new LevelOwner();
        PropertyStore.Load(false);
        Assert.True(Reopen().GetBool("impatient"));
        Assert.Equal((5, 5), State);
    }

    [Fact]
    public void The_cloud_comparison_lists_only_what_differs_and_takes_rings_from_their_record()
    {
        PropertyStore.Load(false);
        PropertyStore.characterSave.ringStorage.totalBankedRings = 40;
        PropertyStore.Store("xpAmount", 7);
        CloudStore.CurrentCloudData = new([new("xpAmount", "7"), new("Shield", "1,2"), new("AdsRemoved", "False")]);
        List<SaveGameTools.CompareProperty> differences = [];
        SaveGameTools.GetDiffCloudToLocal(ref differences);
        Assert.Equal([("Banked Rings Total", "0", "40"), ("Shield", "1,2", "0"), ("Multiplier", "0", "1")], differences.Select(one => (one.m_name, one.m_value1, one.m_value2)));
    }

    static void Save(int state)
    {
        PropertyStore.characterSave.ringStorage.totalBankedRings = state;
        PropertyStore.Store("level", state);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    ActiveProperties Reopen()
    {
        Start();
        PropertyStore.Load(false);
        return PropertyStore.ActiveProperties;
    }

    sealed class Impatient
    {
        void Event_OnGameDataLoaded(ActiveProperties properties)
        {
            PropertyStore.Store("impatient", true);
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        }
    }

    sealed class LevelOwner
    {
        int m_level;

        public LevelOwner()
        {
            LoadEvent.RegisterInterest(this);
            EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        }

        void Event_OnGameDataLoaded(ActiveProperties properties) => m_level = properties.GetInt("level");

        void Event_OnGameDataSaveRequest() => PropertyStore.Store("level", m_level);
    }

    /// <summary>Changes nothing more after so many changes, like a program that was killed.</summary>
    sealed class FailingFiles(IFiles files, int changes) : IFiles
    {
        IFiles Writable => changes-- > 0 ? files : throw new IOException("cut short");

        public bool Exists(string name) => files.Exists(name);
        public byte[] Read(string name) => files.Read(name);
        public IReadOnlyList<string> List(string folder) => files.List(folder);
        public void Write(string name, ReadOnlySpan<byte> bytes) => Writable.Write(name, bytes);
        public void Delete(string name) => Writable.Delete(name);
    }
}
