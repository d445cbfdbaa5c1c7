namespace Farlane.Game;

/// <summary>The drone that carries the magnet. It swoops in from above, keeps to its parent, the anchor, and leaves as it came.</summary>
public sealed class DroneItem : PowerUpItem
{
    const float RiseOverObstacles = 4;

    [Authored] ClipPlayer m_animation = null!;
    [Authored] string m_idleAnimName = "";
    [Authored] float m_smoothTimeFollow = .3f;

    /// <summary>Where it comes from and goes to: so far above the anchor, and so far ahead.</summary>
    [Authored] float m_beginOffset = 15;
    [Authored] float m_beginOffsetFoward = 15;
    [Authored] float m_timeAnimEnd = .8f;
    [Authored] float m_timeShowEnd = 2;

    // In the world: the transform would be carried through every hop and jump at once.
    Vector3 m_position, m_lastAnchor, velocity;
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
        m_lastAnchor = Anchor.Position;
        Transform.Position = m_position;
        Object.Active = true;
        m_animation.Play(m_idleAnimName);
    }

    protected override void LateStep()
    {
        KeepPace();
        m_position = IsPause
            ? Maths.SmoothDamp(m_position, EntryPosition, ref velocity, m_timeAnimEnd)
            : Maths.SmoothDamp(m_position, Anchor.Position + Anchor.Up * m_offsetHeightTarget, ref velocity, m_smoothTimeFollow);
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

    /// <summary>Only its way up, down and sideways is smoothed. Else it would trail by the runner's speed, and pull the rings into the camera.</summary>
    void KeepPace()
    {
        m_position += Anchor.Forward * Vector3.Dot(Anchor.Position - m_lastAnchor, Anchor.Forward);
        m_lastAnchor = Anchor.Position;
    }
}
