namespace Farlane.Game;

/// <summary>A new level and what it has paid. The old number shakes and shrinks away, and the new one pops in.</summary>
public sealed class Dialog_LevelUp : DialogRoot
{
    [Authored] ConvertDigitsToImages m_currentLevel = null!;
    [Authored] Text m_rewardText = null!;
    [Authored] Image m_rewardIcon = null!;
    [Authored] Text m_multiplierText = null!;
    [Authored] ShareButton m_share = null!;

    // Real seconds: of the shaking, and of each of shrinking and growing.
    [Authored] float m_animationDelay = .75f;
    [Authored] float m_animationSpeed = .5f;

    /// <summary>The radius of the shaking, over its length from 0 to 1.</summary>
    [Authored] Curve m_shakeIntensityCurve = Curve.Flat(0);
    [Authored] AudioClip[] m_startAudioClips = [];
    [Authored] AudioClip[] m_swapAudioClips = [];
    [Authored] CallbackList m_onAnimationStarted = new();
    [Authored] CallbackList m_onLevelSwapped = new();

    Vector2 m_originalLevelPosition;
    int m_level;

    RectTransform Number => m_currentLevel.Need<RectTransform>();

    /// <summary>Call it right after showing the dialog.</summary>
    public void SetRewardAmount(int level, int rewardAmount, bool isVKR)
    {
        StoreEntryAppearanceManager looks = StoreEntryAppearanceManager.Instance;
        m_level = level;
        m_rewardText.Content = LanguageUtils.FormatNumber(rewardAmount);
        m_rewardIcon.Sprite = isVKR ? looks.m_vkrIcon : looks.m_goldRingIcon;
        m_multiplierText.Object.Active = level <= ScoreTracker.MaxMultiplier;
        m_multiplierText.Content = QVLanguage.Strings.Format("DIALOG_LEVELUP_MULTIPLIER", level);
        StopRoutines();
        StartRoutine(AnimateLevel());
    }

    public void ShareSocial() => m_share.ShareLevel(m_level);

    public override void Hide()
    {
        base.Hide();
        StopRoutines();

        // The bar has kept the old level until now.
        TopRingBarOverlay.Instance.UpdateBindingSources(allowAnimation: false, force: true);
    }

    protected override void Wake()
    {
        base.Wake();
        m_originalLevelPosition = Number.AnchoredPosition;
    }

    static void Play(AudioClip[] clips)
    {
        foreach (AudioClip clip in clips)
            Audio.PlayClip(clip, false);
    }

    IEnumerator AnimateLevel()
    {
        m_currentLevel.numberToParse = m_level - 1;
        Number.LocalScale = Vector3.One;
        yield return RealTime.Animate(m_animationDelay, t => Shake(m_shakeIntensityCurve.At(t)));
        Shake(0);
        m_onAnimationStarted.Run();
        Play(m_startAudioClips);
        yield return RealTime.Animate(m_animationSpeed, t => Number.LocalScale = new Vector3(1 - EaseUtilities.InBack(t)));
        m_currentLevel.numberToParse = m_level;
        m_onLevelSwapped.Run();
        Play(m_swapAudioClips);
        yield return RealTime.Animate(m_animationSpeed, t => Number.LocalScale = new Vector3(EaseUtilities.OutBack(t)));
    }

    void Shake(float radius)
    {
        (float y, float x) = MathF.SinCos(Chance.Share * MathF.Tau);
        Number.AnchoredPosition = m_originalLevelPosition + new Vector2(x, y) * radius * Chance.Share;
    }
}
