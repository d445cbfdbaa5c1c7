using System.IO.Compression;
using System.Text;
using Courier = Farlane.Game.Characters.Type;

namespace Farlane.Tests;

public class BundleDownloadTest
{
    const string Tobbin = "character_tobbin", Scene = $"scenes/{Tobbin}.xml", Downloads = "cdn:/bundles/*";
    const string Contents = $"<bundle name=\"{Tobbin}\"/>", SoundScene = """<scene><object prefab="couriers/Tobbin"/></scene>""";
    const string Crossover = "enemies_wockle";

    static readonly string[] s_usualEnemies = ["Arcfin", "Fantail", "Snapbox", "Thornbell", "Trundler"];

    readonly BootedGame m_game = BootedGame.InMenu();

    IReadOnlyList<string> Cached => m_game.Profile.List("user/bundles");
    IReadOnlyList<string> Incoming => m_game.Profile.List("user/incoming");

    [Theory]
    [InlineData("wrong", "Bundle failed validation: character_tobbin", 6)]
    [InlineData("short busy", "Message from server: busy", 6)]
    [InlineData("empty", "Message from server: ", 6)]
    [InlineData("cut", "Asset bundle download error: ", 1)]
    [InlineData("http 404", "Asset bundle download error: HTTP 404", 1)]
    [InlineData("silent", "Asset bundle download error: timed out", 1)]
    public void A_bad_download_is_told_and_leaves_nothing_behind(string answer, string error, int tries)
    {
        m_game.Service($"fault {Downloads} {answer}");
        Assert.StartsWith(error, Load(Courier.Tobbin));
        m_game.Pass(1);

        Assert.Equal((tries, Courier.Kestro), (m_game.Services.Count(Downloads), CharacterState.Instance.ActiveCharacter));
        Assert.Empty(Cached);
        Assert.Empty(Incoming);

        m_game.Service($"fault {Downloads} off");
        Assert.Null(Load(Courier.Tobbin));
    }

    [Fact]
    public void Everybody_who_waits_is_told_when_the_network_is_gone_or_a_bundle_is_unknown()
    {
        m_game.Service("network off");
        m_game.Pass(1.1);
        List<string?> answers = [];
        AssetManager.RequestBundles([Tobbin, "character_pim"], answers.Add, null);
        AssetManager.RequestBundles(["no_such_bundle"], answers.Add, null);
        m_game.Pass(6.5);

        Assert.Equal(["Could not locate all asset bundles - feature state valid: True", "No internet connection available!"], answers);
    }

    [Fact]
    public void The_registry_of_open_bundles_has_few_slots_and_finds_names_in_any_case()
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach ((string file, string text) in new[] { ("bundle.xml", "<bundle/>"), ("prefabs/bundlecontent.xml", """<object><StringCollection strings="lantern, leaf"/></object>""") })
                using (Stream entry = archive.CreateEntry(file).Open())
                    entry.Write(Encoding.UTF8.GetBytes(text));
        m_game.Profile.Write("user/extra.zip", packed.ToArray());
        Loading<Bundle?> loading = Bundle.Open("user/extra.zip");
        m_game.StepUntil(() => loading.IsDone);

        BundleResource.BundleCount = 1;
        BundleResource.RegisterBundle("Extra", loading.Result!);
        BundleResource.RegisterBundle("NoRoom", loading.Result!);
        Assert.Equal(["lantern", "leaf"], BundleResource.GetBundleContent("EXTRA"));
        Assert.Null(BundleResource.GetBundleContent("NoRoom"));

