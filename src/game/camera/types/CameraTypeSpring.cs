namespace Farlane.Game;

/// <summary>Rises with the runner from a spring, circles him while he dances, and follows him down onto the next road.</summary>
public sealed partial class CameraTypeSpring : SpringCameraType
{
    /// <summary>Further away than this along x or z, or later than the time-out, the approach jumps onto the circle.</summary>
    const float c_fThreshold = 25, ApproachTimeOut = 4;
    const float OnCircleSqrError = .06f;

    /// <summary>Seconds in which the orbit slows down from the approach, and makes up what that was behind.</summary>
    const float LagSmoothing = .45f;

    static readonly string[] s_events =
    [
        "OnSpringDescent", "OnSpringEnd", "SpringGestureFailure", "CharacterUnloadStart", "CharacterLoaded",
        "MotionSpringGestureWindowStarted", "MotionSpringGestureWindowEnded", "MotionSpringStateEntered",
    ];

    [Authored] Curve m_climbYOffset = Curve.Flat(0);
    [Authored] float m_orbitRadius = 2;
    [Authored] float m_orbitAngularVelocity = 180;
    [Authored] float m_lookAtVerticalOffset;
    [Authored] float m_posVerticalOffset;

    Vector3 originalKestroForward, m_lookDirection;
    bool m_isSpringDescentStarted, m_isFirstWindowDue, dancing;

    /// <summary>How far round it is, in seconds of orbit: 0 is behind the runner, half a period in front of him.</summary>
    float m_orbitTime;

    Routine? m_flight;

    /// <summary>Where the runner was in the last frame.</summary>
    Vector3 m_runner;

    /// <summary>From the circle to where the approach has ended, and how fast that was; both fade.</summary>
    Vector3 m_lag, m_lagVelocity;

    public override string Name => "SpringCam";

    [Authored] public string KestroHeadBoneName { get; set; } = "";

    static float SpringingOffset => Kestro.AnimationControl!.GetCharacterSpecificVerticalOffsetWhileSpringing();

    float Period => 360 / m_orbitAngularVelocity;
    float OrbitPace => m_orbitAngularVelocityMultiplier.At(Math.Clamp(m_orbitTime / Period, 0, 1));

    /// <summary>The camera shakes its head to the end first.</summary>
    bool MayDescend => m_isSpringDescentStarted && !IsShakingHead;

    public float GetOrbitRadius() => m_orbitRadius;

    public float GetOrbitAngularVelocity() => m_orbitAngularVelocity;

    public override void onActive()
    {
        base.onActive();
        Rest();
        m_flight = StartRoutine(Fly());
    }

    public override void onInactive()
    {
        base.onInactive();
        Rest();
    }

    public Vector3 CalculateOrbitPosAtTime(float time)
    {
        float degrees = m_orbitAngularVelocity * time;
        Vector3 centre = Mesh.Position + Mesh.Up * (m_orbitUpOffset + m_posVerticalOffset + SpringingOffset);
        if (!specialDancing || MayDescend)
            return centre - Vector3.Transform(originalKestroForward, Maths.Around(Mesh.Up, degrees)) * m_orbitRadius;
        RotateAllCharacterMeshes(degrees + 180);
        return centre + Mesh.Forward * m_orbitRadius;
    }

    public void UpdateCamera(Vector3 camPos, Vector3 lookAt)
    {
        m_lookDirection = lookAt - camPos;
        m_runner = Mesh.Position;
        Aim(camPos, lookAt);
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterests(this, s_events);
    }

    protected override void Step()
    {
        if (!m_isFirstWindowDue || !dancing)
            return;
        m_isFirstWindowDue = false;
        (Kestro.Tracker?.InternalMotionState.CurrentState as MotionSpringGesturesState)?.StartGestureWindow();
    }

    /// <summary>While others film it keeps to the main camera, at the runner's pace, so that a blend from it leads nowhere else.</summary>
    protected override void LateStep()
    {
        if (m_flight is { IsRunning: true } || !Kestro.MeshTransform.Exists || Kestro.Bones?.ContainsKey(KestroHeadBoneName) != true)
            return;
        CameraTypeMain main = CameraTypeMain.Instance;
        Vector3 way = Mesh.Position - m_runner;
        m_runner = Mesh.Position;
        CachedLookAt = main.CachedLookAt + way;
        Transform.Place(main.Transform.Position + way, main.Transform.Rotation);
    }

    void Rest()
    {
        StopRoutines();
        EndDance();
        (m_isSpringDescentStarted, m_isFirstWindowDue) = (false, false);
    }

