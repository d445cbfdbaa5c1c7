namespace Farlane.Playtest;

/// <summary>Fails the script when the sound stays off. What rightly silences the game, such as an advert, is over much sooner.</summary>
sealed class SilenceAlarm : IPassenger
{
    const double LongestSilence = 60;

    double m_lastSound;

    static bool IsSilent
        => Audio.SFXEnabled && Audio.EffectVolume == 0
            || GameState.GetMode() != GameState.Mode.PauseMenu && (Audio.Paused || GameMusic.Instance.Playing == GameMusic.Piece.None);

    public void BeforeFrame(Session session)
    {
        if (!GameState.IsSettled || App.IsPaused || !IsSilent)
            m_lastSound = session.Seconds;
        if (session.Seconds - m_lastSound <= LongestSilence)
            return;
        m_lastSound = session.Seconds;
        session.Report.Flaw($"the sound is off: effects at {Audio.EffectVolume}, held {Audio.Paused}, music {GameMusic.Instance.Playing}");
    }
}
