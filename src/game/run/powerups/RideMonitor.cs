namespace Farlane.Game;

/// <summary>A ride in the vehicle. It begins when the runner is ready for it, and goes on until he can be set down safely.</summary>
public abstract class RideMonitor<T> : MonoSingleton<T> where T : RideMonitor<T>
{
    [Authored] float m_gapSafeDistance = 100;

    bool m_exitPermitted = true;

    protected bool IsRunOn { get; private set; }
    protected bool IsRunnerDead { get; private set; }
    protected bool IsSpringing { get; private set; }

    protected bool CanBegin => !IsRunnerDead && Kestro.Tracker?.isReadyForDash() == true;
    protected bool CanEnd => m_exitPermitted && (IsSpringing || Kestro.Tracker?.GetDistanceToNextGap() >= m_gapSafeDistance);

    /// <summary>For a move in the middle of which the ride must not end.</summary>
    public void preventExit() => m_exitPermitted = false;

    public void permitExit() => m_exitPermitted = true;

    /// <summary>Ends the ride and drops what was asked for, because a run begins or ends.</summary>
    protected abstract void Clear();

    protected abstract void OnSpring();

    protected virtual void OnResurrected() { }

    protected override void Start() => EventDispatch.RegisterInterests(this,
        "OnNewGameStarted", "OnKestroDeath", "OnKestroResurrection", "OnGameFinished", "ResetGameState", "OnSpringStart", "OnSpringEnd");

    void StartAfresh(bool isRunOn)
    {
        IsRunOn = isRunOn;
        IsRunnerDead = IsSpringing = false;
        m_exitPermitted = true;
        Clear();
    }

    void Event_OnNewGameStarted() => StartAfresh(isRunOn: true);

    void Event_OnGameFinished() => StartAfresh(isRunOn: false);

    void Event_ResetGameState(GameState.Mode mode) => StartAfresh(isRunOn: false);

    void Event_OnKestroDeath() => IsRunnerDead = true;

    void Event_OnKestroResurrection()
    {
        IsRunnerDead = false;
        OnResurrected();
    }

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        IsSpringing = true;
        OnSpring();
    }

    void Event_OnSpringEnd() => IsSpringing = false;
}
