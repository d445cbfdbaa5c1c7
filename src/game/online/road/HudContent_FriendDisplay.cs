using Entry = Farlane.Game.LeaderboardTable.LeaderboardEntry;

namespace Farlane.Game;

/// <summary>The next rival on the road: slides in when the run comes near their score, counts the gap down, and slides out when it is passed.</summary>
public sealed class HudContent_FriendDisplay : MonoSingleton<HudContent_FriendDisplay>
{
    /// <summary>Seconds of a run before the first rival is chosen.</summary>
    const float StartDelay = .5f;

    const string NumberPlace = "{0}";

    [Authored] QVSlideAnimator m_displayTrigger = null!;
    [Authored] Sprite m_defaultFriendImage = null!;

    /// <summary>Seconds between passing one rival and choosing the next.</summary>
    [Authored] float m_switchingTime = 2;

    /// <summary>By the run's score: the least lead, as a share of it, that makes a rival worth chasing.</summary>
    [Authored] Curve m_scoreBeatenCurve = Curve.Flat(0);

    /// <summary>By the rival's score: the gap, as a share of it, at which the panel slides in.</summary>
    [Authored] Curve m_scoreBeatenCurve2 = Curve.Flat(1);
    [Authored] Text m_score = null!;
    [Authored] Text m_name = null!;
    [Authored] Image m_avatar = null!;

    /// <summary>The best first. The search goes up from the end and never looks at a row twice.</summary>
    List<Entry> m_leaderboardEntries = [];
    int m_currentEntry;
    State m_state;
    float m_waitLeft;
    bool m_forceHide_Boss;
    bool m_forceHide_BankingOrDancing;
    bool m_showing;

    enum State
    {
        None,
        Waiting,
        Approaching,
        ReadyToDisplay,
    }

    /// <summary>The rival being chased. It outlasts a death, for the revive page.</summary>
    public static Entry? CurrentFriend { get; private set; }

    /// <summary>The best row at the start of the run, which may be the player's own.</summary>
    public static Entry? TopFriend { get; private set; }

    /// <summary>The panel has come in for <see cref="CurrentFriend"/>.</summary>
    public bool IsFriendNear { get; private set; }

