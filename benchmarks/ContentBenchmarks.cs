namespace Farlane.Benchmarks;

/// <summary>A scene of 1,000 objects with 3,000 components, read and copied, and a courier between two clips.</summary>
public class ContentBenchmarks
{
    const string Thing = """<object name="Thing" position="1 2 3"><BoxCollider size="1 2 1" isTrigger="true"/><AudioSource volume="0.5"/><ClipPlayer/></object>""";

    readonly MemoryFiles m_files = new() { ["scenes/crowd.xml"] = $"<scene>{string.Concat(Enumerable.Repeat(Thing, 1000))}</scene>" };

    ClipPlayer m_courier = null!;
    Loading<Scene>? m_loading;

    [Benchmark]
    public void Read()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files }));
        Scenes.Prepare("crowd");
    }

    /// <summary>The work of one frame while a scene is read in slices; the last frame copies and wakes it.</summary>
    [Benchmark]
    public void FrameOfLoadSoon()
    {
        if (m_loading is not { IsDone: false })
        {
            Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files }));
            m_loading = Scenes.LoadSoon("crowd");
        }
        Loop.Step();
    }

    [GlobalSetup(Target = nameof(CopyWakeAndUnload))]
    public void ReadOnce() => Read();

    [Benchmark]
    public void CopyWakeAndUnload()
    {
        Scenes.Load("crowd");
        Scenes.Unload("crowd");
    }

    [GlobalSetup(Target = nameof(BlendTwoClips))]
    public void MakeCourier()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        m_courier = Assets.Load<SceneObject>("characters/Kestro").Copy().Need<ClipPlayer>();
        m_courier.Blend("fastrun", 1, 0);
    }

    [Benchmark]
    public void BlendTwoClips() => m_courier.Sample();
}
