namespace Farlane.Game;

/// <summary>Takes a learner who has crashed back along the road to his last lesson.</summary>
public sealed class MotionRewindState(float distanceToRewindTo) : MotionState
{
    public override void Enter()
    {
        Runner.ResetOnTrack();
        SplineTracker lane = Runner.InternalTracker!;
        if (!lane.IsReversed)
            lane.Reverse();
        lane.RunBackwards = true;
        Kestro.AnimationControl?.OnRewind();
        TutorialSystem.instance()?.onRewindStart();
        BehindCamera.Instance?.ResetToGameCamera(2);
    }

    public override void Exit()
    {
        Runner.InternalTracker?.RunBackwards = false;
        TutorialSystem.instance()?.onRewindFinished();
    }

    public override LightweightTransform CalculateNewTransform(TransformParameters tParams)
    {
        SplineTracker lane = tParams.Tracker!;
        bool isAtStartOfTrack = !lane.Tracking;
        if (Runner.TrackPosition >= distanceToRewindTo && !isAtStartOfTrack)
            return FollowLane(tParams);
        Runner.Resurrect(true);
        return lane.CurrentSplineTransform;
    }

    public override MotionState? OnFall() => null;

    public override MotionState? OnSplat(KestroAnimationControl.SplatType splatType, Hazard? hazard) => null;

    public override MotionState? OnSetPiece() => null;
}