    public bool ForcedHidden => m_forceHide_Boss || m_forceHide_BankingOrDancing;

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this,
            "OnKestroDeath", "OnContinueGameOk", "PauseModeEnabled", "OnGameResume", "OnNewGameHudShown", "OnBossBattlePhaseStart");

        // The HUD sleeps until its first showing, which this has missed.
        ReInitializeHUD();
        PrepareRivals();
    }

    protected override void Step()
    {
        if (GameState.GetMode() == GameState.Mode.Game)
            Chase(ScoreTracker.ScoreAtEnd);
    }

    /// <summary>The panel wakes outside the picture. Told to slide out from there, it would jump in first.</summary>
    protected override void OnDisabled() => m_showing = false;

    public void OnSpringStart() => m_forceHide_BankingOrDancing = true;

    public void OnSpringEnd() => m_forceHide_BankingOrDancing = false;

    /// <summary>The search begins again at the foot of the table.</summary>
    public void ReInitializeHUD()
    {
        LeaderboardsManager boards = Community.Instance.Leaderboards;
        boards.LoadLeaderboard(null);
        m_leaderboardEntries = boards.ResultTable.ListEntry;
        m_currentEntry = m_leaderboardEntries.Count;
        TopFriend = m_leaderboardEntries.FirstOrDefault();
        CurrentFriend = null;
        IsFriendNear = false;
        Slide(isIn: false);
        WaitIn(State.Waiting, StartDelay);
    }

    public void TurnOffHUD()
    {
        m_state = State.None;
        Slide(isIn: false);
    }

    static long ShareOf(Curve share, long score) => (long)(share.At(score) * score);

    /// <summary>The free revive is told of in the same place.</summary>
    bool CanShowScore() => !TutorialSystem.IsTeaching && !ForcedHidden && HudContent_Revives.Instance is not { IsShowing: true };

    /// <summary>A rival who was near stays until he is passed: a new search leaves out whoever is only a little ahead.</summary>
    void GoOn()
    {
        if (IsFriendNear && CurrentFriend?.Score >= ScoreTracker.ScoreAtEnd)
            m_state = State.ReadyToDisplay;
        else
            ReInitializeHUD();
    }

    /// <summary>The words and a hidden copy of each face and name are drawn now, so that no frame of a run has to.</summary>
    void PrepareRivals()
    {
        var wings = new SceneObject("Wings", Object) { Active = false };
        foreach (Entry rival in Community.Instance.ListLeaderboardEntries)
        {
            m_avatar.Object.Copy(wings).Need<Image>().Sprite = rival.AvatarImage;
            m_name.Object.Copy(wings).Need<Text>().Content = rival.ShownName;
        }
        WriteGap(0);
        Need<Canvas>(Reach.Parents).Prepare();
    }

    void Chase(long score)
    {
        switch (m_state)
        {
            case State.Waiting:
                m_waitLeft -= Time.Delta;
                if (m_waitLeft <= 0)
                    m_state = FindNextFriendToDisplay(score) ? State.Approaching : State.None;
                break;
            case State.Approaching when CurrentFriend!.Score < score:
                WaitIn(State.Waiting, 0);
                break;
            case State.Approaching when CanShowScore() && CurrentFriend!.Score - score <= ShareOf(m_scoreBeatenCurve2, CurrentFriend.Score):
                DisplayFriendScore(CurrentFriend);
                break;
            case State.ReadyToDisplay:
                Slide(CanShowScore());
                CountDown(ScoreTracker.PointsMissingTo(CurrentFriend!.Score));
                break;
        }
    }

    bool FindNextFriendToDisplay(long score)
    {
        long margin = Math.Max(0, ShareOf(m_scoreBeatenCurve, score));
        CurrentFriend = null;
        while (CurrentFriend is null && --m_currentEntry >= 0)
            if (m_leaderboardEntries[m_currentEntry] is { IsMainPlayerEntry: false } row && row.Score - score >= margin)
                CurrentFriend = row;
        SkipPlayersWithSameScore();
        return CurrentFriend is not null;
    }

    /// <summary>Passing a score passes everybody who has it.</summary>
    void SkipPlayersWithSameScore()
    {
        while (m_currentEntry > 0 && m_leaderboardEntries[m_currentEntry - 1].Score == m_leaderboardEntries[m_currentEntry].Score)
            m_currentEntry--;
    }

    void DisplayFriendScore(Entry friend)
    {
        m_state = State.ReadyToDisplay;
        IsFriendNear = true;
        m_name.Content = friend.ShownName;
        m_avatar.Sprite = friend.AvatarImage ?? m_defaultFriendImage;
        WriteGap(ScoreTracker.PointsMissingTo(friend.Score));
    }

    void CountDown(long gap)
    {
        WriteGap(Math.Max(0, gap));
        if (gap >= 0)
            return;
        IsFriendNear = false;
        Slide(isIn: false);
        WaitIn(State.Waiting, m_switchingTime);
    }

    /// <summary>It changes in each frame, and must not make strings.</summary>
    void WriteGap(long gap)
    {
        ReadOnlySpan<char> words = QVLanguage.Strings.GetString("REVIVE_REMAINING");
        ReadOnlySpan<char> number = LanguageUtils.FormatNumber(gap, stackalloc char[LanguageUtils.LongestNumber]);
        int place = words.IndexOf(NumberPlace);
        Span<char> text = stackalloc char[words.Length + number.Length];
        text.TryWrite($"{words[..place]}{number}{words[(place + NumberPlace.Length)..]}", out int length);
        m_score.Write(text[..length]);
    }

    void WaitIn(State state, float seconds)
    {
        m_state = state;
        m_waitLeft = seconds;
    }

    void Slide(bool isIn)
    {
        if (isIn == m_showing)
            return;
        m_showing = isIn;
        if (isIn)
            m_displayTrigger.SlideOn();
        else
            m_displayTrigger.SlideOff();
    }

    void Event_OnNewGameHudShown()
    {
        m_forceHide_Boss = false;
        m_forceHide_BankingOrDancing = false;
        ReInitializeHUD();
    }

    void Event_OnContinueGameOk(bool freeRevive) => GoOn();

    void Event_OnGameResume() => GoOn();

    void Event_OnKestroDeath() => TurnOffHUD();

    void Event_PauseModeEnabled() => TurnOffHUD();

    void Event_OnBossBattlePhaseStart(int currentPhase) => m_forceHide_Boss = BossPhases.TypeOf(currentPhase) switch
    {
        BossBattleSystem.Phase.Types.Intro => true,
        BossBattleSystem.Phase.Types.Finish => false,
        _ => m_forceHide_Boss,
    };
}
