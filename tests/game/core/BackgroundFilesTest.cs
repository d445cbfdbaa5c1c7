namespace Farlane.Tests;

public class BackgroundFilesTest
{
    [Fact]
    public void Writes_keep_their_order_outlast_a_failure_and_are_seen_by_the_next_read()
    {
        List<string> logged = [];
        Loop.Start(FarlaneGame.Setup(new Doors { Log = line => logged.Add(line.Text) }));
        using var files = new BackgroundFiles(new MemoryFiles());
        using var disk = new ManualResetEventSlim();

        files.WriteSoon(slow =>
        {
            disk.Wait();
            slow.WriteText("user/save", "old");
        });
        files.WriteSoon(_ => throw new IOException("the disk is full"));
        files.WriteSoon(slow => slow.WriteText("user/save", "new"));
        disk.Set();

        Assert.Equal("new", files.ReadText("user/save"));
        Loop.Step();
        Assert.Contains("the disk is full", Assert.Single(logged));
    }

    [Fact]
    public void A_file_that_came_in_pieces_takes_the_place_of_an_older_one()
    {
        DirectoryInfo profile = Directory.CreateTempSubdirectory("farlane-");
        var files = new DiskFiles(profile.FullName);
        files.WriteText("user/pictures/kite", "older and longer");
        files.Append("user/incoming/kite", "first "u8);
        files.Append("user/incoming/kite", "second"u8);
        files.Move("user/incoming/kite", "user/pictures/kite");

        Assert.Equal(["user/pictures/kite"], files.List("user"));
        Assert.Equal("first second", files.ReadText("user/pictures/kite"));
        profile.Delete(recursive: true);
    }

    [Fact]
    public void What_editors_and_file_managers_leave_among_the_content_is_not_listed()
    {
        DirectoryInfo content = Directory.CreateTempSubdirectory("farlane-");
        content.CreateSubdirectory("effects");
        string[] left = [".DS_Store", "desktop.ini", "Thumbs.db", "._rings.txt", ".rings.txt.swp", "rings.txt~", "#rings.txt#", "rings.txt.orig"];
        foreach (string name in left.Append("rings.txt"))
            File.WriteAllText(Path.Combine(content.FullName, "effects", name), "");
        Assert.Equal(["effects/rings.txt"], new DiskFiles("", content.FullName).List("effects"));
        content.Delete(recursive: true);
    }

    [Fact]
    public void A_write_that_fails_leaves_nothing_behind()
    {
        DirectoryInfo profile = Directory.CreateTempSubdirectory("farlane-");
        profile.CreateSubdirectory("user/save");
        Assert.ThrowsAny<Exception>(() => new DiskFiles(profile.FullName).WriteText("user/save", "new"));
        Assert.Empty(profile.GetFiles("*", SearchOption.AllDirectories));
        profile.Delete(recursive: true);
    }

    [Fact]
    public void A_file_that_another_program_holds_for_a_moment_is_waited_for()
    {
        DirectoryInfo profile = Directory.CreateTempSubdirectory("farlane-");
        var files = new DiskFiles(profile.FullName);
        files.WriteText("user/save", "sound");
        FileStream other = File.Open(Path.Combine(profile.FullName, "user/save"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using (new Timer(_ => other.Dispose(), null, 200, Timeout.Infinite))
            Assert.Equal("sound", files.ReadText("user/save"));
        profile.Delete(recursive: true);
    }
}
