namespace Farlane.Game;

/// <summary>Leaves its launcher, swings into its lane and overtakes the runner there.</summary>
public sealed class BossMissile : BossWeapon
{
    const float ShortestDuration = .001f;

    /// <summary>So far ahead of the runner it can no longer touch him.</summary>
    const float Past = 1.5f;

    [Authored] float m_growDuration = 1;
    [Authored] float m_transitionToSplineDuration = 1;
    [Authored] Transform m_objectToRotate = null!;

    float m_speed;
    float m_angularVelocity;
    float m_timer;
    Vector3 m_offsetFromSpline;
    Vector3 m_localOffsetToSpawnPoint;

    /// <summary>How long a missile of that speed needs to make up a distance on the runner.</summary>
    public static float SecondsToClose(float distance, float speed) => distance / (speed - Kestro.Handling.StartSpeed);

    /// <param name="speed">Against a runner at his start speed; what he has gained since is added.</param>
    public void Fire(Vector3 spawnPoint, SplineTracker tracker, Spline spline, float offsetAboveSpline, float speed, float angularVelocity)
    {
        Follow(spline, tracker, tracker.CurrentSplineTransform.Location);
        m_speed = speed;
        m_angularVelocity = angularVelocity;
        m_timer = 0;
        m_offsetFromSpline = Vector3.UnitY * offsetAboveSpline;
        m_localOffsetToSpawnPoint = spawnPoint - Road.Location;
        Clips.Play("Launch");
        Pose();
    }

    protected override void Wake()
    {
        base.Wake();
        CollisionResolver = new BossMissileCollisionResolver();
    }

    protected override void Step()
    {
        float gained = Math.Max(0, Kestro.Tracker!.Speed - Kestro.Handling.StartSpeed);
        Tracker.UpdatePositionByDelta((m_speed + gained) * Time.Delta);
        m_timer += Time.Delta;
        Pose();
        if (!Clips.IsPlaying)
            Clips.Play("Flying");

        Shine(size: 1);
        if (DistanceAhead < Past)
            Boss.Instance.Warnings.Mark(Lane, Road, SecondsToClose(-DistanceAhead, m_speed));
    }

    float ShareOf(float duration) => Math.Min(1, m_timer / Math.Max(duration, ShortestDuration));

    void Pose()
    {
        Transform.Place(Road.Location + Vector3.Lerp(m_localOffsetToSpawnPoint, m_offsetFromSpline, ShareOf(m_transitionToSplineDuration)), Road.Orientation);
        m_objectToRotate.LocalRotation = Maths.Around(Vector3.UnitZ, m_angularVelocity * m_timer);
        m_objectToRotate.LocalScale = new Vector3(float.Lerp(.5f, 1, ShareOf(m_growDuration)));
    }

    public sealed class BossMissileCollisionResolver : WeaponResolver;
}
