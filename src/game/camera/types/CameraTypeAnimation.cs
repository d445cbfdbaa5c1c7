namespace Farlane.Game;

/// <summary>A recorded camera move, laid over whatever films by a weight that the recording drives.</summary>
public sealed class CameraTypeAnimation : CameraType
{
    const float NoWeight = 1e-6f;

    float m_previousWeight;

    public override string Name => "AnimationCam";

    [Authored] public float Weight { get; set; }

    protected override void Step()
    {
        if (Weight == m_previousWeight)
            return;
        m_previousWeight = Weight;
        if (Weight < NoWeight)
            CameraScheduler.ClearAnimationCamera();
        else
            CameraScheduler.UseAnimationCamera(this);
    }

    protected override void LateStep() => CachedLookAt = Transform.Position + Transform.Forward;
}
