using System.IO.Compression;

namespace Farlane.Tests;

public class BundleTest
{
    const string Address = "http://host.test/../event.zip";

    readonly MemoryFiles m_files = new() { ["prefabs/hat.xml"] = "<object name='Plain'/>" };
    readonly Host m_host = new();
    readonly byte[] m_bundle = Pack(("bundle.xml", "<bundle/>"), ("prefabs/hat.xml", "<object name='Festive'/>"), ("scenes/party.xml", "<scene><object prefab='hat'/></scene>"));

    public BundleTest() => Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files, Web = m_host, Log = line => Assert.Fail(line.Text) }));

    [Fact]
    public void An_open_bundle_stands_in_front_of_the_games_own_content_until_it_is_unloaded()
    {
        Assert.Equal("Plain", Assets.Load<SceneObject>("hat").Name);
        m_files.Write("user/b.zip", m_bundle);
        Bundle bundle = Await(Bundle.Open("user/b.zip"))!;
        Await(Scenes.LoadSoon("party"));
        Assert.NotNull(Scenes.Find("Festive"));
        Assert.Equal([bundle.Load<SceneObject>("hat")!], bundle.LoadAll<SceneObject>());
        Assert.Null(bundle.Load<Clip>("hat"));
        bundle.Unload(andAssets: true);
        Assert.Equal("Plain", Assets.Load<SceneObject>("hat").Name);
    }

    [Fact]
    public void What_is_missing_cut_changed_or_something_else_opens_as_nothing()
    {
        byte[] changed = [.. m_bundle];
        changed[m_bundle.AsSpan().IndexOf("Festive"u8)]++;
        Assert.Null(Await(Bundle.Open("user/b.zip")));
        foreach (byte[] bytes in new[] { m_bundle[..^30], changed, [], Pack(("letter.txt", "Dear")) })
        {
            m_files.Write("user/b.zip", bytes);
            Assert.Null(Await(Bundle.Open("user/b.zip")));
        }
    }

    [Fact]
    public void Only_a_sound_download_is_kept_and_only_its_newest_version()
    {
        m_host.Body = m_bundle[..50];
        Assert.Null(Await(Bundle.Download(Address, 1)));
        Assert.Empty(m_files.List("user"));
        m_host.Body = m_bundle;
        foreach (int version in new[] { 1, 1, 2, 2 })
            Assert.NotNull(Await(Bundle.Download(Address, version)));
        Assert.Equal(3, m_host.Asked);
        Assert.Single(m_files.List("user"));
        Bundle.ClearCache();
        Assert.Empty(m_files.List("user"));
    }

    static T Await<T>(Loading<T> loading)
    {
        for (int frame = 0; frame < 10 && !loading.IsDone; frame++)
            Loop.Step();
        return loading.Result;
    }

    static byte[] Pack(params (string Name, string Text)[] files)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach ((string name, string text) in files)
            {
                using var to = new StreamWriter(archive.CreateEntry(name, CompressionLevel.NoCompression).Open());
                to.Write(text);
            }
        }
        return packed.ToArray();
    }

    sealed class Host : IWeb
    {
        public byte[] Body { get; set; } = [];
        public int Asked { get; private set; }
        public bool IsOnline => true;

        public void Send(WebRequest request)
        {
            Asked++;
            Loop.Post(() =>
            {
                request.Receive(Body);
                request.Finish(200, null);
            });
        }
    }
}
