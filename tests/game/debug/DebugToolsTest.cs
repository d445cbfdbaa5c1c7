namespace Farlane.Tests;

public class DebugToolsTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    [Fact]
    public void The_game_by_itself_has_no_debug_page_and_no_cheats()
    {
        m_game.Press(Key.F1);
        m_game.Pass(.2);
        Assert.Equal(MenuEnums.menu_main, MenuStack.GetCurrentPageEnum());
        Assert.Null(MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_debug));
        Assert.False(Cheats.Instance.Exists);
    }

    [Fact]
    public void A_deleted_save_stays_deleted()
    {
        MenuDebug page = OpenPage();
        page.Trigger_AwardPlayerRings();
        page.Trigger_DEV_UnlockAllCharacters();
        Carousel.FrontCharacter = Characters.Type.Tobbin;
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 7);
        XpSystem.AwardXp(500, skipLevelUpSequence: true);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Assert.True(RingStorage.TotalBankedRings >= 10_000 && CharacterState.CharacterUnlocked(Characters.Type.Tobbin));

        page.Trigger_DeleteSaveData();
        AssertNewPlayer();
        m_game.Kill();
        AssertNewPlayer();

        static void AssertNewPlayer()
        {
            Assert.Equal((0, 0, 0), (RingStorage.TotalBankedRings, XpSystem.XpAmount, PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total)));
            Assert.Equal(Characters.Type.Kestro, Carousel.FrontCharacter);
            Assert.False(CharacterState.CharacterUnlocked(Characters.Type.Tobbin));
        }
    }

    [Fact]
    public void The_page_refreshes_once_an_interval_however_often_it_was_shown()
    {
        MenuDebug page = OpenPage();
        page.Hide();
        page.Show(null);
        List<string> shown = [];
        for (int i = 0; i < 4; i++)
        {
            m_game.Pass(.75);
            shown.Add(page.m_ABStat);
            m_game.Pass(.75);
        }
        Assert.Equal([ABTesting.DEV_StateFile, ABTesting.DEV_Cohort, ABTesting.DEV_StoreFile, ABTesting.DEV_ABFile], shown);
    }

    [Fact]
    public void The_log_keeps_the_newest_hundred_lines()
    {
        OpenPage();
        for (int line = 0; line <= DebugLogOnDevice.MaxEntries; line++)
            Log.Info($"{line}");
        Assert.Equal(Enumerable.Range(1, 100).Reverse().Select(line => $"{line}"), DebugLogOnDevice.GetLogList.Select(entry => entry.Message));

        DebugLogOnDevice.ClearLog();
        Assert.Equal(("Tip", ""), (Assert.Single(DebugLogOnDevice.GetLogList).Time, DebugLogOnDevice.GetMultilineLogString));
    }

    [Fact]
    public void Meshes_are_combined_by_material_where_they_stand()
    {
        m_game.LoadScene("""
            <object name="Things">
              <object name="Left" position="-5 0 0"><MeshRenderer mesh="models/pickups/ring" material="ring"/></object>
              <object name="Right" position="5 0 0"><MeshRenderer mesh="models/pickups/ring" material="ring"/></object>
              <object name="Other"><MeshRenderer mesh="models/pickups/ring" material="world"/></object>
              <object name="Empty"/>
            </object>
            """);
        Dictionary<Material, Mesh> combined = TestPerformanceUtility.ExportCombineMesh(Scenes.Find("Things")!.Children);

        Mesh one = combined[Assets.Load<Material>("world")];
        Mesh pair = combined[Assets.Load<Material>("ring")];
        Assert.Equal(one.Vertices.Length + one.Triangles[0], pair.Triangles[one.Triangles.Length]);
        Assert.Equal(one.Bounds.Size.X + 10, pair.Bounds.Size.X, .01f);
    }

    MenuDebug OpenPage()
    {
        Scenes.Load(SceneIdentifiers.Debug);
        m_game.Step();
        m_game.Press(Key.F1);
        m_game.StepUntil(() => MenuDebug.Instance!.IsShowing);
        return MenuDebug.Instance!;
    }
}
