using static Farlane.Tests.RunPages;

namespace Farlane.Tests;

public class CrossPromotionTest
{
    const string Icon = "http://cdn.farlane.test/xpromo/kite_icon.png";

    static readonly string s_shipped = File.ReadAllText(Path.Combine(Installation.Content[0], "server/cdn/xpromo/settings.json"));

    [Theory]
    [InlineData("abc", "418632AA")]
    [InlineData(Icon, "F0DE656D")]
    public void Pictures_are_kept_under_the_hash_of_their_address(string url, string name)
        => Assert.Equal(name, new JXXPromoTexture(url, Vector2.One).LocalFileName);

    [Theory]
    [InlineData("0.9", null)]
    [InlineData("1.12", "old")]
    [InlineData("1.13", "short")]
    [InlineData("1.13.1", "android")]
    public void The_router_takes_the_highest_version_that_is_not_above_the_games(string version, string? firstAd)
    {
        const string Settings = """
            {
              "router": { "2.1": "a", "1.13.0": "c", "nonsense": "a", "1.0": "a", "1.13": "b" },
              "a": { "FirstAd": "old", "Ads": [] },
              "b": { "FirstAd": "short", "Ads": [7, null, "router"] },
              "c": { "FirstAd": "plain", "FirstAd-android": "android", "Ads": [] }
            }
            """;
        BootedGame.InMenu();
        JXXPromo.Configuration config = new()
        {
            AppHandler = null!,
            PersistentDataPath = "",
            MetaUrl = "",
            RouterPropertyName = "router",
            AppVersion = Version.Parse(version),
        };
        Assert.Equal(firstAd, JXXPromoDataParser.ParseMetadata(Settings, config)?.FirstAd);
    }

    [Theory]
    [InlineData("bridge.country DEU", 0)]
    [InlineData("fault cdn:/xpromo/settings.json garbage", 1)]
    [InlineData("fault cdn:/xpromo/settings.json cut", 1)]
    [InlineData("fault cdn:/xpromo/* http 500 after 1", 8)]
    [InlineData("fault cdn:/xpromo/* garbage after 1", 8)]
    public void Without_good_files_there_is_no_icon_and_no_storm_of_requests(string line, int requests)
    {
        BootedGame game = Viewer.Begin(line);
        int atStart = game.Services.Count("cdn:/xpromo/*");
        game.Pass(10);
        Assert.Null(Button("Other game"));
        Assert.Equal(atStart, game.Services.Count("cdn:/xpromo/*"));
        Assert.Empty(game.Profile.List("user/grid_incoming"));

        // The three icons may be asked for again when the menu appears.
        Assert.InRange(atStart, requests, requests + 3);
    }

    [Fact]
    public void Addresses_in_the_settings_cannot_reach_files_or_programs()
    {
        BootedGame game = Viewer.Begin();
        MemoryFiles server = game.Services.Home.Overlay;
        server.WriteText("cdn/xpromo/hostile.json", s_shipped
            .Replace("http://store.farlane.test/store/apps/details?id=", "file:///bin/sh?")
            .Replace("http://cdn.farlane.test/xpromo/snail_icon.png", "file:///etc/passwd")
            .Replace("kite_icon", "plain_icon"));
        server.Write("cdn/xpromo/plain_icon.png", new Texture(4, 4).EncodePng());
        game.Service("flag zimbads/config xpromo/hostile.json");
        game.Service("flag zimbads/version 1.14");
        game.Restart();
        game.Pass(3);
        game.CloseDialogs();
        Assert.Contains(game.Warnings, warning => warning.Contains("file:///etc/passwd is not downloaded: the address is not allowed"));
        Assert.False(game.Profile.Exists("user/grid/F0DE656D"));

        game.Press("Other game");
        Scenes.Find<JXXPromoUI_FullScreenView>()!.PlayForFreeButtonClicked();
        game.Step(2);
        Assert.Contains(game.Warnings, warning => warning.Contains("file:///bin/sh") && warning.Contains("not opened"));
    }
}
