namespace Farlane.Game;

// The end of a ride. The vehicle keeps pace for a moment, then drops back; some time into that the runner is his own again.
public partial class CarAnimationControl
{
    Alarm m_dropBack, m_release;
    int? m_cutShortInFrame;
    bool m_isLeaving;

    // Metres a second; 0 while it keeps pace.
    float m_dropSpeed;
    float m_offsetHeighWhenJump;

    /// <summary>While false, a leaving vehicle keeps its height over the road instead of rising with the runner.</summary>
    public bool IsUpdateHeightCarParent
    {
        get;
        set
        {
            if (field && !value)
                m_offsetHeighWhenJump = m_carTransform.Position.Y - RoadHeight;
            field = value;
        }
    }

    protected static ConfigTimeAnimation Times => ConfigTimeAnimation.Instance;

    protected virtual float KeepPaceSeconds => Times.TimeBeginStopCar;

    /// <summary>At the run's start speed.</summary>
    protected virtual float DropBackSeconds => Times.TimeStopCar;

    /// <summary>From the start of the drop-back.</summary>
    protected virtual float ReleaseSeconds => Times.TimeDelayCharacterOut;

    static float RoadHeight => Kestro.Tracker?.InternalTracker?.CurrentSplineTransform.Location.Y ?? 0;

    protected override void Step()
    {
        if (Time.FrameNumber > m_cutShortInFrame)
            PutAway();
        if (m_release.Rings())
            FinishCar();
        if (m_dropBack.Rings())
            BeginDropBack();
        if (m_isLeaving)
            Leave();
    }

    /// <summary>The ride is over in the regular way.</summary>
    protected virtual void ShowDashExit() { }

    protected virtual void FinishCar()
    {
        m_carCollider.Enabled = false;
        m_hub.FinishShowCar(null);
    }

    protected virtual void StopLeaving()
    {
        m_dropBack.Cancel();
        m_release.Cancel();
        (m_cutShortInFrame, m_isLeaving, m_dropSpeed) = (null, false, 0);
    }

    void OnDashMeterNearFinish()
    {
        ShowDashExit();
        m_carAnimator.Trigger(TRIGGER_CAR_EXIT);
        activeJetmodeParticles(false);
        IsUpdateHeightCarParent = true;
        m_isLeaving = true;
        m_dropBack.Set(KeepPaceSeconds);
    }

    void OnStopDashCurrent(bool isStartGame) => m_cutShortInFrame = Time.FrameNumber;

    /// <summary>The faster the run has become, the sooner it is left behind.</summary>
    void BeginDropBack()
    {
        float seconds = DropBackSeconds * Kestro.Handling.StartSpeed / Kestro.Handling.CalculateVelocityAt(GameState.TimeInGame);
        m_dropSpeed = Times.DistanceStopCar / seconds;
        m_release.Set(ReleaseSeconds);
    }

    void Leave()
    {
        m_carTransform.LocalPosition -= Vector3.UnitZ * (m_dropSpeed * Time.Delta);
        UpdateCarParentPosition();
        if (m_carTransform.LocalPosition.Z <= -Times.DistanceStopCar)
            OnCompletedStopCar();
    }

    void UpdateCarParentPosition()
    {
        if (!IsUpdateHeightCarParent)
            m_carTransform.Position = m_carTransform.Position with { Y = RoadHeight + m_offsetHeighWhenJump };
    }

    void OnCompletedStopCar()
    {
        m_isLeaving = false;
        activeCar(false);
    }
}
