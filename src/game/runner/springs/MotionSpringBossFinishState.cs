namespace Farlane.Game;

/// <summary>He hangs in the sky until the battle is over and the next track lies below him.</summary>
public sealed class MotionSpringBossFinishState : MotionSpringState
{
    readonly Random m_rng = new(Chance.Below(int.MaxValue));

    TrackState m_trackState;

    enum TrackState
    {
        NotYetRequested,
        Requested,
        Completed,
    }

    public override void Enter()
    {
        base.Enter();
        EventDispatch.RegisterInterests(this, "OnTrackGenerationComplete");
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        KeepCloudAround(tParams.CurrentTransform.Location);
        if (m_trackState == TrackState.Completed)
        {
            tParams.StateMachine.RequestState(new MotionSpringDescentState());
        }
        else if (m_trackState == TrackState.NotYetRequested && BossBattleSystem.Instance?.IsEnabled() != true)
        {
            m_trackState = TrackState.Requested;
            RequestTrack(SpringTV.SmartRandomType(m_rng), SpringTV.SmartRandomDestinationZone(m_rng), SpringTV.CreateFlags.None);
        }
        return tParams.CurrentTransform;
    }

    void Event_OnTrackGenerationComplete() => m_trackState = TrackState.Completed;
}
