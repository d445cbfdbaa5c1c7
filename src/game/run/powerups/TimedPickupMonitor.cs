namespace Farlane.Game;

/// <summary>A power-up that is found on the road and runs for as long as its upgrade allows, with a sound all the while.</summary>
public abstract class TimedPickupMonitor<T> : MonoSingleton<T> where T : TimedPickupMonitor<T>
{
    [Authored] int m_initialChance = 30;
    [Authored] int m_minimumChance = 20;
    [Authored] int m_chanceReductionOnCollect = 10;
    [Authored] AudioClip? m_pickupAudioClip;
    [Authored] AudioClip? m_pickupLoopClip;
    [Authored] AudioClip? m_pickupEndClip;
    [Authored] float m_loopingVolume = 1;

    float[] m_levels = [];
    bool m_isRunOn;
    Transform? m_audioLoop;

    /// <summary>Its weight among the things that a pick-up of chance may hold. It falls once the run has had one.</summary>
    public int SpawnChance { get; private set; }

    public float SecondsLeft { get; private set; }

    protected bool IsOn { get; private set; }
    protected bool IsSpringing { get; private set; }
    protected abstract PowerUps.Type Kind { get; }
    protected virtual bool IsTimerHeld => false;

    /// <summary>A second one starts the time anew.</summary>
    public void Activate()
    {
        if (!m_isRunOn)
            return;
        SpawnChance = Math.Max(SpawnChance - m_chanceReductionOnCollect, m_minimumChance);
        SecondsLeft = UpgradeEffects.DurationAtLevel(m_levels, Kind, CharacterState.Instance.ActiveCharacter);
        IsOn = true;
        Audio.PlayClip(m_pickupAudioClip, loop: false);
        OnBegun();
    }

    protected abstract void OnBegun();

    protected abstract void OnEnded();

    protected virtual void OnSpringChanged() { }

    protected override void Start()
    {
        m_levels = UpgradeEffects.Read().SecondsOf(Kind);
        SpawnChance = m_initialChance;
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnKestroDeath", "OnGameFinished", "ResetGameState", "OnSpringStart", "OnSpringEnd");
    }

    protected override void Step()
    {
        if (!IsOn)
            return;

        // A paused sound does not count as playing, and would be started a second time.
        if (!Audio.Paused && GameState.GetMode() == GameState.Mode.Game && !Audio.IsPlaying(m_audioLoop))
            m_audioLoop = Audio.PlayClip(m_pickupLoopClip, loop: true, volume: m_loopingVolume);
        if (IsTimerHeld)
            return;
        SecondsLeft -= Time.Delta;
        if (SecondsLeft <= 0)
            End();
    }

    protected void End(bool isHeard = true)
    {
        if (!IsOn)
            return;
        IsOn = false;
        SecondsLeft = 0;
        Audio.Stop(m_pickupLoopClip);
        m_audioLoop = null;
        OnEnded();
        if (isHeard)
            Audio.PlayClip(m_pickupEndClip, loop: false);
    }

    void EndWithRun()
    {
        m_isRunOn = false;
        End(isHeard: false);
        SetSpringing(false);
    }

    void SetSpringing(bool isSpringing)
    {
        if (IsSpringing == isSpringing)
            return;
        IsSpringing = isSpringing;
        OnSpringChanged();
    }

    void Event_OnNewGameStarted()
    {
        m_isRunOn = true;
        SpawnChance = m_initialChance;
    }

    void Event_OnSpringStart(SpringTV.Type springType) => SetSpringing(true);

    void Event_OnSpringEnd() => SetSpringing(false);

    void Event_OnKestroDeath() => End();

    void Event_OnGameFinished() => EndWithRun();

    void Event_ResetGameState(GameState.Mode mode) => EndWithRun();
}
