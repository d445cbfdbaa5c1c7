namespace Farlane.Game;

/// <summary>The three dialogs of the Star pass: its offer, the wait for the next reward, and that reward.</summary>
public sealed class Dialog_Purchase_WumPass : DialogRoot
{
    [Authored] string m_localiseReward = "";
    [Authored] Text m_textlocaliseReward = null!;
    [Authored] string m_localiseExpireDateReward = "";
    [Authored] Text? m_textlocaliseExpireDateReward;
    [Authored] Text? timeCountDown;
    bool m_isForHolder;

    static DailySubscription Pass => DailySubscription.Instance;
    static DateTime NextReward => Pass.LastDateChecked.AddDays(1);
    static TimeSpan TimeLeft => new(Math.Max(0, (NextReward - DCTime.GetCurrentTime()).Ticks));

    /// <summary>"05:12:40", and "01d:05:12:40" from a day on.</summary>
    public static string FormatCountdown(TimeSpan left) => left.Days > 0 ? $@"{left.Days:00}d:{left:hh\:mm\:ss}" : $@"{left:hh\:mm\:ss}";

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_isForHolder = Pass.IsHeld;
        TellTerms();
        if (timeCountDown is not null)
            StartRoutine(WaitToCheckTimeSpan(timeCountDown));
    }

    /// <summary>Buys the pass, or claims the day's reward: what the dialog offers, even when the pass has ended in this very frame.</summary>
    public void Purchase()
    {
        if (Pass.IsHeld == m_isForHolder)
            Pass.PurchaseReward();
    }

    protected override void Step()
    {
        base.Step();
        if (!IsShowing)
            return;
        if (Pass.IsHeld == m_isForHolder)
            TellTerms();
        else
            Close();
    }

    /// <summary>A sale may change the rewards, and the end moves when the pass is renewed.</summary>
    void TellTerms()
    {
        int extraStars = (Pass.storeMonitorRegular.Entry?.m_awards.m_playerStars ?? 0) - Pass.DailyStars;
        m_textlocaliseReward.Content = QVLanguage.Strings.Format(m_localiseReward, Pass.DailyStars, extraStars);
        m_textlocaliseExpireDateReward?.Content = Pass.Describe(m_localiseExpireDateReward);
    }

    IEnumerator WaitToCheckTimeSpan(Text label)
    {
        Log.Info($"nextRewardDate:{NextReward}, timeRemaining:{TimeLeft}, totalSecsRemaining:{(int)TimeLeft.TotalSeconds}");
        while (!IsHidden && !Pass.IsRewardDue)
        {
            label.Content = FormatCountdown(TimeLeft);
            yield return Wait.RealSeconds(.25f);
        }
        if (IsHidden)
            yield break;
        Close();
        Pass.ShowDialog();
    }
}
