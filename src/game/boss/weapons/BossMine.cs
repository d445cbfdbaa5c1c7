/*
 * Takes a mine from its launch point to the road by its age, the distance covered with the runner
 * divided by Pace. Setup has to run for each use: it places the tracker, clears the age and fixes
 * when the mine arms and drops. OnKestroMovement then moves tracker and age on, and Step turns the
 * age into stage, pose, light and lane warning.
 */
namespace Farlane.Game;

/// <summary>Grows and hovers before the runner, keeping pace with him, then drops into its lane and lies there. Its seconds are counted in road.</summary>
public sealed class BossMine : BossWeapon
{
    const float SmallestSize = .01f;

    /// <summary>So far behind the runner it can no longer touch him.</summary>
    const float Past = 1.5f;

    [Authored] float m_spawnRotationInDegrees = 360;
    [Authored] float m_spawnRotationDuration = 1;
    [Authored] float m_armingYDistanceFromSpline = 2;
    [Authored] float m_armingZDistanceFromSpawnPoint = -2;
    [Authored] float m_dropDuration = 1;
    [Authored] float m_finalYDistanceFromSpline = 1;
    [Authored] ParticleSystem? m_armedParticleEffect;

    /// <summary>All that is seen of it.</summary>
    [Authored] Transform m_objectToRotate = null!;

    Stage m_stage;
    Vector3 m_spawnOffset;
    float m_distanceTravelled;

    // Seconds since it was laid.
    float m_armsAt;
    float m_dropsAt;

    /// <summary>
    /// The names of all but Waiting are also clip names, so a member and its clip must be renamed
    /// together.
    /// </summary>
    enum Stage
    {
        Waiting,
        Arming,
        Hovering,
        Falling,
        Resting,
    }

    float Age => m_distanceTravelled / BossBattleSystem.Pace;
    float RestsAt => m_dropsAt + m_dropDuration;

    public void Setup(Vector3 spawnPoint, Spline spline, float preArmingPause, float preDroppingPause)
    {
        Follow(spline, Kestro.Tracker!.InternalTracker!, spawnPoint);
        Tracker.UpdatePositionByDelta(m_armingZDistanceFromSpawnPoint);
        // Measured after the tracker's shift, so that the first pose is the launch point itself.
        // From there it travels with the runner, wherever the launcher goes.
        m_spawnOffset = spawnPoint - Road.Location;
        m_distanceTravelled = 0;
        m_armsAt = preArmingPause;
        // A negative pause counts as 0, so the drop cannot begin before arming ends. Pauses of .25
        // and .25 around a spin of 1 second make it arm at .25 and drop at 1.5.
        m_dropsAt = m_armsAt + m_spawnRotationDuration + Math.Max(0, preDroppingPause);
        // Waiting is also the field's first value, so Step would see no change and leave a new
        // mine visible.
        Enter(Stage.Waiting);
    }

    public void SetVisible(bool visible) => m_objectToRotate.Object.Active = visible;

    public void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        // The subscription lasts from Wake to OnDestroyed, not for one use, hence IsRunning. A
        // resting mine holds its place, which lets the runner reach it.
        if (!IsRunning || info.Delta < 0 || m_stage == Stage.Resting)
            return;
        Tracker.UpdatePositionByDelta(info.Delta);
        m_distanceTravelled += info.Delta;
    }

    protected override void Wake()
    {
        base.Wake();
        CollisionResolver = new BossMineCollisionResolver();
        Kestro.OnMovementCallback += OnKestroMovement;
    }

    protected override void Step()
    {
        // Age alone decides, so a stage can be passed over: with no pause before the drop, Arming
        // leads straight to Falling.
        if (StageNow() is var stage && stage != m_stage)
            Enter(stage);

        // One share drives place, spin, size and light. Armed at .25 over 1 second, an age of .75
        // gives .5: half a turn at half size.
        float armed = Math.Clamp((Age - m_armsAt) / m_spawnRotationDuration, 0, 1);
        float fallen = Math.Clamp((Age - m_dropsAt) / m_dropDuration, 0, 1);
        Vector3 overLane = Vector3.UnitY * float.Lerp(m_armingYDistanceFromSpline, m_finalYDistanceFromSpline, fallen);
        Transform.Place(Road.Location + Vector3.Lerp(m_spawnOffset, overLane, armed), Road.Orientation);
        m_objectToRotate.LocalRotation = Maths.Around(Vector3.UnitZ, m_spawnRotationInDegrees * armed);
        m_objectToRotate.LocalScale = new Vector3(Math.Max(SmallestSize, armed));

        Shine(armed);
        // The gap closes only once it rests, so both times are added: 1 second to rest and 20
        // units at a Pace of 20 make 2. The half turn points the warning back at the runner.
        if (m_stage != Stage.Waiting && DistanceAhead > -Past)
            Boss.Instance.Warnings.Mark(Lane, Road.Turned(180), Math.Max(0, RestsAt - Age) + DistanceAhead / BossBattleSystem.Pace);
    }

    protected override void OnDestroyed() => Kestro.OnMovementCallback -= OnKestroMovement;

    Stage StageNow()
    {
        if (Age < m_armsAt)
            return Stage.Waiting;
        if (Age < m_armsAt + m_spawnRotationDuration)
            return Stage.Arming;
        if (Age < m_dropsAt)
            return Stage.Hovering;
        return Age < RestsAt ? Stage.Falling : Stage.Resting;
    }

    void Enter(Stage stage)
    {
        m_stage = stage;
        SetVisible(stage != Stage.Waiting);
        ParticleControllerScript.ResetParticle(m_armedParticleEffect, isActive: stage == Stage.Resting);
        switch (stage)
        {
            case Stage.Arming:
                PlayOver(nameof(Stage.Arming), m_spawnRotationDuration);
                break;
            case Stage.Hovering:
                Clips.Play(nameof(Stage.Hovering));
                break;
            case Stage.Falling:
                PlayOver(nameof(Stage.Falling), m_dropDuration);
                break;
            case Stage.Resting:
                Clips.Play(nameof(Stage.Resting));
                m_armedParticleEffect?.Play();
                break;
        }
    }

    void PlayOver(string clip, float seconds)
    {
        ClipState state = Clips[clip]!;
        // Fits the clip to the stage: 3 seconds of clip over 1.5 run at speed 2.
        state.Speed = state.Length / seconds;
        Clips.Play(clip);
    }

    public sealed class BossMineCollisionResolver : WeaponResolver;
}
