namespace Farlane.Game;

/// <summary>Swings round the runner from one camera type's place to another's and keeps its eyes on a boss.</summary>
public sealed class CameraTypeTransitionTrackingObject : CameraType
{
    [Authored] float m_distanceToKeepFromTarget = 2;

    /// <summary>Until this share of the swing it turns to the boss from where the type before has looked, or it would lose a runner in an outer lane.</summary>
    [Authored] float m_takesAimBy;

    /// <summary>From this share of the swing on it turns to where the other type looks: aimed at a high boss, it would lose the runner.</summary>
    [Authored] float m_letsGoAt = 1;

    Vector3 m_fromCameraStartOffset, m_fromLookAtOffset;
    CameraType? m_toCam;
    Transform? m_lookAt;
    float m_duration, m_timer;

    public override string Name => "TransitionTrackingCam";
    public override bool EnableSmoothing => false;

    public void BeginTransition(CameraType fromCam, CameraType toCam, Transform lookAt, float duration)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(duration);
        m_fromCameraStartOffset = fromCam.Transform.Position - Kestro.Transform!.Position;
        m_fromLookAtOffset = fromCam.CachedLookAt - Kestro.Transform.Position;
        // It has rested since it last filmed, and would be far behind.
        toCam.onActive();
        (m_toCam, m_lookAt, m_duration, m_timer) = (toCam, lookAt, duration, 0);
    }

    protected override void Wake() => Object.Active = false;

    protected override void LateStep()
    {
        if (m_toCam is null || m_lookAt is null || Kestro.Transform is null)
            return;
        float time = Math.Min(1, m_timer / m_duration), share = time * time * (3 - 2 * time);
        Vector3 runner = Kestro.Transform.Position, from = m_fromCameraStartOffset, to = m_toCam.Transform.Position - runner;
        Quaternion turn = Maths.FromAngles(Vector3.Lerp(AnglesAlong(from), AnglesAlong(to), share));
        Vector3 position = runner + Vector3.Transform(Vector3.UnitZ, turn) * float.Lerp(from.Length(), to.Length(), share);
        Vector3 boss = m_lookAt.Position;
        Vector3 ahead = position + m_toCam.Transform.Forward * Vector3.Distance(position, boss);
        float taken = share < m_takesAimBy ? share / m_takesAimBy : 1;
        float letGo = share > m_letsGoAt ? (share - m_letsGoAt) / (1 - m_letsGoAt) : 0;
        Vector3 target = Vector3.Lerp(runner + m_fromLookAtOffset, boss, taken);
        Aim(KeptAway(position, boss), Vector3.Lerp(target, ahead, letGo));
        m_timer += Time.Delta;
    }

    static Vector3 AnglesAlong(Vector3 direction) => Maths.AnglesOf(Maths.LookRotation(direction, Vector3.UnitY));

    Vector3 KeptAway(Vector3 position, Vector3 target)
    {
        Vector3 apart = (position - target) with { Y = 0 };
        float distance = apart.Length();
        return distance > 0 && distance < m_distanceToKeepFromTarget ? position + apart / distance * (m_distanceToKeepFromTarget - distance) : position;
    }
}
