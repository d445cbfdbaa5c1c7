namespace Farlane.Game;

/// <summary>Stands in: the picture and text of a success, handed to the platform's share sheet. While no scene holds one, nothing offers to share.</summary>
public sealed class ShareSocialOverlay : MonoSingleton<ShareSocialOverlay>
{
    public enum EShareType
    {
        LevelUp,
        CharacterUnlock,
        HighScore,
        AchievementUnlock,
    }

    public void setInit(string characterName, EShareType ShareType)
    {
    }

    public void setInit(long highScore, string characterName, EShareType ShareType)
    {
    }

    public void setInit(int levelUp, string characterName, EShareType ShareType)
    {
    }

    public IEnumerator UpdateSharedImage(Action callback)
    {
        yield return null;
        callback();
    }
}
