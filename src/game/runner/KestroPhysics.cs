namespace Farlane.Game;

/// <summary>The runner's speed and the jump he is in. Made anew for each run.</summary>
public sealed class KestroPhysics
{
    public const float m_collisionRadius = 0.4f;
    public const float m_collisionDiameter = 2 * m_collisionRadius;

    const float BrakingFactor = 12;
    const float RespawnAccelerationFactor = 2;
    const float BackToSpeedShare = 0.01f;

    readonly KestroHandling m_handling;

    float m_targetSpeed;
    bool m_isTargetSpeedOverriden;
    float? m_overrideAcceleration;
    float m_accelerationBoostFactor = 1;

    bool m_dashing;
    float m_dashTimer;
    float m_lastTargetDashSpeed;

    float m_currentJumpHeight;

    public KestroPhysics(KestroHandling handling)
    {
        m_handling = handling;
        m_targetSpeed = handling.StartSpeed;
        CurrentSpeed = Kestro.AnimationControl?.JogAnimSpeed ?? 0;
        TimeSpentNotRolling = handling.RollCoolDownDuration;
        EventDispatch.RegisterInterest("OnKestroRespawn", this);
        EventDispatch.RegisterInterest("OnKestroResurrection", this);
    }

    public float CurrentSpeed { get; private set; }

    /// <summary>The normal speed at this time of the run.</summary>
    public float IdealSpeed { get; private set; }

    /// <summary>What a state sets counts for the next speed update only.</summary>
    public float TargetSpeed
    {
        get => m_targetSpeed;
        set => (m_targetSpeed, m_isTargetSpeedOverriden) = (value, true);
    }

    /// <summary>What a state sets counts for the next speed update only, and never for braking.</summary>
    public float AccelerationOverride
    {
        get => m_overrideAcceleration ?? m_handling.SpeedSmoothing * m_accelerationBoostFactor;
        set => m_overrideAcceleration = value;
    }

    public float TimeSpentNotRolling { get; set; }

    public bool IsJumping => CurrentJump is not null;
    public Jump? CurrentJump { get; private set; }
    public float JumpTimeRemaining => CurrentJump?.TimeRemaining ?? 0;
    public float JumpProgress => CurrentJump is { Duration: > 0 } jump ? jump.Time / jump.Duration : 0;

    public float JumpHeight
    {
        get => IsJumping ? m_currentJumpHeight : 0;
        set => m_currentJumpHeight = value;
    }

    static MotionState? CurrentState => Kestro.Tracker?.InternalMotionState.CurrentState;

    public void PreUpdate()
    {
        IdealSpeed = m_handling.CalculateVelocityAt(GameState.TimeInGame);
        TimeSpentNotRolling += Time.Delta;
    }

    public void UpdateSpeed()
    {
        float bonus = UpdateDashBonus();
        if (!m_isTargetSpeedOverriden)
            m_targetSpeed = IdealSpeed + bonus;

        bool brakes = CurrentSpeed > m_targetSpeed;
        CurrentSpeed = brakes
            ? Math.Max(m_targetSpeed, CurrentSpeed - m_handling.SpeedSmoothing * BrakingFactor * Time.Delta)
            : Math.Min(m_targetSpeed, CurrentSpeed + AccelerationOverride * Time.Delta);
        if (brakes || m_targetSpeed - CurrentSpeed < BackToSpeedShare * m_targetSpeed)
            m_accelerationBoostFactor = 1;

        m_isTargetSpeedOverriden = false;
        m_overrideAcceleration = null;
    }

    /// <summary>The next speed update reaches a higher target at once.</summary>
    public void SkipAcceleration() => AccelerationOverride = float.MaxValue;

    public void HaltKestro() => CurrentSpeed = 0;

    public void ResetDash() => (m_lastTargetDashSpeed, m_dashing) = (0, false);

    public void StartJump() => StartJump(m_handling.CreateJump());

    public void StartJump(IJumpCurve jumpCurve) => SetJump(new(jumpCurve));

    /// <summary>Puts him at the apex of a standard jump.</summary>
    public void StartFall() => SetJump(Jump.FromApex(m_handling.CreateJump()));

    /// <summary>True when the jump's time is over.</summary>
    public bool UpdateJump(bool pauseHalfway)
    {
        if (CurrentJump is not { } jump)
            return true;
        bool isOver = jump.Advance(Time.Delta, pauseHalfway);
        SetJump(jump);
        return isOver;
    }

    public void ClearJump() => CurrentJump = null;

    public void PauseJump(bool pause)
    {
        if (CurrentState is not MotionJumpState jump)
            return;
        jump.PauseJump(pause);
        CharacterAnimationControl.Instance?.PauseJump(pause);
    }

    public void SlowKestro(float percentage)
    {
        if (CurrentState is not MotionRewindState)
            TimeScaler.Scale = Math.Max(0, 1 - percentage);
    }

    public void AccelerateKestro(float percentage) => TimeScaler.Scale = percentage < 1 ? Math.Max(TimeScaler.Scale, percentage) : 1;

    void Event_OnKestroRespawn() => m_accelerationBoostFactor = RespawnAccelerationFactor;

    void Event_OnKestroResurrection() => m_accelerationBoostFactor = RespawnAccelerationFactor;

    void SetJump(Jump jump)
    {
        CurrentJump = jump;
        m_currentJumpHeight = jump.Height;
    }

    float UpdateDashBonus()
    {
        bool isBoosted = SpeedBoost.IsOn;
        m_dashTimer = isBoosted == m_dashing ? m_dashTimer + Time.Delta : 0;
        m_dashing = isBoosted;
        if (!isBoosted)
            return m_lastTargetDashSpeed * (1 - Ramp(m_handling.InstantDashSpeedLoss, m_handling.TimeToDashNormalSpeed));
        m_lastTargetDashSpeed = BoostMultiplier() * IdealSpeed;
        return m_lastTargetDashSpeed * Ramp(m_handling.InstantDashSpeedGain, m_handling.TimeToDashMaxSpeed);
    }

    float Ramp(bool isInstant, float duration) => isInstant || m_dashTimer >= duration ? 1 : m_dashTimer / duration;

    float BoostMultiplier()
    {
        if (!SpeedBoost.IsHeadstart)
            return m_handling.DashSpeedMultiplier;
        return HeadstartMonitor.Instance!.isSuperHeadstart() ? m_handling.SuperHeadstartSpeedMultiplier : m_handling.HeadstartSpeedMultiplier;
    }
}
