namespace Farlane.Game;

/// <summary>Carries the one camera that draws. It tracks a camera type, blends from the one before and widens with the runner's speed.</summary>
public sealed class CameraTypeMain : CameraType
{
    const float WidestBySpeed = 1.1f, ShareTowardsDeathCamera = .5f;
    const float LookAtDistance = 5;

    [Authored] float m_standardSmoothingRate = .05f;
    [Authored] float m_fovSpeedMultiplier = .4f;
    [Authored] Material? m_simpleSkybox;

    Camera m_thisCamera = null!;
    CameraType? m_cameraToTrack, m_previousCameraToTrack;
    CameraTypeAnimation? m_animationCamera;
    float m_transitionTimer, m_transitionDuration;

    CameraPose m_smoothed;

    /// <summary>How far the picture was from the previous type's own pose when the blend began.</summary>
    CameraPose m_previousOffset;
    Vector3 m_positionVelocity, m_lookAtVelocity, m_upVelocity, m_worldVelocity;
    float m_fovVelocity;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static CameraTypeMain Instance { get; private set; } = null!;

    /// <summary>Takes the place of every other sky; only weak machines have it.</summary>
    public static Material? SimpleSky { get; private set; }

    public override string Name => "MainCam";
    public Fader Fader => field ??= Need<Fader>(Reach.Children);

    public CameraType? GetCurrentCameraType() => m_cameraToTrack;

    public Camera GetCamera() => m_thisCamera;

    public uint GetCullingMask() => m_thisCamera.Exists ? m_thisCamera.Mask : 0;

    public void SetCamera(CameraType cameraToTrack, float transitionDuration)
    {
        if (cameraToTrack == m_cameraToTrack)
            return;
        m_previousCameraToTrack = m_cameraToTrack;
        m_previousOffset = m_cameraToTrack is { } previous ? (m_smoothed - CameraPose.Of(previous)) with { Up = Vector3.Zero } : default;
        m_cameraToTrack = cameraToTrack;
        cameraToTrack.onActive();
        (m_transitionTimer, m_transitionDuration) = (0, transitionDuration);
        m_positionVelocity = m_worldVelocity;
    }

    /// <summary>
    /// Goes along with a runner who has been put elsewhere, so that the picture stays as it is. The tracked type is moved at once:
    /// some types have taken their pose for this frame already, others still take it from where he is now.
    /// </summary>
    public void SetOneTimeOffset(Vector3 vOffset)
    {
        CachedLookAt += vOffset;
        m_smoothed += new CameraPose(vOffset, vOffset, Vector3.Zero);
        m_cameraToTrack?.Transform.Position += vOffset;
        m_cameraToTrack?.CachedLookAt += vOffset;
    }

    /// <summary>How far a type that is smoothed stays behind what moves at such a speed.</summary>
    public float LagBehind(float speed) => speed * m_standardSmoothingRate;

    public void SetAnimationCamera(CameraTypeAnimation? animationCamera) => m_animationCamera = animationCamera;

    protected override void Wake()
    {
        Instance = this;
        m_thisCamera = Need<Camera>(Reach.Children);
        CachedLookAt = Transform.Forward * 100;
        m_smoothed = CameraPose.Of(this);
        SimpleSky = FeatureSupport.IsSupported(SceneIdentifiers.GetFeatureID(SceneIdentifiers.Skydome)) ? null : m_simpleSkybox;
    }

    protected override void LateStep()
    {
        if (m_cameraToTrack is not { } tracked)
            return;
        if (tracked is CameraTypeDeath)
        {
            WatchDeath(tracked);
            return;
        }
        CameraPose wanted = CameraPose.Of(tracked);
        float fov = tracked.Properties.FOVInThisWindow;
        BlendFromPrevious(ref wanted, ref fov);
        if (tracked.EnableSmoothing)
            SmoothTowards(wanted);
        else
            m_smoothed = wanted;
        if (m_animationCamera is { FieldOfView: { } recorded } recording)
            fov = float.Lerp(fov, recorded, recording.Weight);
        SetLens(fov, tracked.Properties.NearPlane);
        Apply(m_animationCamera is { } overlay ? CameraPose.Lerp(m_smoothed, CameraPose.Of(overlay), overlay.Weight) : m_smoothed);
    }

    /// <summary>The camera only follows, and keeps its direction.</summary>
    void WatchDeath(CameraType death)
    {
        Transform.Position = Vector3.Lerp(Transform.Position, death.Transform.Position, ShareTowardsDeathCamera);

        // The blend at a revive starts from this pose, not from the one before the crash, which the runner has bounced behind.
        CachedLookAt = Transform.Position + Transform.Forward * LookAtDistance;
        m_smoothed = CameraPose.Of(this);
    }

    void BlendFromPrevious(ref CameraPose wanted, ref float fov)
    {
        if (m_previousCameraToTrack is not { } previous)
            return;
        m_transitionTimer += Time.Delta;
        float progress = m_transitionDuration > 0 ? Maths.SmoothStep(0, m_transitionDuration, m_transitionTimer) : 0;
        wanted = CameraPose.Lerp(CameraPose.Of(previous) + m_previousOffset, wanted, progress);
        fov = float.Lerp(previous.Properties.FOVInThisWindow, fov, progress);
        if (m_transitionTimer <= m_transitionDuration)
            return;
        previous.onInactive();
        m_previousCameraToTrack = null;
    }

    void SmoothTowards(in CameraPose wanted)
    {
        if (Time.Delta == 0)
            return;
        Vector3 before = m_smoothed.Position;
        m_smoothed.Position = Maths.SmoothDamp(before, wanted.Position, ref m_positionVelocity, m_standardSmoothingRate);
        m_smoothed.LookAt = Maths.SmoothDamp(m_smoothed.LookAt, wanted.LookAt, ref m_lookAtVelocity, m_standardSmoothingRate);
        m_smoothed.Up = Maths.SmoothDamp(m_smoothed.Up, wanted.Up, ref m_upVelocity, m_standardSmoothingRate);
        m_worldVelocity = (m_smoothed.Position - before) / Time.Delta;
    }

    void SetLens(float fov, float nearPlane)
    {
        if (Kestro.Tracker.Exists)
            fov *= Math.Clamp(1 + m_fovSpeedMultiplier * (Kestro.Tracker.Speed / Kestro.Handling.StartSpeed - 1), 1, WidestBySpeed);
        if (Time.Delta > 0)
            m_thisCamera.FieldOfView = Utils.SmoothDamp(m_thisCamera.FieldOfView, fov, ref m_fovVelocity, m_standardSmoothingRate);
        if (nearPlane != 0)
            m_thisCamera.NearPlane = nearPlane;
    }

    void Apply(in CameraPose pose)
    {
        CachedLookAt = pose.LookAt;
        Transform.Position = pose.Position;
        Transform.LookAt(pose.LookAt, pose.Up);
    }
}
