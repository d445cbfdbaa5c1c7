namespace Farlane.Tests;

/// <summary>What the game ships, as it lies in content/ and as the builder made it.</summary>
public class AllContentTest
{
    readonly DiskFiles m_files = new(Path.GetTempPath(), Installation.Content);

    public AllContentTest() => Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files, Log = line => Assert.Fail(line.Text) }));

    [Fact]
    public void Every_scene_and_template_can_be_read()
    {
        string[] mistakes =
        [
            .. NamesIn("prefabs").Select(name => MistakeOf(() => Assets.Load<SceneObject>(name))).OfType<string>(),
            .. NamesIn("scenes").Select(name => MistakeOf(() => Scenes.Prepare(name))).OfType<string>(),
        ];
        Assert.True(mistakes.Length == 0, string.Join('\n', mistakes));
        Assert.Contains("s_opening", NamesIn("scenes"));
    }

    [Fact]
    public void Every_courier_has_a_portrait_and_all_bones_of_all_clips()
    {
        Assert.Equal(63, NamesIn("prefabs/couriers").Count());
        foreach (string name in NamesIn("prefabs/couriers"))
        {
            Assert.NotNull(Assets.Find<Sprite>($"portraits/small/{name}"));
            SceneObject figure = Assets.Load<SceneObject>($"characters/{name}");
            HashSet<string> bones = [.. figure.Need<MeshRenderer>(Reach.AllChildren).Bones.Select(bone => bone.Object.Name)];
            Assert.All(figure.Need<ClipPlayer>().Clips, clip => Assert.True(bones.SetEquals(clip.Tracks.Select(track => track.Part)), clip.Name));
        }
    }

    [Fact]
    public void A_hosted_bundle_has_the_name_and_the_checksum_that_its_file_says()
    {
        string file = m_files.List("cdn/bundles/characters")[0];
        string[] named = Path.GetFileNameWithoutExtension(file).Split('-');
        Loading<bool> check = Bundle.Check(m_files.Read(file), uint.Parse(named[^1]), named[0]);
        Loading<Bundle?> opening = Bundle.Open(file);
        while (!check.IsDone || !opening.IsDone)
            Loop.Step();
        Assert.True(check.Result);
        Assert.Single(opening.Result!.LoadAll<Mesh>());
    }

    IEnumerable<string> NamesIn(string folder) => m_files.List(folder).Where(file => file.EndsWith(".xml")).Select(file => file[(folder.Length + 1)..^".xml".Length]);

    static string? MistakeOf(Action read) => Record.Exception(read)?.Message;
}
