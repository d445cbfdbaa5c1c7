namespace Farlane.Game;

/// <summary>Close behind and above the runner while he homes in on an enemy.</summary>
public sealed class CameraTypeJumpAttack : CameraType
{
    [Authored] float m_distanceFromKestro = 8;
    [Authored] float m_groundComponent = 2;

    /// <summary>For an upright and for a wide window, which must look further down to hold the next enemy of a chain.</summary>
    [Authored] Vector2 m_heightComponent = Vector2.One;

    public override string Name => "JumpCam";
    public override bool EnableSmoothing => false;

    [Authored] public float TransitionInTime { get; set; } = .33f;
    [Authored] public float TransitionOutTime { get; set; } = .33f;

    protected override void Wake() => Object.Active = false;

    protected override void LateStep()
    {
        if (Kestro.Transform is not { } runner)
            return;
        Vector3 away = Vector3.Normalize(Vector3.UnitY * WindowShape.Pick(m_heightComponent) - runner.Forward * m_groundComponent);
        CachedLookAt = runner.Position + Vector3.UnitY;
        Transform.Place(CachedLookAt + away * m_distanceFromKestro, Maths.LookRotation(-away, runner.Up));
    }
}
