namespace Farlane.Tests;

public class ProfileNoticesTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    [Fact]
    public void A_full_disk_is_told_once_and_the_game_goes_on()
    {
        ((ProfileOverContent)Loop.Doors.Files).Changed += () => throw new IOException("No space left on device");
        Preferences.Set("anything", 1);
        m_game.StepUntil(() => IsShown("SAVE_WRITE_FAILED_BODY"));
        m_game.Pass(1);
        m_game.Press(Key.Escape);

        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        m_game.Pass(1);
        Assert.False(DialogStack.IsDialogShown);

        // Whoever wants to leave is not told that all is safe.
        m_game.Press(Key.Escape);
        m_game.Pass(1);
        Assert.True(IsShown("SAVE_WRITE_FAILED_BODY"));
        m_game.Press(Key.Escape);
        m_game.Pass(1);
        m_game.Press("Play");
        m_game.WaitForRun();
    }

    [Fact]
    public void A_save_that_is_damaged_beyond_its_mirror_is_told()
    {
        App.Quit();
        m_game.Profile["user/charactersave.data"] = m_game.Profile["user/backup/cssfn.lib"] = "{}";
        m_game.Kill();
        m_game.StepUntil(() => IsShown("SAVE_READ_FAILED_BODY"));
    }

    static bool IsShown(string textId) => Scenes.FindAll<Text>().Any(text => text.Id == textId);
}
