namespace Farlane.Game;

/// <summary>A camera that circles the runner above a spring and follows him down.</summary>
public abstract class SpringCameraType : CameraType
{
    protected const float HandBackBlend = .5f;

    [Authored] protected float m_climbSmoothing = 20;
    [Authored] protected float m_orbitUpOffset = -3;
    [Authored] protected Curve m_orbitAngularVelocityMultiplier = Curve.Flat(1);
    [Authored] protected Curve m_descentYOffset = Curve.Flat(0);
    [Authored] protected Curve m_descentAngularVelocityMultiplierToEnd = Curve.Flat(1);
    [Authored] protected float m_decendSmoothing = 20;

    /// <summary>A descent that would begin this near to the end of a turn takes another whole one.</summary>
    [Authored] protected float m_descentStartDeadZoneDuration = .5f;
    [Authored] protected float m_descentLookAhead = 15;
    [Authored] protected float m_descentLookAheadSmoothSpeed = 1;

    public override bool EnableSmoothing => false;

    // Its routines run only while a courier is loaded.
    protected static Transform Mesh => Kestro.MeshTransform!;
    protected static Vector3 Head => Kestro.LookAtTransform!.Position;
}
