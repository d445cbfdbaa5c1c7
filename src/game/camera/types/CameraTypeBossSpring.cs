namespace Farlane.Game;

/// <summary>
/// Rises with the runner to the fight in the sky and holds still while the boss's own camera films it. After the verdict it circles the
/// runner and follows him down. Its places are kept relative to him, since he is moved over the next track meanwhile.
/// </summary>
public sealed class CameraTypeBossSpring : SpringCameraType
{
    const float CloseInSmoothing = .15f;
    const float CloseInSeconds = 1;

    [Authored] float m_orbitFwdOffset;
    [Authored] float m_orbitAttackRadius = 5;
    [Authored] float m_orbitAttackAngularVelocity = 40;

    /// <summary>Seconds for which the approach goes round its circle.</summary>
    [Authored] float m_orbitTime = 1;

    [Authored] float m_orbitRadius = 1.5f;
    [Authored] float m_orbitAngularVelocity = 90;
    [Authored] Curve m_failureHeadshakeLateralOffsetOverTime = new();
    [Authored] float m_failureHeadshakeLateralOffsetMagnitude = .2f;

    Routine? m_flight;
    Routine? m_headshake;
    float m_headshakeOffset;
    float m_currentOrbitTime;
    bool m_isSpringDescentStarted;

    // The camera from the runner's mesh, and what it looks at from his head.
    Vector3 m_offset;
    Vector3 m_lookOffset;
    Vector3 m_velocity;
    Vector3 m_lookVelocity;

    public override string Name => "BossSpringCam";

    float Period => 360 / m_orbitAngularVelocity;
    float OrbitPace => m_orbitAngularVelocityMultiplier.At(Math.Clamp(m_currentOrbitTime / Period, 0, 1));
    bool IsFilming => m_flight is not null;

    public override void onActive()
    {
        base.onActive();
        m_isSpringDescentStarted = false;
        m_currentOrbitTime = m_headshakeOffset = 0;
        m_offset = CameraTypeMain.Instance.Transform.Position - Mesh.Position;
        m_lookOffset = Mesh.Forward * m_orbitFwdOffset;
        m_velocity = m_lookVelocity = Vector3.Zero;
        Fly(Approach());
        LateStep();
    }

    public override void onInactive()
    {
        base.onInactive();
        StopRoutines();
        m_flight = null;
    }

    /// <summary>At the time 0 the point is behind the runner.</summary>
    public Vector3 CalculateOrbitPosAtTime(float orbitRadius, float orbitAngularVelocity, float time)
        => Mesh.Position + Mesh.Up * m_orbitUpOffset - Vector3.Transform(Mesh.Forward, Maths.Around(Mesh.Up, orbitAngularVelocity * time)) * orbitRadius;

    protected override void Wake()
        => EventDispatch.RegisterInterests(this, "OnSpringDescent", "OnSpringEnd", "BossSpringGestureSuccess", "BossSpringGestureFailure", "CharacterUnloadStart");

    protected override void LateStep()
    {
        if (IsFilming)
            Aim(Mesh.Position + m_offset, Head + m_lookOffset + Transform.Right * m_headshakeOffset);
    }

    void Fly(IEnumerator flight)
    {
        m_flight?.Stop();
        m_flight = StartRoutine(flight);
    }

    Vector3 OnOrbit() => CalculateOrbitPosAtTime(m_orbitRadius, m_orbitAngularVelocity, m_currentOrbitTime) - Mesh.Position;

    void Ease(Vector3 offset, Vector3 lookOffset, float smoothing)
    {
        m_offset = Maths.SmoothDamp(m_offset, offset, ref m_velocity, smoothing);
        m_lookOffset = Maths.SmoothDamp(m_lookOffset, lookOffset, ref m_lookVelocity, smoothing);
    }

    IEnumerator Approach()
    {
        while (BossBattleSystem.Instance?.CurrentPhase?.CurrentGesture is null)
        {
            Vector3 target = CalculateOrbitPosAtTime(m_orbitAttackRadius, m_orbitAttackAngularVelocity, m_currentOrbitTime);
            Ease(target with { Y = Math.Max(Head.Y, target.Y) } - Mesh.Position, Mesh.Forward * m_orbitFwdOffset, m_climbSmoothing);
            if (m_currentOrbitTime < m_orbitTime)
                m_currentOrbitTime += Time.Delta;
            yield return null;
        }
    }

    IEnumerator Celebrate()
    {
        for (float time = 0; time < CloseInSeconds; time += Time.Delta)
        {
            Ease(OnOrbit(), Vector3.Zero, CloseInSmoothing);
            yield return null;
        }
        yield return Orbit(smoothing: CloseInSmoothing);
    }

    IEnumerator Orbit(float smoothing)
    {
        while (!m_isSpringDescentStarted || m_headshake is { IsRunning: true })
        {
            Ease(OnOrbit(), Vector3.Zero, smoothing);
            m_currentOrbitTime = (m_currentOrbitTime + OrbitPace * Time.Delta) % Period;
            yield return null;
        }
        yield return Descend();
    }

    /// <summary>Finishes the turn, so that he is seen from behind. It has no end of its own: the landing stops it.</summary>
    IEnumerator Descend()
    {
        if (Period - m_currentOrbitTime < m_descentStartDeadZoneDuration)
            m_currentOrbitTime -= Period;
        float start = m_currentOrbitTime;
        float lookAhead = 0;
        float lookAheadVelocity = 0;
        while (true)
        {
            float progress = Utils.MapValue(m_currentOrbitTime, start, Period, 0, 1);
            Ease(OnOrbit() + Mesh.Up * m_descentYOffset.At(progress), Mesh.Forward * lookAhead, m_decendSmoothing);
            m_currentOrbitTime = Math.Min(Period, m_currentOrbitTime + m_descentAngularVelocityMultiplierToEnd.At(progress) * OrbitPace * Time.Delta);
            if (m_currentOrbitTime == Period)
                lookAhead = Maths.SmoothDamp(lookAhead, m_descentLookAhead, ref lookAheadVelocity, m_descentLookAheadSmoothSpeed);
            yield return null;
        }
    }

    IEnumerator ShakeHead()
    {
        for (float time = 0; time < m_failureHeadshakeLateralOffsetOverTime.Length; time += Time.Delta)
        {
            m_headshakeOffset = m_failureHeadshakeLateralOffsetOverTime.At(time) * m_failureHeadshakeLateralOffsetMagnitude;
            yield return null;
        }
        m_headshakeOffset = 0;
    }

    void Event_BossSpringGestureSuccess()
    {
        if (IsFilming)
            Fly(Celebrate());
    }

    void Event_BossSpringGestureFailure()
    {
        if (!IsFilming || m_headshake is { IsRunning: true })
            return;
        m_headshake = StartRoutine(ShakeHead());
        Fly(Orbit(m_climbSmoothing));
    }

    void Event_OnSpringDescent(float seconds) => m_isSpringDescentStarted = true;

    void Event_OnSpringEnd()
    {
        if (!IsFilming)
            return;
        StopRoutines();
        BehindCamera.Instance.ResetToGameCamera(HandBackBlend);
    }

    void Event_CharacterUnloadStart() => onInactive();
}
