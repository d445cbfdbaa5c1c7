using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>Makes the picture and the text of a success, and hands both to the platform's share sheet.</summary>
public sealed partial class ShareSocialOverlay : MonoSingleton<ShareSocialOverlay>
{
    const string Folder = "user/Snapshots";
    const int PictureSize = 1024;
    const float SecondsBeforeSheet = .5f;

    /// <summary>In a large window drawings are made on another thread. The snapshot waits so many frames for them at most.</summary>
    const int MostFramesForDrawings = 60;

    /// <summary>The page that is photographed, with its camera. It is active only for that.</summary>
    [Authored] SceneObject m_studio = null!;
    [Authored] Camera myCamera = null!;
    [Authored] RawImage m_backdrop = null!;
    [Authored] Image m_portrait = null!;
    [Authored] SceneObject panelLevelUp = null!;
    [Authored] SceneObject panelHighScore = null!;
    [Authored] SceneObject panelUnlockCharacter = null!;
    [Authored] Text textLevel = null!;
    [Authored] Text textHighScore = null!;
    [Authored] Text m_textCharacter = null!;
    [Authored] string localizeShareLevelUp = "";
    [Authored] string localizeShareHighScore = "";
    [Authored] string localizeShareCharacterUnlock = "";

    string textShare = "";
    Routine? m_sharing;

    public enum EShareType
    {
        LevelUp,
        CharacterUnlock,
        HighScore,
        AchievementUnlock,
    }

    public static bool CanShare => Instance.Exists && Sheet is not null;

    public EShareType ShareType { get; private set; }

    static IShareSheet? Sheet => Loop.Doors.Platform.Sdk<IShareSheet>();

    /// <summary>Without an address that friends could open, the text does without.</summary>
    static string appLinks => UrlConfig.IsStoreLocal ? "" : ZVPlugin.StorePage;

    public static string SanitizeFilename(string dirty) => UnfitForFileName().Replace(dirty, "_");

    /// <summary>Writes a PNG file, named after the present time unless it is given a name. Tells the file; null when that failed.</summary>
    public static void SaveJPG(byte[] picture, string filename, Action<string?> tell)
    {
        string name = filename == "" ? $"{Time.UtcNow.ToLocalTime():yyyy-MM-dd-HH-mm-ss-ffff}" : SanitizeFilename(filename);
        string file = $"{Folder}/{name}.png";
        Loop.Doors.Files.WriteSoon(file, picture, refusal =>
        {
            if (refusal is not null)
                ProfileWrites.Report(refusal);
            tell(refusal is null ? file : null);
        });
    }

    public void setInit(string characterName, EShareType ShareType)
    {
        StoreContent.StoreEntry? entry = Enum.TryParse(characterName, out Characters.Type character) ? StoreContent.GetStoreEntryForCharacter(character) : null;
        m_textCharacter.Content = entry is null ? characterName : StoreTexts.Title(entry);
        Prepare(ShareType, characterName, localizeShareCharacterUnlock, m_textCharacter.Content);
    }

    public void setInit(long highScore, string characterName, EShareType ShareType)
    {
        textHighScore.Content = LanguageUtils.FormatNumber(highScore);
        Prepare(ShareType, characterName, localizeShareHighScore, textHighScore.Content);
    }

    public void setInit(int levelUp, string characterName, EShareType ShareType)
    {
        textLevel.Content = QVLanguage.Strings.Format("LEVEL_NAME", levelUp);
        Prepare(ShareType, characterName, localizeShareLevelUp, $"{levelUp}");
    }

    /// <summary>
    /// Shares what was prepared, and ends when the sheet has closed. The work is the overlay's own, so a caller that stops leaves
    /// nothing half done. The callback comes when the sheet opens.
    /// </summary>
    public IEnumerator UpdateSharedImage(Action? callback)
    {
        if (m_sharing is not { IsRunning: true })
            m_sharing = StartRoutine(Share(callback));
        yield return Wait.Until(() => !m_sharing.IsRunning);
    }

    static IEnumerator ShareTextNImage(string screenShotPath, string text, Action? callback)
    {
        SharingReward.Instance.OnGetSharingReward();
        yield return Wait.RealSeconds(SecondsBeforeSheet);

        // Whoever has gone on to a run meanwhile would have to play it behind the sheet.
        if (MenuTriggers.Instance.IsPreparing || GameState.GetMode() == GameState.Mode.Game)
            yield break;
        bool hasClosed = false;
        Sheet!.Share(screenShotPath, QVLanguage.Strings.GetString("RESULTS_BRAG"), text, () => hasClosed = true);
        callback?.Invoke();
        yield return Wait.Until(() => hasClosed);
    }

    [GeneratedRegex(@"[\x00-\x1F""<>|:*?\\/]*\.+$|[\x00-\x1F""<>|:*?\\/]+")]
    private static partial Regex UnfitForFileName();

    void Prepare(EShareType type, string characterName, string textId, string success)
    {
        ShareType = type;
        textShare = QVLanguage.Strings.Format(textId, success, appLinks).TrimEnd();
        m_portrait.Sprite = Assets.Find<Sprite>($"portraits/{characterName}");
        m_portrait.Object.Active = m_portrait.Sprite is not null;
        setEnablePanel();
        Log.Info($"Share text: {textShare}");
    }

    void setEnablePanel()
    {
        if (ShareType == EShareType.AchievementUnlock)
            return;
        panelLevelUp.Active = ShareType == EShareType.LevelUp;
        panelHighScore.Active = ShareType == EShareType.HighScore;
        panelUnlockCharacter.Active = ShareType == EShareType.CharacterUnlock;
        ShowBackdrop(ShareType switch
        {
            EShareType.LevelUp => "level",
            EShareType.HighScore => "score",
            _ => "courier",
        });
    }

    /// <summary>The backdrops are large and seldom needed, so they come neither with the scene nor all in one frame.</summary>
    void ShowBackdrop(string name)
    {
        m_backdrop.Texture = null;
        var backdrop = new Texture(1, 1);
        backdrop.DecodeSoon(Loop.Doors.Files.Read($"textures/share/{name}.jpg"), _ => m_backdrop.Texture = backdrop);
    }

    IEnumerator Share(Action? callback)
    {
        var textureShare = new RenderTexture(PictureSize, PictureSize);
        textureShare.TouchMemory();
        yield return TakeSnapshot(textureShare);
        byte[]? picture = null;
        textureShare.EncodePngSoon(file => picture = file);
        m_studio.Active = false;
        myCamera.Target = null;
        yield return Wait.Until(() => picture is not null);
        bool isOver = false;
        string? file = null;
        SaveJPG(picture!, filename: "", saved => (file, isOver) = (saved, true));
        yield return Wait.Until(() => isOver);
        if (file is null)
            yield break;
        Log.Info($"Snapshot {Path.GetFileName(file)} saved to {Folder}, {file}");
        yield return ShareTextNImage(file, textShare, callback);
    }

    IEnumerator TakeSnapshot(RenderTexture target)
    {
        myCamera.Target = target;
        m_studio.Active = true;
        for (int frame = 0; frame < MostFramesForDrawings; frame++)
        {
            yield return null;
            yield return Wait.EndOfFrame;
            if (IsStudioSharp())
                yield break;
        }
    }

    bool IsStudioSharp()
    {
        foreach (Image image in m_studio.GetAll<Image>(Reach.Children))
            if (image.IsCoarse)
                return false;
        return m_backdrop.Texture is not null;
    }
}
