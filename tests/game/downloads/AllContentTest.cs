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
            Assert.NotNull(Assets.Find<Sprite>($"portraits/faces/{name}"));
            SceneObject figure = Assets.Load<SceneObject>($"characters/{name}");
            HashSet<string> bones = [.. figure.Need<MeshRenderer>(Reach.AllChildren).Bones.Select(bone => bone.Object.Name)];
            Assert.All(figure.Need<ClipPlayer>().Clips, clip => Assert.True(bones.SetEquals(clip.Tracks.Select(track => track.Part)), clip.Name));
        }
    }

    [Fact]
    public void No_model_has_a_hole_in_its_first_coarser_copy()
    {
        string[] torn =
        [
            .. NamesIn("meshes", ".mesh").Where(name => Assets.Load<Mesh>(name) is { Coarser: { Triangles.Length: > 0 } coarser } mesh
                && OpenSides(coarser) > OpenSides(mesh)),
        ];
        Assert.Empty(torn);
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
        Assert.Equal(2, opening.Result!.LoadAll<Mesh>().Length);
    }

    IEnumerable<string> NamesIn(string folder, string ending = ".xml")
        => m_files.List(folder).Where(file => file.EndsWith(ending)).Select(file => file[(folder.Length + 1)..^ending.Length]);

    /// <summary>Of triangles that have no neighbour there.</summary>
    static int OpenSides(Mesh mesh)
    {
        HashSet<(Vector3 From, Vector3 To)> sides = [];
        for (int i = 0; i < mesh.Triangles.Length; i++)
            sides.Add((Place(i), Place(i % 3 == 2 ? i - 2 : i + 1)));
        return sides.Count(side => !sides.Contains((side.To, side.From)));

        // Vertices with different normals lie in one place.
        Vector3 Place(int corner) => Vector3.Round(mesh.Vertices[mesh.Triangles[corner]].Position * 250);
    }

    static string? MistakeOf(Action read) => Record.Exception(read)?.Message;
}
