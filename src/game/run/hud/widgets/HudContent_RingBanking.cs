namespace Farlane.Game;

/// <summary>
/// Counts the rings into the bank while a spring throws the runner up. Its animation's events set the pace, and he hangs in the air
/// until the last of them.
/// </summary>
public sealed class HudContent_RingBanking : MonoSingleton<HudContent_RingBanking>
{
    [Authored] Animator m_animationRoot = null!;
    [Authored] Text m_ringsBanked = null!;
    [Authored] Text m_multiplier = null!;
    [Authored] AudioClip? m_show;
    [Authored] AudioClip? m_showAndIncrease;
    [Authored] AudioClip? m_done;
    [Authored] float m_bankingTallyDuration = .75f;

    Tally m_tally;
    int m_rings;
    int m_currentMultiplier;

    public bool IsBanking { get; private set; }

    /// <summary>Reads the held rings: the spring takes them away later in the same call.</summary>
    public void OnBankingStarted()
    {
        (m_rings, m_currentMultiplier) = (RingStorage.HeldRings, RingStorage.NextBankingMultiplier);
        IsBanking = true;
        Play();
        if (m_currentMultiplier <= 1)
            Audio.PlayClip(m_show, loop: false);
        EventDispatch.GenerateEvent("OnBankingStarted");
    }

    public void ShowMultipliedTotal() => CountTo(m_rings * m_currentMultiplier);

    public void ShowNewMultiplier()
    {
        m_multiplier.Write(m_currentMultiplier, "'x'0");
        Audio.PlayClip(m_showAndIncrease, loop: false);
    }

    public void OnBankingFinished()
    {
        IsBanking = false;
        EventDispatch.GenerateEvent("OnBankingFinished");
        Audio.PlayClip(m_done, loop: false);
    }

    /// <summary>A count that was cut short begins again.</summary>
    public void PauseGameState(bool paused)
    {
        if (paused)
            m_animationRoot.Object.Active = false;
        else if (IsBanking)
            Play();
    }

    protected override void OnEnabled() => OnBankingStarted();

    protected override void LateStep()
    {
        m_tally.Advance();
        m_ringsBanked.Write(LanguageUtils.FormatNumber(m_tally.Shown, stackalloc char[LanguageUtils.LongestNumber]));
    }

    protected override void OnDisabled()
    {
        IsBanking = false;
        m_animationRoot.Object.Active = false;
    }

    void Play()
    {
        m_tally = default;
        CountTo(m_rings);
        m_multiplier.Write(Math.Max(1, m_currentMultiplier - 1), "'x'0");
        m_animationRoot.Object.Active = true;
        m_animationRoot.Switch("multiplier", m_currentMultiplier > 1);
        m_animationRoot.Trigger("start");
    }

    void CountTo(int rings) => m_tally = m_tally with { Target = rings, Speed = rings / m_bankingTallyDuration };
}
