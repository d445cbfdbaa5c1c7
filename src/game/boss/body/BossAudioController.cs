namespace Farlane.Game;

/// <summary>The boss's voice, the sounds of his machine and his music.</summary>
public sealed class BossAudioController : Component
{
    [Authored] public AudioClip? m_music;

    [Authored] LocalisedAudioClip m_introTauntSFX = new();
    [Authored] LocalisedAudioClip m_mineTransitionSFX = new();
    [Authored] LocalisedAudioClip m_flyOffSFX = new();
    [Authored] LocalisedAudioClip m_hitCharacterSFX = new();
    [Authored] LocalisedAudioClip m_qteStartSFX = new();
    [Authored] LocalisedAudioClip m_qteHit1SFX = new();
    [Authored] LocalisedAudioClip m_qteHit2SFX = new();
    [Authored] LocalisedAudioClip m_qteHit3SFX = new();
    [Authored] LocalisedAudioClip m_qteBossDefeatedVO = new();
    [Authored] LocalisedAudioClip m_qteBossEscape1VO = new();
    [Authored] LocalisedAudioClip m_qteBossEscape2VO = new();

    [Authored] AudioClip? m_mineFiringSFX;
    [Authored] AudioClip? m_rocketFiringSFX;
    [Authored] AudioClip? m_transitionSFX;
    [Authored] AudioClip? m_qteHitDamage;
    [Authored] AudioClip? m_qteBossAttackSFX;
    [Authored] AudioClip? m_qteGestureFailSFX;
    [Authored] AudioClip? m_qteBossDefeatSFX;
    [Authored] float m_voiceOverVolumeMutliplier = 1;

    public void PlayIntroTauntSFX() => Say(m_introTauntSFX);

    public void PlayMineTransitionSFX() => Say(m_mineTransitionSFX);

    public void PlayFlyOffSFX() => Say(m_flyOffSFX);

    public void PlayHitCharacterSFX() => Say(m_hitCharacterSFX);

    public void PlayFiringSFX(bool isMine) => Audio.PlayClip(isMine ? m_mineFiringSFX : m_rocketFiringSFX, loop: false, at: Transform.Position);

    public void PlayTransitionSFX() => Audio.PlayClip(m_transitionSFX, loop: false);

    public void PlayQTEStartSFX() => Say(m_qteStartSFX);

    public void PlayQTEAttackSFX() => PlayAsVoice(m_qteBossAttackSFX);

    public void PlayQTEGestureFailSFX() => PlayAsVoice(m_qteGestureFailSFX);

    public void PlayQTEHit1SFX() => PlayHit(m_qteHit1SFX);

    public void PlayQTEHit2SFX() => PlayHit(m_qteHit2SFX);

    public void PlayQTEHit3SFX() => PlayHit(m_qteHit3SFX);

    public void PlayQTEDefeatedSFX()
    {
        Say(m_qteBossDefeatedVO);
        Audio.PlayClip(m_qteBossDefeatSFX, loop: false);
    }

    public void PlayQTEEscape1SFX() => Say(m_qteBossEscape1VO);

    public void PlayQTEEscape2SFX() => Say(m_qteBossEscape2VO);

    protected override void Start() => StartRoutine(LoadVoice());

    /// <summary>A line a frame, while the runner is still in the air.</summary>
    IEnumerator LoadVoice()
    {
        if (BossContentManager.Instance.GetAudioBundleName(Need<Boss>().m_referenceName) is { } bundle)
            yield return AssetManager.LoadAudio(bundle, isAllowFallback: true);
        LocalisedAudioClip[] lines =
        [
            m_introTauntSFX, m_mineTransitionSFX, m_flyOffSFX, m_hitCharacterSFX, m_qteStartSFX, m_qteHit1SFX, m_qteHit2SFX, m_qteHit3SFX,
            m_qteBossDefeatedVO, m_qteBossEscape1VO, m_qteBossEscape2VO,
        ];
        foreach (LocalisedAudioClip line in lines)
        {
            line.GetAudioClip();
            yield return null;
        }
    }

    void PlayHit(LocalisedAudioClip cry)
    {
        PlayAsVoice(m_qteHitDamage);
        Say(cry);
    }

    void Say(LocalisedAudioClip line) => PlayAsVoice(line.GetAudioClip());

    void PlayAsVoice(AudioClip? clip) => Audio.PlayClipOverrideVolumeModifier(clip, loop: false, m_voiceOverVolumeMutliplier);
}
