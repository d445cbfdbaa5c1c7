namespace Farlane.Game;

/// <summary>A recorded camera move, laid over whatever films by a weight that the recording drives.</summary>
public sealed class CameraTypeAnimation : CameraType
{
    const float NoWeight = 1e-6f;

    /// <summary>Moves are recorded for an upright window; a wide one has room at the sides and goes closer.</summary>
    const float WideLens = .94f;

    /// <summary>What it looks at; without one, straight ahead.</summary>
    [Authored] Transform? m_aim;

    /// <summary>Clips move only objects: the x of this one is the field of view, its y the weight.</summary>
    [Authored] Transform? m_lens;

    float m_previousWeight;

    public override string Name => "AnimationCam";

    [Authored] public float Weight { get; set; }

    /// <summary>Null leaves it to the camera below.</summary>
    public float? FieldOfView => m_lens?.LocalPosition.X * WindowShape.Pick(new Vector2(1, WideLens));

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

    protected override void LateStep()
    {
        Weight = m_lens?.LocalPosition.Y ?? Weight;
        CachedLookAt = m_aim?.Position ?? Transform.Position + Transform.Forward;
    }

    protected override void OnDisabled()
    {
        if (m_previousWeight >= NoWeight)
            CameraScheduler.ClearAnimationCamera();
        m_previousWeight = 0;
    }
}
