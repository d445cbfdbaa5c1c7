namespace Farlane.Tests;

public class SceneLoadingTest
{
    readonly MemoryFiles m_files = new();
    readonly List<string> m_logged = [];

    public SceneLoadingTest() => Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files, Log = line => m_logged.Add(line.Text) }));

    [Theory]
    [InlineData("<Lamp/>", "no component Lamp")]
    [InlineData("<Camera lens='3'/>", "Camera has no authored member lens")]
    [InlineData("<Camera fieldOfView='wide'/>", "\"wide\" cannot stand here")]
    [InlineData("<ClipPlayer clips='jig'/>", "there is no Clip jig in clips/")]
    [InlineData("<ClipPlayer clips='torn'/>", "clips/torn cannot be read")]
    [InlineData("<object prefab='nobody'/>", "there is no template nobody")]
    [InlineData("<object prefab='mirror'/>", "prefabs/mirror.xml contains itself")]
    [InlineData("<object prefab='broken'/>", "prefabs/broken.xml(1,")]
    [InlineData("<XpSystem/>", "XpSystem cannot be made: tables/levels.txt is missing")]
    [InlineData("<Camera></Light>", "does not match")]
    public void A_mistake_says_what_and_where_however_the_scene_is_loaded(string line, string message)
    {
        m_files["scenes/s.xml"] = $"<scene>\n<object>\n{line}\n</object></scene>";
        m_files["clips/torn.clip"] = "ab";
        m_files["prefabs/mirror.xml"] = "<object><object prefab='mirror'/></object>";
        m_files["prefabs/broken.xml"] = "<object";
        string error = Assert.Throws<ContentError>(() => Scenes.Load("s")).Message;
        Assert.StartsWith("scenes/s.xml(3,", error);
        Assert.Contains(message, error);

        Loading<Scene> loading = Scenes.LoadSoon("s");
        Loop.Step();
        Assert.Contains(message, loading.Error);
        Assert.Equal([loading.Error!], m_logged);
        Assert.Empty(Scenes.Roots);
    }

    [Fact]
    public void A_mistake_that_code_meets_later_is_told_once_and_without_a_stack()
    {
        Loop.Post(() => Assets.Load<Clip>("jig"));
        Loop.Post(() => Assets.Load<Clip>("jig"));
        Loop.Step();
        Assert.EndsWith("there is no Clip jig in clips/", Assert.Single(m_logged));
    }

    [Fact]
    public void A_large_scene_takes_several_frames_and_appears_as_a_whole()
    {
        m_files["prefabs/post.xml"] = $"<object>{string.Concat(Enumerable.Repeat("<object><BoxCollider/></object>", 500))}</object>";
        m_files["scenes/s.xml"] = "<scene><object prefab='post'/><object prefab='post'/></scene>";
        Loading<Scene> loading = Scenes.LoadSoon("s");
        Loop.Step();
        Assert.InRange(loading.Progress, .01f, .99f);
        Assert.Equal(500, Assets.Load<SceneObject>("post").Children.Count);
        while (!loading.IsDone)
        {
            Assert.Empty(Scenes.Roots);
            Loop.Step();
        }
        Assert.Contains(loading.Result, Scenes.Loaded);
        Assert.Equal(1000, Scenes.FindAll<BoxCollider>().Length);
    }

    [Fact]
    public void A_thousand_loads_leave_nothing_behind()
    {
        m_files["scenes/s.xml"] = """
            <scene>
              <object name="Lens"><Camera/><Light/><AudioSource/><ClipPlayer/><Body/><SphereCollider/></object>
              <object name="Page"><Canvas/><Raycaster/><object><Image/><Button/></object></object>
            </scene>
            """;
        WeakReference[] loaded = [.. Enumerable.Range(0, 1000).SelectMany(_ => LoadAndUnload())];
        GC.Collect();
        // Lists that are used again may still hold the very last ones.
        Assert.DoesNotContain(loaded[..^4], root => root.IsAlive);
        Assert.Empty(m_logged);
    }

    static WeakReference[] LoadAndUnload()
    {
        Scenes.Load("s");
        Loop.Step();
        WeakReference[] roots = [.. Scenes.Roots.Select(root => new WeakReference(root))];
        Scenes.Unload("s");
        Loop.Step();
        return roots;
    }
}
