namespace Farlane.Game;

/// <summary>Congratulates on a new best score, and offers to share it.</summary>
public sealed class Dialog_NewHighScore : DialogRoot
{
    /// <summary>Seconds from the opening until the score is celebrated.</summary>
    [Authored] float m_animationDelay = .5f;
    [Authored] List<AudioClip> m_startAudioClips = [];
    [Authored] CallbackList m_onAnimationStarted = new();
    [Authored] CallbackList m_onHighScoreShown = new();
    [Authored] Text m_txtHighScore = null!;
    [Authored] ShareButton m_share = null!;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_txtHighScore.Content = QVLanguage.Strings.Format("DIALOG_HIGHSCORE_BODY", LanguageUtils.FormatNumber(ScoreTracker.HighScore));
        StopRoutines();
        StartRoutine(PlayEntrance());
    }

    public void ShareSocial() => m_share.ShareHighScore(ScoreTracker.HighScore);

    IEnumerator PlayEntrance()
    {
        foreach (AudioClip clip in m_startAudioClips)
            Audio.PlayClip(clip, false);
        m_onAnimationStarted.Run();
        yield return Wait.Seconds(m_animationDelay);
        if (IsShowing)
            m_onHighScoreShown.Run();
    }
}
