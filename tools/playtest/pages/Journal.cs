namespace Farlane.Playtest;

/// <summary>Keeps a player's journal: what his runs, his purse and the pages brought since its last entry.</summary>
sealed class Journal : IPassenger
{
    /// <summary>What opens later than this after the last press has opened by itself.</summary>
    const double SecondsToAnswer = .1;

    const int TenthsASecond = 10;

    readonly List<Run> m_runs = [];
    readonly List<string> m_dialogs = [];
    string? m_lastDialog;
    double m_lastPress;
    MenuEnums m_pageOfPress;
    bool m_wasRunning;

    static MenuEnums CurrentPage => GameState.IsSettled && MenuStack.GetMenuStackCount() > 0 ? MenuStack.GetCurrentPageEnum() : MenuEnums.none;

    sealed record Run(double Seconds, int Metres, long Score, int Rings);

    public void BeforeFrame(Session session)
    {
        if (session.Hands.IsBusy)
            (m_lastPress, m_pageOfPress) = (session.Seconds, CurrentPage);
        NoteDialog(DialogStack.ShowingDialog, session.Seconds - m_lastPress);
        bool isRunning = MissionTracker.InGame();
        if (m_wasRunning && !isRunning && GameState.IsSettled)
            NoteRun();
        m_wasRunning = isRunning;
    }

    public void Write(Report report)
    {
        report.Value("journal", new
        {
            day = $"{Time.UtcNow:ddd d MMM}",
            runs = m_runs.Count,
            seconds = m_runs.Select(run => run.Seconds),
            metres = m_runs.Select(run => run.Metres),
            scores = m_runs.Select(run => run.Score),
            banked = m_runs.Select(run => run.Rings),
            rings = RingStorage.TotalBankedRings,
            stars = RingStorage.TotalStarRings,
            level = XpSystem.GetCurrentLevel(),
            couriers = Characters.All.Count(CharacterState.CharacterUnlocked),
            upgrades = PlayerStats.GetStat(PlayerStats.StatNames.Upgrades_Total),
            bosses = PlayerStats.GetStat(PlayerStats.StatNames.BossBattles_Total),
            missions = MissionTracker.GetNumCompletedMissions(),
            openedByThemselves = m_dialogs.ToArray(),
        });
        m_runs.Clear();
        m_dialogs.Clear();
    }

    /// <summary>A dialog that comes with a new page was not what the press asked for.</summary>
    void NoteDialog(string? dialog, double secondsSincePress)
    {
        bool isAnswer = secondsSincePress <= SecondsToAnswer && CurrentPage == m_pageOfPress;
        if (dialog is not null && dialog != m_lastDialog && !isAnswer)
            m_dialogs.Add(dialog);
        m_lastDialog = dialog;
    }

    void NoteRun()
        => m_runs.Add(new Run(
            PlayerStats.GetStat(PlayerStats.StatNames.TimePlayed_Run) / (double)TenthsASecond,
            (int)PlayerStats.GetDistance(PlayerStats.DistanceNames.DistanceRun_Run),
            ScoreTracker.CurrentScore,
            PlayerStats.GetStat(PlayerStats.StatNames.RingsBanked_Run)));
}
