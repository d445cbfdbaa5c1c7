namespace Farlane.Game;

/// <summary>The state of today's puzzle, among the goals before a run.</summary>
public sealed class HudContent_DailyChallengeContainer : Component
{
    [Authored] Colour m_foundPieceColor = Colour.White;
    [Authored] Colour m_hiddenPieceColor = Colour.Black;
    [Authored] Image[] m_pieces = [];
    [Authored] Text m_challengeStatus = null!;
    [Authored] Text m_challengeInfo = null!;
    [Authored] Text m_timeRemaining = null!;

    public void Fill()
    {
        QVLanguageStrings strings = QVLanguage.Strings;
        int remaining = DCs.GetNumPiecesRemaining();
        m_challengeStatus.Content = remaining > 0 ? strings.Format("DAILY_CHALLENGE_COLLECT_COUNT", remaining) : strings.GetString("DIALOG_CONGRATS");
        m_challengeInfo.Content = strings.GetString(remaining > 0 ? "DAILY_CHALLENGE_TIMER" : "DAILY_CHALLENGE_TIME_UNTIL_NEXT");
        for (int piece = 0; piece < m_pieces.Length; piece++)
            m_pieces[piece].Colour = Colour.White with { A = (DCs.GetPieces()[piece] ? m_foundPieceColor : m_hiddenPieceColor).A };
        WriteTime();
    }

    protected override void Step() => WriteTime();

    void WriteTime() => m_timeRemaining.Write(Countdown.Format(DCs.GetSecondsRemaining(), stackalloc char[Countdown.LongestText]));
}