    IEnumerator Fly()
    {
        yield return Approach();
        yield return Orbit();
        yield return Descend();
    }

    IEnumerator Approach()
    {
        Vector3 start = CameraTypeMain.Instance.Transform.Position, place = start, velocity = Vector3.Zero;
        float climbTime = 8 / (3 * Period);
        (originalKestroForward, m_orbitTime, m_lagVelocity) = (Mesh.Forward, 0, Vector3.Zero);
        while (true)
        {
            Vector3 target = CalculateOrbitPosAtTime(m_orbitTime) + Mesh.Up * m_climbYOffset.At(m_orbitTime * climbTime), away = Vector3.Abs(place - target);
            bool isLost = away.X > c_fThreshold || away.Z > c_fThreshold || m_orbitTime > ApproachTimeOut;
            place = isLost ? target : Maths.SmoothDamp(place, target, ref velocity, m_climbSmoothing);
            m_lag = place - target;
            if (MayDescend || m_orbitTime >= climbTime && Vector3.DistanceSquared(place, target) < OnCircleSqrError)
            {
                m_lagVelocity = Vector3.Cross(Mesh.Up, place - Mesh.Position) * (float.DegreesToRadians(m_orbitAngularVelocity) * (1 - OrbitPace));
                yield break;
            }
            Watch(place with { Y = Math.Max(start.Y, place.Y) }, Vector3.Zero);
            yield return null;
            m_orbitTime += Time.Delta;
        }
    }

    IEnumerator Orbit()
    {
        // A dancer who turns on the spot must be met from the front, if need be in the next round.
        float danceFrom = Period * (m_orbitTime > Period / 2 && characterDoesSpecialDancing ? 1.5f : .5f);
        while (true)
        {
            Vector3 place = CalculateOrbitPosAtTime(m_orbitTime);
            m_orbitTime += OrbitPace * Time.Delta;
            dancing |= m_orbitTime >= danceFrom;
            if (m_orbitTime > Period && dancing)
                m_orbitTime -= Period;
            if (MayDescend)
                yield break;
            Watch(place + m_lag, Transform.Right * m_headshakeOffset + Hint());
            m_lag = Maths.SmoothDamp(m_lag, Vector3.Zero, ref m_lagVelocity, LagSmoothing);
            yield return null;
        }
    }

    /// <summary>Has no end of its own: the landing stops it.</summary>
    IEnumerator Descend()
    {
        if (specialDancing)
            m_orbitTime = Period / 2;
        else if (Period - m_orbitTime < m_descentStartDeadZoneDuration)
            m_orbitTime -= Period;
        float start = m_orbitTime, lookAhead = 0, lookAheadVelocity = 0;
        Vector3 velocity = Vector3.Zero;
        while (true)
        {
            float progress = start < Period ? Math.Clamp((m_orbitTime - start) / (Period - start), 0, 1) : 0;
            Vector3 place = CalculateOrbitPosAtTime(m_orbitTime) + Mesh.Up * m_descentYOffset.At(progress);
            Vector3 target = Head + Transform.Up * SpringingOffset + Mesh.Forward * lookAhead * progress;
            UpdateCamera(place, place + Maths.SmoothDamp(m_lookDirection, target - place, ref velocity, m_decendSmoothing));
            if (specialDancing)
                TurnDancerBack();
            m_orbitTime += m_descentAngularVelocityMultiplierToEnd.At(progress) * OrbitPace * Time.Delta;
            if (m_orbitTime > Period)
            {
                m_orbitTime = Period;
                lookAhead = Maths.SmoothDamp(lookAhead, m_descentLookAhead, ref lookAheadVelocity, m_descentLookAheadSmoothSpeed);
                EndDance();
            }
            yield return null;
        }
    }

    void Watch(Vector3 place, Vector3 lean)
        => UpdateCamera(place + Transform.Up * m_posVerticalOffset, Head + lean + Transform.Up * (SpringingOffset + m_lookAtVerticalOffset));

    void Event_MotionSpringStateEntered() => m_isFirstWindowDue = true;

    void Event_OnSpringDescent(float seconds) => m_isSpringDescentStarted = true;

    void Event_OnSpringEnd()
    {
        Rest();
        BehindCamera.Instance.ResetToGameCamera(HandBackBlend);
    }

    void Event_CharacterUnloadStart() => StopRoutines();

    void Event_CharacterLoaded()
    {
        StopRoutines();
        FindDancerEffects();
    }
}
