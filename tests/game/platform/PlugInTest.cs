using static Farlane.Game.ZVAndroidPermissionsManager.AndroidPermission;

namespace Farlane.Tests;

public class PlugInTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    [Fact]
    public void Permissions_are_asked_one_at_a_time_and_every_request_is_answered()
    {
        List<string> answers = [];
        ZVAndroidPermissionsManager permissions = ZVAndroidPermissionsManager.Instance;
        m_game.Service("bridge.permission silent");
        permissions.RequestPermission(CAMERA, isGranted => answers.Add($"camera {isGranted}"), requestDialogOnDecline: false);
        m_game.Service("bridge.permission ask");
        permissions.RequestPermissions([RECORD_AUDIO, BODY_SENSORS], results => answers.Add($"both {results.TrueForAll(result => result.IsGranted)}"), false);
        permissions.RequestPermission(WRITE_EXTERNAL_STORAGE, isGranted => answers.Add($"storage {isGranted}"), requestDialogOnDecline: true);

        m_game.Pass(29);
        Assert.Empty(answers);
        m_game.Pass(1.2);
        Press("Allow");
        m_game.Press(Key.Escape);
        m_game.Step(2);

        Assert.Equal(["camera False", "both True", "storage False"], answers);
        Assert.Equal(("Storage Permission Dialog", true), (DialogStack.ShowingDialog, permissions.IsPermissionGranted(BODY_SENSORS)));
    }

    [Theory]
    [InlineData("https://example.org/a", true)]
    [InlineData("http://example.org/a", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("http://store.farlane.test/privacy", false)]
    public void Only_https_reaches_the_browser_and_only_when_the_player_agrees(string address, bool isOpened)
    {
        ZVWebView.OpenWebWindow(address);
        m_game.Step();
        Assert.Empty(m_game.Window.Opened);
        Press("Open");
        Assert.Equal(isOpened, m_game.Window.Opened.Count == 1);
    }

    [Fact]
    public void Only_a_full_screen_advert_brackets_the_game_and_only_a_watched_video_pays()
    {
        var adverts = new JXAdsCallbacks();
        int stars = RingStorage.TotalStarRings;
        foreach (JXAds.AdType type in new[] { JXAds.AdType.BannerAd, JXAds.AdType.RewardedVideo })
        {
            adverts.OnAdDisplayed(JXAds.SDKNetwork.Admob, type);
            adverts.OnAdClosed(JXAds.SDKNetwork.Admob, type);
        }
        foreach (bool isWatched in new[] { false, true })
            adverts.OnRewardedVideoReceivedReward(JXAds.SDKNetwork.Admob, JXAds.AdType.RewardedVideo, isWatched, StoreContent.DefaultStarOffer);
        m_game.Step(2);

        Assert.Equal((1, 1, stars + 1), (m_game.Count("3rdPartyActive"), m_game.Count("3rdPartyInactive"), RingStorage.TotalStarRings));
    }

    [Theory]
    [InlineData("farlane://open/Page:store", "store")]
    [InlineData("Page:", "")]
    [InlineData("https://example.org/page", "")]
    public void The_address_that_started_the_game_may_name_a_page(string address, string page)
    {
        m_game.Service($"bridge.url {address}");
        Assert.Equal(page != "", DeepLink.GetDeepLink().HasPageName(out string named));
        Assert.Equal(page, named);
    }

    [Fact]
    public void What_is_read_in_every_frame_is_asked_for_now_and_then()
    {
        int asked = 0;
        var query = new ZVCachedQueries.CachedQuery(() => ++asked > 1, forceFirstCache: true);
        List<bool> answers = [];
        for (int frame = 0; frame < 100; frame++, m_game.Step())
            answers.Add(query.Get());
        Assert.Equal((2, false, true), (asked, answers[0], answers[^1]));
        Assert.True(ZVCachedQueries.IsSocialAvailable());
    }

    void Press(string button)
    {
        Array.Find(Scenes.FindAll<Button>(), candidate => candidate.Object.Name == button)?.Submit();
        m_game.Step(2);
    }
}
