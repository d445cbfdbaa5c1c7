namespace Farlane.Game;

/// <summary>The week of rewards. While one is due, the only way on is to take it.</summary>
public sealed class DailyRewardsPage : MenuRoot
{
    [Authored] PrizeDayCard[] m_days = [];
    [Authored] RefreshMirnPropertyBindings m_propertyBindingRefresh = null!;

    // Read by bindings.
    public bool m_claimButtonEnabled;
    public bool m_nextButtonVisible;
    public bool m_nextButtonInteractable => !m_claimButtonEnabled;
    public bool m_showMenuFlowButtons;
    public string m_timeRemaining = "";
    public string m_lastPrizeName = "";
    public string m_daysLeftText = "";
    public string m_weekText = "";
    public float m_weekProgress;

    bool m_hasClaimed;

    public override void Show(object? parameters)
    {
        m_hasClaimed = false;
        Refresh();
        base.Show(parameters);
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.DailyReward);
        if (!m_claimButtonEnabled && TallScreenBanner.Show(this))
            Log.Info("Show banner daily reward");
    }

    public override void Hide()
    {
        base.Hide();
        TallScreenBanner.Hide();
        if (m_showMenuFlowButtons)
            Log.Info("Hide banner daily reward");
    }

    public override bool IsBackButtonAllowed() => !m_claimButtonEnabled;

    public void Trigger_ClaimReward()
    {
        m_hasClaimed = true;
        DailyRewards.GiveReward();
        Refresh();
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;

        // Midnight may pass, or the server come, while the page is open. What it offers stays, or midnight would cost the week.
        if (m_claimButtonEnabled ? DailyRewards.IsTakenToday() : DailyRewards.IsRewardDue())
            Refresh();
        UpdateTimer();
    }

    void Refresh()
    {
        if (DailyRewards.IsSkippedDay())
            DailyRewards.ResetDay();
        m_claimButtonEnabled = DailyRewards.IsRewardDue();
        m_showMenuFlowButtons = !m_claimButtonEnabled;
        m_nextButtonVisible = m_claimButtonEnabled || m_hasClaimed;
        SetDaysState();
        UpdateTimer();
        m_propertyBindingRefresh.Refresh();
    }

    void SetDaysState()
    {
        int next = DailyRewards.NextRewardIndex;
        for (int day = 0; day < m_days.Length; day++)
            m_days[day].Fill(day, DailyRewards.PrizeOf(day), PrizeDayCard.StandingOf(day, today: next));

        QVLanguageStrings strings = QVLanguage.Strings;
        bool isLastDue = m_claimButtonEnabled && next == DailyRewards.Days - 1;
        int left = isLastDue ? 0 : DailyRewards.Days - next;
        m_lastPrizeName = PrizeSentence.GetRewardString(DailyRewards.PrizeOf(DailyRewards.Days - 1));
        m_daysLeftText = left == 0 ? "" : strings.Format(left == 1 ? "DAILY_REWARD_DAYS_LEFT_SINGULAR" : "DAILY_REWARD_DAYS_LEFT", left);
        m_weekText = strings.Format("MENU_PROGRESS_COUNT", next, DailyRewards.Days);
        m_weekProgress = (float)next / DailyRewards.Days;
    }

    void UpdateTimer()
    {
        TimeSpan left = DailyRewards.LastDateChecked.AddDays(1) - DCTime.GetCurrentTime();
        if (m_claimButtonEnabled)
            m_timeRemaining = QVLanguage.Strings.GetString("DAILY_REWARD_RULE");
        else if (DCTimeValidation.TrustedTime)
            m_timeRemaining = QVLanguage.Strings.Format("DAILY_REWARD_NEXT", Countdown.Format(left.TotalSeconds));
        else
            m_timeRemaining = QVLanguage.Strings.GetString("DAILY_CHALLENGE_WAITING_FOR_CONNECTION");
    }
}