        AssetManager.Instance.StartRoutine(BundleResource.LoadAsync<SceneObject>("extra", "any/folder/bundlecontent.xml"));
        m_game.Step(3);
        Assert.IsType<SceneObject>(BundleResource.AsyncAsset);
        BundleResource.UnregisterBundle("extra", deleteAllLoadedObjects: true);
        Assert.False(BundleResource.BundleRegistered("Extra"));
    }

    [Theory]
    [InlineData("../../save-android-1.motra3d")]
    [InlineData("bundles/../character_tobbin-android-1.motra3d")]
    [InlineData("https://example.org/character_tobbin-android-1.motra3d")]
    [InlineData("bundles/character_pim-android-1.motra3d")]
    [InlineData("bundles/character_tobbin-android-99999999999.motra3d")]
    [InlineData("bundles/character_tobbin-android-1.exe")]
    public void A_hostile_path_is_never_asked_for(string path)
    {
        Offer(Tobbin, path);
        Assert.StartsWith("Could not locate", Load(Courier.Tobbin));
        Assert.Equal(m_game.Services.Count("cdn:/events/*"), m_game.Services.Count("cdn:*"));
    }

    [Theory]
    [InlineData("<bundle name=\"character_pim\"/>", Scene, SoundScene)]
    [InlineData("no markup", Scene, SoundScene)]
    [InlineData(Contents, "../save.txt", "")]
    [InlineData(Contents, "scenes/another.xml", SoundScene)]
    [InlineData(Contents, Scene, "<scene><NoSuchClass")]
    [InlineData(Contents, Scene, "<scene><object name=\"No courier\" tag=\"CharacterImportRoot\"/></scene>")]
    public void A_bundle_that_has_its_checksum_but_no_courier_leaves_runner_and_cache_as_they_are(string contents, string file, string text)
    {
        Host(Tobbin, ("bundle.xml", contents), (file, text));
        Transform? runner = Kestro.Transform;
        Assert.NotNull(Load(Courier.Tobbin));
        Assert.Equal((runner, false), (Kestro.Transform, AssetManager.GetIsLoaded(Tobbin)));
        Assert.Empty(Cached);
    }

    [Theory]
    [InlineData("<object><NoSuchClass")]
    [InlineData("<object name=\"No enemy\"/>")]
    public void Downloaded_enemies_that_are_none_stay_off_the_road_and_out_of_the_cache(string template)
    {
        Host(Crossover, ("bundle.xml", $"<bundle name=\"{Crossover}\"/>"), ("prefabs/enemies/whirler.xml", template));
        Play(Courier.Wockle_Wockle);
        m_game.WaitForRun();

        Assert.Equal(s_usualEnemies, Enemies());
        Assert.DoesNotContain(Cached, path => path.Contains(Crossover));
    }

    [Fact]
    public void A_first_start_without_a_network_can_download_as_soon_as_there_is_one()
    {
        m_game.Service("network off");
        m_game.Profile.Delete(FileDownloader.GetFilePath("state_default.lson"));
        m_game.Restart();
        Assert.NotNull(Load(Courier.Tobbin));

        m_game.Service("network on");
        Assert.Null(Load(Courier.Tobbin));
    }

    [Fact]
    public void A_courier_outlasts_a_kill_in_the_download_a_start_offline_and_damage_in_the_cache()
    {
        m_game.Service("cdn.speed 100000");
        CharacterState.Instance.LoadCharacter(Courier.Tobbin);
        m_game.StepUntil(() => CharacterState.Instance.DownloadProgress > .5f);
        m_game.Kill();
        Assert.Empty(Cached);
        Assert.Single(Incoming);
        Assert.Null(Load(Courier.Tobbin));
        Assert.Empty(Incoming);

        m_game.Service("network off");
        m_game.Restart();
        Assert.Null(Load(Courier.Tobbin));

        m_game.Service("network on");
        m_game.Profile[Cached.Single()] = "damaged";
        m_game.Restart();
        Assert.NotNull(Load(Courier.Tobbin));
        Assert.Null(Load(Courier.Tobbin));
    }

    [Fact]
    public void A_full_disk_is_told_and_the_courier_comes_when_there_is_room()
    {
        var files = (ProfileOverContent)Loop.Doors.Files;
        files.IsFull = _ => true;
        Assert.NotNull(Load(Courier.Tobbin));

        files.IsFull = _ => false;
        Assert.Null(Load(Courier.Tobbin));
        Assert.Single(Cached);
    }

    [Fact]
    public void A_new_version_takes_the_place_of_the_old_and_its_unknown_shader_is_replaced()
    {
        Load(Courier.Tobbin);
        Load(Courier.Kestro);
        string path = Host(
            Tobbin,
            ("bundle.xml", Contents),
            ("materials/future.txt", "shader not_yet"),
            (Scene, """<scene><object prefab="couriers/Tobbin"><MeshRenderer path="Mesh/Body" material="future"/></object></scene>"""));

        Assert.Null(Load(Courier.Tobbin));
        Assert.EndsWith(Path.GetFileName(path), Cached.Single());
        Assert.Equal("world", Assets.Load<Material>("future").Shader);
    }

    [Fact]
    public void Of_two_couriers_asked_for_at_once_only_the_second_ever_runs()
    {
        m_game.Events.Clear();
        CharacterState.Instance.LoadCharacter(Courier.Zumbo);
        Load(Courier.Tobbin);
        m_game.Pass(.5);

        Assert.Equal((1, 1), (m_game.Count("CharacterUnloaded"), m_game.Count("CharacterLoaded")));
        Assert.Equal(("Tobbin", false), (Kestro.Transform!.Object.Name, AssetManager.GetIsLoaded("character_zumbo")));
    }

    [Theory]
    [InlineData(Courier.Kestro)]

    // Not the player's own: a live event had lent him.
    [InlineData(Courier.Zumbo)]
    public void Leaving_the_download_starts_the_run_without_that_courier_and_he_comes_in_the_background(Courier lastRunner)
    {
        Load(lastRunner);
        m_game.Service("cdn.speed 100000");
        Play(Courier.Tobbin);
        m_game.StepUntil(() => CharacterState.Instance.DownloadProgress > .2f);
        m_game.Press(Key.Escape);
        m_game.WaitForRun();
        m_game.StepUntil(() => Cached.Count == 1);

        Assert.Equal((Courier.Kestro, false), (CharacterState.Instance.ActiveCharacter, DialogStack.IsDialogShown));
    }

    [Fact]
    public void A_Wockle_meets_the_crossovers_enemies_and_the_next_courier_the_usual_ones()
    {
        Play(Courier.Wockle_Wockle);
        m_game.WaitForRun();
        Assert.Equal([.. s_usualEnemies, "Whirler"], Enemies());

        Carousel.FrontCharacter = Courier.Kestro;
        GameState.RequestReset(GameState.Mode.Menu);
        m_game.StepUntil(() => GameState.IsSettled);
        Assert.Equal(s_usualEnemies, Enemies());
    }

    static IEnumerable<string> Enemies() => Scenes.Find<EnemyGenerator>()!.Need<ObjectPool>().Templates.Select(template => template.Name).Order();

    static void Play(Courier courier)
    {
        CharacterState.UnlockCharacter(courier);
        Carousel.FrontCharacter = courier;
        MenuTriggers.Instance.Trigger_StartGame();
    }

    /// <summary>Answers the error.</summary>
    string? Load(Courier courier)
    {
        CharacterState.Instance.LoadCharacter(courier);
        m_game.StepUntil(() => CharacterState.Instance.IsDone, seconds: 35);
        return CharacterState.Instance.Error;
    }

    /// <summary>Packs the files, and has the server offer them as that bundle. Answers their path.</summary>
    string Host(string name, params (string Name, string Text)[] files)
    {
        byte[] bundle = Zip([.. files.Select(file => (file.Name, Encoding.UTF8.GetBytes(file.Text)))]);
        uint checksum = new ZipArchive(new MemoryStream(Zip(("all", bundle)))).Entries[0].Crc32;
        string path = $"bundles/{name}-android-{checksum}.motra3d";
        m_game.Services.Home.Overlay.Write($"cdn/{path}", bundle);
        Offer(name, path);
        return path;
    }

    void Offer(string name, string path)
    {
        m_game.Service($"flag content_management/{name} {path}");
        FeatureState.Restart();
        m_game.StepUntil(() => FeatureState.Ready);
    }

    static byte[] Zip(params (string Name, byte[] Bytes)[] files)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach ((string name, byte[] bytes) in files)
            {
                using Stream entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open();
                entry.Write(bytes);
            }
        }
        return packed.ToArray();
    }
}
