namespace Farlane.Tests;

public class FileDownloaderTest
{
    const string Copy = "user/3851123649";

    [Theory]
    [InlineData("network off")]
    [InlineData("fault api:/config/* garbage")]
    [InlineData("fault api:/config/* cut")]
    [InlineData("fault api:/config/* silent")]
    public void A_start_without_a_sound_answer_has_the_last_flags_and_keeps_their_copy(string trouble)
    {
        BootedGame game = BootedGame.WithServices("flag age_gating/cooldown_mins 7");
        string kept = game.Profile[Copy];
        game.Service(trouble);
        game.Restart();

        Assert.Equal(7, FeatureState.GetIntWithDefault(0, "age_gating", "cooldown_mins"));
        Assert.Equal(kept, game.Profile[Copy]);
    }

    [Fact]
    public void A_copy_is_read_only_when_it_is_whole_and_under_its_own_name()
    {
        const string Sound = "5B6B696C6C7377697463685D0A656E61626C6564203D2066616C73650A46696C654964656E7469666965723A32323735313638323230";
        var files = new MemoryFiles();
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files }));

        Assert.Equal(("[killswitch]\nenabled = false\n", null), Read("state_default.lson", Sound));
        Assert.Equal((null, "Wrong CRC of local file."), Read("another.lson", Sound));
        Assert.Equal((null, "Couldn't find CRC of local file."), Read("state_default.lson", Sound[..20]));
        Assert.Equal((null, $"Couldn't read local file: {Copy}"), Read("state_default.lson", Sound[..21]));

        (string?, string?) Read(string name, string content)
        {
            files[FileDownloader.GetFilePath(name)] = content;
            var downloader = new FileDownloader(name);
            return (downloader.Text, downloader.Error);
        }
    }
}
