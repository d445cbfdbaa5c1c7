namespace Farlane.Game;

/// <summary>The drone that carries the magnet. It swoops in from above, flies ahead of its parent, the anchor, and leaves as it came.</summary>
public sealed class DroneItem : PowerUpItem
{
    const float Lead = 6.5f;

    /// <summary>How far it strays from the runner's place on the road, along each axis of the ground.</summary>
    const float Leash = 2.5f;
    const float RiseOverObstacles = 4;

    [Authored] string m_idleAnimName = "";
    [Authored] float m_smoothTimeFollow = .3f;

    /// <summary>It leads only while the road runs along an axis of the world, within so many degrees; in bends it falls back.</summary>
    [Authored] float m_offsetAngle = 5;

    /// <summary>Where it comes from and goes to: so far above the anchor, and so far ahead.</summary>
    [Authored] float m_beginOffset = 15;
    [Authored] float m_beginOffsetFoward = 15;
    [Authored] float m_timeAnimEnd = .8f;
    [Authored] float m_timeShowEnd = 2;

    // In the world. The transform would be carried along by the runner.
    Vector3 m_position, m_backPosition, velocity;
    float m_offsetHeightTarget;
    Alarm m_gone;

    /// <summary>It flies off, and rings no longer come to it.</summary>
    public bool IsPause { get; private set; }

    Transform Anchor => Object.Parent!.Transform;

    Vector3 EntryPosition => Anchor.Position + Vector3.UnitY * m_beginOffset + Anchor.Forward * m_beginOffsetFoward;

    protected override void Wake()
    {
        base.Wake();
        CharacterSkillControl.Api.OnEnterMagnet += OnEnter;
        CharacterSkillControl.Api.OnExitMagnet += OnExit;
        CharacterSkillControl.Api.OnPauseStateMagnet += OnPause;
    }

    protected override void Show()
    {
        Hide();
        (m_position, velocity, m_offsetHeightTarget) = (EntryPosition, Vector3.Zero, 0);
        Transform.Position = m_position;
        Object.Active = true;
        Need<ClipPlayer>().Play(m_idleAnimName);
    }

    protected override void LateStep()
    {
        if (IsPause)
            m_position = Maths.SmoothDamp(m_position, m_backPosition, ref velocity, m_timeAnimEnd);
        else if (Kestro.Tracker is { InternalTracker: { } lane } runner)
            Follow(lane.CurrentSplineTransform.Location, runner.Transform.Position);
        Transform.Position = m_position;
        if (m_gone.Rings())
            Hide();
    }

    protected override void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Tag == Tags.RollObstacles)
            m_offsetHeightTarget = RiseOverObstacles;
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other.Object.Tag == Tags.RollObstacles)
            m_offsetHeightTarget = 0;
    }

    protected override void Leave()
    {
        IsPause = true;
        m_backPosition = EntryPosition;
        m_gone.Set(m_timeShowEnd);
    }

    protected override void Hide()
    {
        IsPause = false;
        m_gone.Cancel();
        Object.Active = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CharacterSkillControl.Api.OnEnterMagnet -= OnEnter;
        CharacterSkillControl.Api.OnExitMagnet -= OnExit;
        CharacterSkillControl.Api.OnPauseStateMagnet -= OnPause;
    }

    void Follow(Vector3 road, Vector3 runner)
    {
        Vector3 anchor = Anchor.Position;
        var start = new Vector3(
            Math.Clamp(m_position.X, road.X - Leash, road.X + Leash),
            Math.Max(m_position.Y, anchor.Y - Math.Abs(road.Y - runner.Y)),
            Math.Clamp(m_position.Z, road.Z - Leash, road.Z + Leash));
        Vector3 target = anchor + getAxisXZ() * Lead + Vector3.UnitY * m_offsetHeightTarget;
        m_position = Maths.SmoothDamp(start, target, ref velocity, m_smoothTimeFollow);
    }

    /// <summary>The axis of the world along which the runner heads; zero between them.</summary>
    Vector3 getAxisXZ()
    {
        Vector3 heading = Anchor.Forward with { Y = 0 };
        foreach (Vector3 axis in (ReadOnlySpan<Vector3>)[Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitX])
            if (Maths.Angle(heading, axis) < m_offsetAngle)
                return axis;
        return Vector3.Zero;
    }
}
