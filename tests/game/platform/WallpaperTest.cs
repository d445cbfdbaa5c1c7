using System.IO.Compression;
using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

/// <summary>A wallpaper that was paid for arrives, or the player is told that it did not.</summary>
public class WallpaperTest
{
    const string Saved = "WALLPAPERS_DOWNLOADED_SUCCESS_BODY", Failed = "WALLPAPERS_DOWNLOADED_FAIL_BODY";

    readonly BootedGame m_game = Begin();

    public WallpaperTest()
    {
        foreach (string name in (string[])["wallpaper_dawn", "wallpaper_canyon", "wallpaper_night"])
            Serve(name, new PlainPictures().EncodePng(1, 1, [7]));
        Fill(6000);
    }

    static IReadOnlyList<string> Pictures => Loop.Doors.Files.List("user/pictures");

    [Theory]
    [InlineData("bridge.pictures off", "bridge.pictures on")]
    [InlineData("network off", "network on")]
    [InlineData("fault cdn:/assets/wallpaper/wallpaper_night* garbage", "fault cdn:/assets/wallpaper/wallpaper_night* off")]
    public void A_failure_is_told_and_the_second_try_is_free(string fault, string remedy)
    {
        m_game.Service(fault);
        Request("Wallpaper All");
        ExpectMessage(Failed);
        Assert.Empty(Pictures);
        Assert.True(StoreContent.IsPurchased("Wallpaper Canyon"));

        m_game.Service(remedy);
        Request("Wallpaper All");
        ExpectMessage(Saved);
        Assert.Equal((3, 1000), (Pictures.Count, Wallet.Rings));
    }

    [Fact]
    public void A_failure_that_waited_behind_a_dialog_is_told_once_after_a_crash()
    {
        m_game.Service("bridge.pictures off");
        DialogStack.ShowDialog(Dialog_DeleteDataUser.idDialogInfo);
        StorePurchases.RequestReward("Wallpaper Dawn", 1, 0, StorePurchases.ShowDialog.No, "Test");
        m_game.StepUntil(() => m_game.Services.Count("java:ZVGlobal.UpdateWallpaperMedia") == 1);
        m_game.Pass(1);
        m_game.Kill();
        ExpectMessage(Failed);

        m_game.Kill();
        m_game.Pass(3);
        Assert.False(DialogStack.IsDialogShown);
    }

    [Fact]
    public void A_bundle_that_holds_no_picture_is_a_failure_and_blocks_no_other()
    {
        Serve("wallpaper_dawn", [1, 2, 3]);
        Request("Wallpaper Dawn");
        ExpectMessage(Failed);
        Request("Wallpaper Night");
        ExpectMessage(Saved);

        Assert.Single(Pictures);
    }

    [Fact]
    public void One_that_was_refused_the_permission_comes_when_that_is_given_after_a_crash()
    {
        m_game.Service("bridge.permission deny");
        Request("Wallpaper Dawn");
        m_game.Pass(1);
        m_game.Kill();
        m_game.Pass(3);
        Assert.Empty(Pictures);

        m_game.Service("bridge.permission grant");
        ZVAndroidPermissionsManager.Instance.RequestPermission(ZVAndroidPermissionsManager.AndroidPermission.WRITE_EXTERNAL_STORAGE, null, false);
        ExpectMessage(Saved);
        m_game.Restart();
        m_game.Pass(3);

        Assert.Equal((1, 4000), (m_game.Services.Count("java:ZVGlobal.UpdateWallpaperMedia"), Wallet.Rings));
    }

    [Fact]
    public void One_that_has_come_can_be_pressed_again_while_the_next_still_downloads()
    {
        m_game.Open(MenuEnums.menu_store_wallpapers);
        m_game.Pass(1);
        Request("Wallpaper Dawn");
        m_game.StepUntil(() => Pictures.Count == 1);
        Request("Wallpaper Night");
        m_game.StepUntil(() => !Entry("Wallpaper Dawn").Has(StoreContent.StoreEntry.State.Downloading));
        m_game.Step(2);

        Assert.True(Entry("Wallpaper Night").Has(StoreContent.StoreEntry.State.Downloading));
        StoreEntryController card = Scenes.FindAll<StoreEntryController>().Single(card => card.StoreEntry == Entry("Wallpaper Dawn"));
        Assert.True(card.Need<QVButton>(Reach.AllChildren).Interactable);
    }

    [Fact]
    public void A_weak_machine_gets_the_smaller_picture()
    {
        GameSettings.Set("deviceTier", "ultraLowEnd");
        m_game.Restart();
        Request("Wallpaper Dawn");
        ExpectMessage(Saved);
        Assert.Equal("user/pictures/wallpaper_dawn-low.png", Assert.Single(Pictures));
    }

    [Fact]
    public void One_that_is_granted_in_a_run_is_saved_at_home()
    {
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        StorePurchases.RequestReward("Wallpaper Dawn", 1, 0, StorePurchases.ShowDialog.No, "Test");
        m_game.Pass(2);
        Assert.Empty(Pictures);

        GameState.RequestReset(GameState.Mode.Menu);
        m_game.StepUntil(() => Pictures.Count == 1);
    }

    /// <summary>The real bundles hold JPEG files, which tests do not decode.</summary>
    void Serve(string name, byte[] picture)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            archive.CreateEntry("bundle.xml");
            foreach (string file in (string[])[$"textures/{name}.raw", $"textures/{name}-low.raw"])
            {
                using Stream entry = archive.CreateEntry(file).Open();
                entry.Write(picture);
            }
        }
        m_game.Services.Home.Overlay.Write($"cdn/assets/wallpaper/{name}-android.motra3d", packed.ToArray());
    }

    void ExpectMessage(string textId)
    {
        string message = QVLanguage.Strings.GetString(textId);
        m_game.StepUntil(() => DialogStack.IsDialogShown
            && Dialog_GeneralInfo.Instance.Object.GetAll<Text>(Reach.Children).ToArray().Any(text => text.Content == message));
        CloseDialogs();
        m_game.WhenIdle();
    }
}
