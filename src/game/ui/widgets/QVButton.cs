namespace Farlane.Game;

/// <summary>The button of menus, dialogs and HUD: it gives way, bounces back, sounds, and refuses audibly.</summary>
public class QVButton : QVSelectable, IFocusable
{
    [Authored] QVAudioTypes m_buttonAudioType;
    [Authored] CallbackList m_clickable = new();
    [Authored] CallbackList m_unclickable = new();

    /// <summary>What the arrow keys do in place of moving the focus away from it.</summary>
    [Authored] CallbackList? m_onLeft;
    [Authored] CallbackList? m_onRight;

    /// <summary>It runs on game time: off for every button that is pressed while a run is paused.</summary>
    [Authored] bool m_hasPressCooldown = true;
    [Authored] float m_cooldownTimeSeconds = .05f;

    ButtonStatusEffects? m_buttonStatusEffects;
    ButtonFace m_face = null!;
    TimeToRead? m_timeToRead;
    double m_cooldownEnd;
    bool m_clickAccepted;

    // The curve that scales it, and the real seconds along it; null at rest.
    Curve? m_bounce;
    float m_bounceTime;

    [Authored] public CallbackList OnClick { get; set; } = new();

    /// <summary>The coral one: it answers Enter.</summary>
    [Authored] public bool IsMain { get; set; }

    [Authored] public bool Costs { get; set; }

    [Authored] public bool NeedsFocus { get; set; }

    public bool CanTakeFocus => IsInteractable();

    static QVUIEffectManager? Effects => QVUIEffectManager.Instance;

    public virtual void Press()
    {
        m_clickAccepted = IsRunning && IsInteractable() && Time.Now >= m_cooldownEnd && m_timeToRead?.TakesPress() != false;
        if (!m_clickAccepted)
        {
            Effects?.PlayAudioClip(QVAudioTypes.Disabled);
            Rest();
            return;
        }
        if (m_hasPressCooldown)
            m_cooldownEnd = Time.Now + m_cooldownTimeSeconds;
        OnClick.Run();
        Effects?.PlayAudioClip(m_buttonAudioType);
    }

    public void Submit()
    {
        Press();
        if (IsRunning && m_clickAccepted)
            Bounce(Effects?.OnReleaseCurve);
        m_clickAccepted = false;
    }

    public virtual bool Steer(Vector2 direction)
    {
        CallbackList? calls = direction.X < 0 ? m_onLeft : direction.X > 0 ? m_onRight : null;
        calls?.Run();
        return calls is not null;
    }

    protected override void Wake()
    {
        m_buttonStatusEffects = Get<ButtonStatusEffects>();
        m_timeToRead = Get<TimeToRead>();
        m_face = new ButtonFace(Object);
    }

    /// <summary>
    /// A click that begins too early draws out the wait, and counts only if the button is held until that is over. <see cref="TimeToRead"/>
    /// must not listen itself: a page that has one would count as clicked, and the next click on a button as the second half of a double click.
    /// </summary>
    protected override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        m_timeToRead?.TakesPress();
    }

    protected override void OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.IsPrimary)
            return;
        Press();
        Evaluate(pointer);
        m_clickAccepted = false;
    }

    protected override void Step()
    {
        if (m_bounce is null || m_bounceTime >= m_bounce.Length)
            return;
        m_bounceTime += Time.RealDelta;
        TargetTransform.LocalScale = new Vector3(m_bounce.At(m_bounceTime));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        (m_cooldownEnd, m_clickAccepted) = (0, false);
        m_face.Show(isDown: false);
        Rest();
    }

    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        m_face.Show(isDown: state == SelectionState.Pressed);
        if (state == SelectionState.Disabled)
        {
            m_unclickable.Run();
            m_buttonStatusEffects?.SetDisabledButtonState();
        }
        else if (PreviousSelectionState == SelectionState.Disabled)
        {
            m_clickable.Run();
            m_buttonStatusEffects?.SetEnabledButtonState();
        }
        Animate(state);
    }

    void Animate(SelectionState state)
    {
        if (state == SelectionState.Pressed)
        {
            m_clickAccepted = false;
            Bounce(Effects?.OnPressCurve);
        }
        else if (m_clickAccepted && state != SelectionState.Normal)
            Bounce(Effects?.OnReleaseCurve);
        else
            Rest();
    }

    void Bounce(Curve? curve)
    {
        Rest();
        (m_bounce, m_bounceTime) = (curve is { Count: > 0 } ? curve : null, 0);
    }

    // The scale is left alone unless the button has changed it: a pop may be at work on it.
    void Rest()
    {
        if (m_bounce is not null)
            TargetTransform.LocalScale = Vector3.One;
        m_bounce = null;
    }
}
