using static Farlane.Game.GameAnalytics.PurchaseLocations;

namespace Farlane.Game;

/// <summary>Today's puzzle and the five days. It pays for a finished puzzle, in the menu or between a fall and the results.</summary>
public sealed class DCChallengeDisplay : MenuRoot
{
    const string Source = "Daily Challenge";
    const float SecondsBeforePrize = 1;
    const int FramesBeforeFinalPrize = 15;

    [Authored] PrizeDayCard[] m_days = [];
    [Authored] Image[] m_pieces = [];
    [Authored] Colour m_colourJigsawCollected = Colour.White;
    [Authored] Colour m_colourJigsawNotCollected = Colour.White with { A = .3f };
    [Authored] AudioClip? m_rewardGivenClip;

    /// <summary>Bursts when the page opens on a puzzle that is still to be paid.</summary>
    [Authored] ParticleSystem m_confetti = null!;

    // Read by bindings.
    public bool m_showMenuFlowButtons = true;
    public bool m_showGameFlowButtons;
    public string m_countRemainingText = "";
    public string m_timeRemaining = "";
    public string m_rowOfDaysText = "";

    int m_currentDay;

    /// <summary>The five days end without a countdown to the next five.</summary>
    public bool m_showTimer => !(DCs.IsChallengeCompleted() && m_currentDay == DCs.Days - 1);
    public bool m_showPlayButton => m_showMenuFlowButtons && !DCs.IsChallengeCompleted();
    public bool m_showRestingCourier => m_showMenuFlowButtons && DCs.IsChallengeCompleted();

    public override void Show(object? parameters)
    {
        m_showGameFlowButtons = MenuStack.IsForcedPagedInsteadOfDefault;
        m_showMenuFlowButtons = !m_showGameFlowButtons;
        Need<TimeToRead>().Enabled = m_showGameFlowButtons;
        RefreshCurrentDailyChallenge();
        base.Show(parameters);
        if (DCs.IsPrizeOwed)
            StartRoutine(StartPendingReward());
        bool isFromResults = GameAnalytics.GetPurchaseLocation()
            is ResultScreen or MissionsMenuResultScreen or WOFScreenResultScreen or Plus_DCScreenResultScreen;
        GameAnalytics.SetPurchaseLocation(isFromResults ? DCScreenResultScreen : DCScreen);
        TallScreenBanner.Show(this);
    }

    public override void Hide()
    {
        StopRoutines();
        base.Hide();
        TallScreenBanner.Hide();
    }

    /// <summary>After a fall, the way back would lead into the run, and the key leads on.</summary>
    public override bool IsBackButtonAllowed() => m_showMenuFlowButtons;

    public override void AnswerBackKey()
    {
        // Else the prize's dialog would take the same stroke for its answer.
        Input.Use(Key.Escape);
        QVUIEffectManager.Instance?.PlayAudioClip(QVAudioTypes.Positive);
        Trigger_NextButtonPressed();
    }

    /// <summary>Pressed before the prize has come, it brings the prize.</summary>
    public void Trigger_NextButtonPressed()
    {
        if (DCs.IsPrizeOwed)
            PayOwedPrize();
        else
            EventDispatch.GenerateEvent("OnContinueGameCancel");
    }

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterests(this, "MainMenuActive");
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        int shownDay = m_currentDay;
        if (DCs.GetCurrentDayNumber() != shownDay)
            GameAnalytics.Instance.newDailyChallengeResetEvent(shownDay);
        RefreshCurrentDailyChallenge();
    }

    void RefreshCurrentDailyChallenge()
    {
        m_currentDay = DCs.GetCurrentDayNumber();
        SetJigsawState();
        SetDaysState();
        UpdateTimeRemaining();
        m_countRemainingText = DCs.GetNumPiecesRemaining() > 0
            ? QVLanguage.Strings.Format("DAILY_CHALLENGE_COLLECT_ALL", DCs.GetNumPiecesRemaining())
            : QVLanguage.Strings.GetString("DIALOG_CONGRATS");
        m_rowOfDaysText = QVLanguage.Strings.Format("MISSION_COMPLETEDCCONSECUTIVEDAYS_TIMES", DCs.Days);
    }

    void SetJigsawState()
    {
        for (int piece = 0; piece < m_pieces.Length; piece++)
            m_pieces[piece].Colour = DCs.GetPieces()[piece] ? m_colourJigsawCollected : m_colourJigsawNotCollected;
    }

    void SetDaysState()
    {
        for (int day = 0; day < m_days.Length; day++)
        {
            bool isJustDone = day == m_currentDay && DCs.IsChallengeCompleted();
            Prize? prize = day < DCs.Days - 1 ? DCRewards.GetDailyReward(day) : null;
            m_days[day].Fill(day, prize, isJustDone ? PrizeDayCard.Standing.Done : PrizeDayCard.StandingOf(day, m_currentDay));
        }
    }

    void UpdateTimeRemaining()
    {
        string title = QVLanguage.Strings.GetString(DCs.IsChallengeCompleted() ? "DAILY_CHALLENGE_TIMER_NEXT" : "DAILY_CHALLENGE_TIMER");
        m_timeRemaining = DCs.GetSecondsRemaining() > 0 || DCTimeValidation.TrustedTime
            ? $"{title} {DCs.GetTimeRemaining()}"
            : QVLanguage.Strings.GetString("DAILY_CHALLENGE_WAITING_FOR_CONNECTION");
    }

    IEnumerator StartPendingReward()
    {
        m_confetti.Play();
        yield return Wait.RealSeconds(SecondsBeforePrize);
        if (m_currentDay == DCs.Days - 1)
        {
            EventDispatch.GenerateEvent("DailyChallengeFinalReward");
            yield return Wait.Frames(FramesBeforeFinalPrize);
        }
        PayOwedPrize();
    }

    void PayOwedPrize()
    {
        if (!DCs.IsPrizeOwed)
            return;
        int day = DCs.GetCurrentDayNumber();
        PropertyStore.SaveAfter(() =>
        {
            Prize prize = day < DCs.Days - 1 ? GrantDayPrize(day) : GrantFinalPrize();
            GameAnalytics.Instance.newDailyChallengeReward(prize.Entry, prize.Grants);
            GameAnalytics.Instance.AchievementUnlocked("dailychallenge", prize.Entry.m_identifier);
            DCs.ChallengeRewarded = true;
            EventDispatch.GenerateEvent("OnDCRewarded");
        });
        Audio.PlayClip(m_rewardGivenClip, false);
        EventDispatch.GenerateEvent("RequestDialog", "s_dialog_log_into_facebook");
    }

    static Prize GrantDayPrize(int day)
    {
        Prize prize = DCRewards.GetDailyReward(day);
        prize.GrantAndShow(DialogContent_PlayerReward.Reason.DailyChallengeComplete, Source);
        return prize;
    }

    static Prize GrantFinalPrize()
    {
        Prize prize = DCRewards.GetFinalDayReward();
        if (prize.Entry.m_metaItemIds.Count > 0)
            Dialog_CohortReward.Display("DAILY_CHALLENGE_DC_COMPLETE_1", [.. prize.Entry.m_metaItemIds], "DC_MULTIPLE_REWARD_DESC");
        else
            prize.GrantAndShow(DialogContent_PlayerReward.Reason.FinalDay, Source);
        return prize;
    }

    // The run that finished the puzzle was given up or could not be revived, or the game was closed before this page could pay.
    void Event_MainMenuActive()
    {
        if (DCs.IsPrizeOwed)
            DialogQueue.Add(PayOwedPrize);
    }
}
