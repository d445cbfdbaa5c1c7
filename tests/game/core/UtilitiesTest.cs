namespace Farlane.Tests;

public class UtilitiesTest : CoreWorld
{
    [Theory]
    [InlineData("", CRC32.Case.AsIs, 4294967295)]
    [InlineData("123456789", CRC32.Case.AsIs, 873187033)]
    [InlineData("OnNewGameStarted", CRC32.Case.Lower, 1425913187)]
    [InlineData("OnNewGameStarted", CRC32.Case.Upper, 539986621)]
    [InlineData("\u0161", CRC32.Case.AsIs, 390611388)]
    public void Checksums_are_those_that_files_and_servers_know(string text, CRC32.Case letters, uint checksum)
        => Assert.Equal(checksum, CRC32.Generate(text, letters));

    [Fact]
    public void Every_ease_goes_from_0_to_1_without_a_jump()
    {
        foreach (Func<float, float> ease in typeof(EaseUtilities).GetMethods().Where(method => method.IsStatic).Select(method => method.CreateDelegate<Func<float, float>>()))
        {
            Assert.Equal(0, ease(0), .001f);
            Assert.Equal(1, ease(1), .001f);
            Assert.All(Enumerable.Range(0, 1000), i => Assert.Equal(ease(i / 1000f), ease((i + 1) / 1000f), .03f));
        }
    }

    [Theory]
    [InlineData(5, 0, 10, 50)]
    [InlineData(20, 0, 10, 0)]
    [InlineData(-5, 0, 10, 100)]
    [InlineData(7, 3, 3, 100)]
    public void A_mapped_value_stays_inside_a_falling_range(float value, float from, float to, float mapped)
        => Assert.Equal(mapped, Utils.MapValue(value, from, to, 100, 0));

    [Fact]
    public void A_routine_with_a_result_ends_where_it_yields_one()
    {
        Coroutine<string> routine = new SceneObject("Host").Add<SomethingHere>().StartCoroutine<string>(new object?[] { null, "first", "second" }.GetEnumerator());
        Assert.Null(routine.result);
        Loop.Step();
        Assert.Equal(("first", false), (routine.result, routine.routine.IsRunning));
    }

    [Fact]
    public void Only_web_addresses_are_opened_and_only_plain_names_are_saved()
    {
        var window = new NoWindow();
        IPlatformBridge desktop = DesktopPlatform.Make(new("de", "AT"));
        Loop.Start(FarlaneGame.Setup(new Doors { Files = Files, Window = window, Platform = desktop, Log = _ => { } }));
        foreach (string address in (string[])["file:///bin/sh", "calc.exe", "https://example.test/help"])
            ZVWebView.OpenWebWindow(address);
        Assert.Equal([new Uri("https://example.test/help")], window.Opened);

        List<bool> saved = [];
        ZVPlugin.SaveTextureToPhotoAlbum(new Texture(1, 1), "../save", saved.Add);
        ZVPlugin.SaveTextureToPhotoAlbum(new Texture(1, 1), "beach_ipad ", saved.Add);
        Loop.Step();
        Assert.Equal([false, true], saved);
        Assert.Equal(["user/pictures/beach.png"], Files.List("user"));
        Assert.Equal("aut", QVLanguage.State.GetISOLocaleStringLowerCase());
    }
}
