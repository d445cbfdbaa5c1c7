namespace Farlane.Game;

// The numbers of the page, and how they come in.
public sealed partial class GameOverScreen
{
    /// <summary>The counts' clock runs so much faster than the real one.</summary>
    const float DefaultSpeedfactor = 3;

    /// <summary>A tick in every frame would be heard as a hum.</summary>
    const float SecondsBetweenTicks = .05f;

    /// <summary>No dialog covers a new best score for so long. The buttons come alive a moment later.</summary>
    const double SecondsOfFanfare = .8;

    /// <summary>The score swells so far while it counts, and further when it arrives, to settle with a bounce. The longest still fits in the window.</summary>
    const float Swelling = .05f, Arrival = .12f, SecondsOfBounce = .45f;

    static double s_fanfareEnd;

    [Authored] AudioClip? m_audioCountingScore;
    [Authored] AudioClip? m_audioHighScoreAchieved;
    [Authored] AudioClip? m_audioBoosterScoreBonus;
    [Authored] AudioClip? m_audioDoubleRingsTick;
    [Authored] ParticleSystem m_particleNewBest = null!;
    [Authored] ParticleSystem m_particleDoubleRings = null!;
    [Authored] Text m_ringTextUGUI = null!;
    [Authored] Transform m_score = null!;

    // Seconds on the counts' clock.
    [Authored] float m_doubleRingsDelay = .5f;
    [Authored] float m_maxRingCountUpDuration = 15;
    [Authored] float m_maxTimeBetweenRingCountUp = .1f;
    [Authored] float m_minTimeBetweenAudioRingTicks = .25f;

    // Read by bindings.
    public string m_scoreText = "0";
    public string m_boosterBounsText = "0";
    public int m_multiplier = 1;
    public bool m_newBestNotifShow;
    public bool m_scoreBonusBoosterShow;

    ScoreCountUp m_countUp = new(0, 0, 0);

    /// <summary>What the run has brought, with what a video has added. The text may still be counting up to it.</summary>
    int m_rings;
    Routine? m_doubling;

    public static bool IsCelebrating => Time.RealNow < s_fanfareEnd;

    public string MultiplierLabel { get; private set; } = "";
    public string BonusLabel { get; private set; } = "";
    public string BestLabel { get; private set; } = "";
    public float ShareOfBest => m_countUp.ShareOfBest;

    static float CountDelta => IndependantTimeDelta.Delta * DefaultSpeedfactor;

    void DisplayCacheScoreContent()
    {
        long score = ScoreTracker.CurrentScore;
        long scoreToBeat = score > ScoreTracker.PreviousHighScore ? ScoreTracker.PreviousHighScore : ScoreTracker.HighScore;
        m_countUp = new ScoreCountUp(score, ScoreTracker.CurrentBoosterBonusScore, scoreToBeat);
        m_newBestNotifShow = m_scoreBonusBoosterShow = false;
        m_multiplier = (int)ScoreTracker.RunMultiplier;
        MultiplierLabel = $"x{m_multiplier}";
        m_particleNewBest.Clear();
        m_particleDoubleRings.Clear();
        m_rings = RingStorage.RunBankedRings;
        SetRingsText(m_rings);
        WriteScore();
    }

    IEnumerator CountScoreUp()
    {
        yield return null;
        double nextTick = 0;
        while (!m_countUp.IsOver)
        {
            m_countUp.Advance(CountDelta);
            WriteScore();
            SwellScore(Swelling * m_countUp.Share);
            if (CountDelta > 0 && Time.RealNow >= nextTick)
            {
                // Up to an octave higher at the end.
                UISoundEffectManager.Instance.PlayAudioClip(m_audioCountingScore, pitch: 1 + m_countUp.Share);
                nextTick = Time.RealNow + SecondsBetweenTicks;
            }
            if (!m_scoreBonusBoosterShow && m_countUp.ShownBonus > 0)
                ShowBoosterBonus();
            if (!m_newBestNotifShow && m_countUp.HasReachedBest)
                CelebrateNewBest();
            yield return null;
        }
        StartRoutine(RealTime.Animate(SecondsOfBounce,
            share => SwellScore(Arrival * (1 - share) * (1 - share) * MathF.Cos(2.5f * MathF.PI * share))));
    }

    void SwellScore(float by) => m_score.LocalScale = new Vector3(1 + by);

    void WriteScore()
    {
        m_scoreText = LanguageUtils.FormatNumber(m_countUp.Shown);
        m_boosterBounsText = LanguageUtils.FormatNumber(m_countUp.ShownBonus);
        BonusLabel = $"+{m_boosterBounsText}";
        BestLabel = LanguageUtils.FormatNumber(m_countUp.ShownBest);
    }

    void ShowBoosterBonus()
    {
        m_scoreBonusBoosterShow = true;
        Play(m_audioBoosterScoreBonus);
    }

    void CelebrateNewBest()
    {
        m_newBestNotifShow = true;
        s_fanfareEnd = Time.RealNow + SecondsOfFanfare;
        m_particleNewBest.Play();
        Play(m_audioHighScoreAchieved);
        EventDispatch.GenerateEvent("HighScoreAchieved");
    }

    void SetRingsText(int count) => m_ringTextUGUI.Content = $"+{LanguageUtils.FormatNumber(count)}";

    void Event_UpdateAdDoubleRings()
    {
        m_rings = 2 * RingStorage.RunBankedRings;
        if (IsShowing)
            m_doubling = StartRoutine(CountDoubledRingsUp(RingStorage.RunBankedRings));
    }

    IEnumerator CountDoubledRingsUp(int rings)
    {
        m_particleDoubleRings.Play();
        yield return Wait.RealSeconds(m_doubleRingsDelay / DefaultSpeedfactor);
        var pace = new CountPace(m_maxTimeBetweenRingCountUp, m_maxRingCountUpDuration, m_minTimeBetweenAudioRingTicks, DefaultSpeedfactor);
        yield return pace.Count(rings, 2 * rings, (_, amount) => SetRingsText(amount), m_audioDoubleRingsTick);
    }
}
