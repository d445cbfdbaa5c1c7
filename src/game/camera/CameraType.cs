namespace Farlane.Game;

/// <summary>One way to film. It draws nothing: it puts its object where the camera should be, and the main camera reads that.</summary>
public abstract class CameraType : Component
{
    /// <summary>Its object stays on while other types film.</summary>
    [Authored] bool m_isAlwayActive;

    public abstract string Name { get; }

    /// <summary>The point in the world that it looks at.</summary>
    public Vector3 CachedLookAt { get; set; }
    public Quaternion CachedRotation { get; set; } = Quaternion.Identity;

    /// <summary>Without it the main camera takes the pose as it is.</summary>
    public virtual bool EnableSmoothing => true;

    public CameraProperties Properties => field ??= Need<CameraProperties>();

    /// <summary>Takes its steps at once, so that the pose is right in the frame in which it begins to film.</summary>
    public virtual void onActive()
    {
        if (m_isAlwayActive)
            return;
        Object.Active = true;
        Step();
        LateStep();
    }

    public virtual void onInactive()
    {
        if (!m_isAlwayActive)
            Object.Active = false;
    }

    /// <summary>Stands there and looks at the point, upright.</summary>
    protected void Aim(Vector3 position, Vector3 lookAt)
    {
        CachedLookAt = lookAt;
        Transform.Place(position, Maths.LookRotation(lookAt - position, Vector3.UnitY));
    }
}
