namespace Farlane.Game;

/// <summary>One of the hill folk on the horizon: dances, waves, or runs round an island.</summary>
public sealed class FogwumbleMotionControl : Component
{
    [Authored] FOGWUMBLE_ACTION m_fogwumbleAction = FOGWUMBLE_ACTION.DANCING;
    [Authored] Animator? m_animator;
    [Authored] Transform? m_originChase;

    /// <summary>Degrees a second.</summary>
    [Authored] float m_runSpeed;

    LightweightTransform m_start;

    public void EnterAction() => (m_animator ??= Need<Animator>()).Trigger(m_fogwumbleAction switch
    {
        FOGWUMBLE_ACTION.CHASE_BEHIND => "ChaseBehind",
        FOGWUMBLE_ACTION.CHASE_FRONT => "ChaseFront",
        FOGWUMBLE_ACTION.WAVE => "Wave",
        _ => "Dancing",
    });

    protected override void Wake() => m_start = new(Transform.LocalPosition, Transform.LocalRotation);

    // Not only when it wakes: a backdrop that was hidden has forgotten its triggers.
    protected override void OnEnabled() => EnterAction();

    protected override void Step()
    {
        if (m_fogwumbleAction is not (FOGWUMBLE_ACTION.CHASE_BEHIND or FOGWUMBLE_ACTION.CHASE_FRONT) || m_originChase is null)
            return;
        // Always from where it started: small turns one after another would lead it out to sea within a day.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -Time.Phase(m_runSpeed / 360));
        Vector3 origin = Object.Parent!.Transform.ToLocal(m_originChase.Position);
        Transform.LocalPosition = origin + Vector3.Transform(m_start.Location - origin, turn);
        Transform.LocalRotation = turn * m_start.Orientation;
    }
}
