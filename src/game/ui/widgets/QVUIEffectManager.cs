namespace Farlane.Game;

/// <summary>How the whole interface moves and sounds: the curves, cues and measures that its widgets share.</summary>
public sealed class QVUIEffectManager : MonoSingleton<QVUIEffectManager>
{
    [Authored] Curve m_onPressBounceCurve = new();
    [Authored] Curve m_onReleaseBounceCurve = new();
    [Authored] Curve m_onEnableBounceCurve = new();
    [Authored] Curve m_uiSlideAnimationCurve = new();
    [Authored] Sprite? m_disabledButtonSprite;
    [Authored] Colour m_disabledButtonTextColour = ButtonStatusEffects.DefaultDisabledText;
    [Authored] Colour m_disabledButtonTextOutlineColour = ButtonStatusEffects.DefaultDisabledOutline;
    [Authored] List<QVAudioCueKVP> m_audioCueList = [];

    [Authored] public float MaximumWidthInLandscape { get; private set; } = 1536;
    [Authored] public bool AnimateOrientationTransition { get; private set; } = true;
    [Authored] public float OrientationTransitionDuration { get; private set; } = .6666f;

    /// <summary>Seconds for a scroll across all pages of a row.</summary>
    [Authored] public float SwipeTransitionDuration { get; private set; } = .25f;

    /// <summary>Share of a page that a swipe must cover to turn it.</summary>
    [Authored] public float SwipeSnapThreshold { get; private set; } = 1 / 3f;
    [Authored("swipeEasingStyle")] public QVEasingStyle SwipeEasing { get; private set; } = QVEasingStyle.Sinusoidal;

    public bool LandscapeOrientation { get; set; }

    public Curve OnPressCurve => m_onPressBounceCurve;
    public Curve OnReleaseCurve => m_onReleaseBounceCurve;

    public float GetOnEnableBounceEndTime() => m_onEnableBounceCurve.Length;
    public float GetUISlideAnimationCurveEndTime() => m_uiSlideAnimationCurve.Length;
    public float SampleOnEnableBounceCurve(float t) => m_onEnableBounceCurve.At(t);
    public float SampleUISlideAnimationCurve(float t) => m_uiSlideAnimationCurve.At(t);

    public Sprite? GetDisabledButtonBackground() => m_disabledButtonSprite;
    public Colour GetDisabledTextColour() => m_disabledButtonTextColour;
    public Colour GetDisabledTextOutlineColour() => m_disabledButtonTextOutlineColour;

    /// <summary>Of two cues of one type the first counts.</summary>
    public void PlayAudioClip(QVAudioTypes audioType)
    {
        if (audioType == QVAudioTypes.None || !UISoundEffectManager.Instance.Exists)
            return;
        if (m_audioCueList.Find(cue => cue.AudioType == audioType)?.AudioClip is { } clip)
            UISoundEffectManager.Instance.PlayAudioClip(clip);
    }

    public sealed class QVAudioCueKVP
    {
        [Authored] public QVAudioTypes AudioType { get; private set; }
        [Authored] public AudioClip? AudioClip { get; private set; }
    }
}
