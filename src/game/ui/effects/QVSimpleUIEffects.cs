namespace Farlane.Game;

/// <summary>
/// The idle motion of pages: pulse, swing, bounce, fade and turn, all on one wave. Effects that are started later, and a graceful stop,
/// wait for a point where the wave rests, so that nothing jumps.
/// </summary>
public sealed class QVSimpleUIEffects : Component
{
    const float RestTolerance = .00001f;
    const int EffectCount = 5;

    readonly bool[] m_isPending = new bool[EffectCount];

    [Authored] bool m_playOnAwake = true;

    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_target;
    [Authored] float m_cycleDuration = 1;
    [Authored] EffectStyle m_effectStyle;

    [Authored] bool m_animateScale;
    [Authored] Vector2 m_minScale = Vector2.One;
    [Authored] Vector2 m_maxScale = Vector2.One;

    [Authored] bool m_oscillate;
    [Authored] Vector2 m_maxDisplacement;
    [Authored] float m_maxAngle;
    [Authored] bool m_reverseDirection;

    [Authored] bool m_bounce;
    [Authored] float m_bounceHeight;

    [Authored] bool m_animateColour;
    [Authored] Colour m_startColour = Colour.White;
    [Authored] Colour m_endColour = Colour.White;

    [Authored] bool m_animateRotation;

    /// <summary>One turn a cycle instead of a free spin.</summary>
    [Authored] bool m_clampRotation;
    [Authored] float m_rotationSpeed = 60;
    [Authored] bool m_reverseRotation;

    Graphic? m_graphic;
    Vector2 m_startPosition;
    Quaternion m_startRotation;
    Routine? m_loop;
    float m_progress;
    bool m_stopGracefully;

    public enum EffectStyle
    {
        /// <summary>Up and down once a cycle.</summary>
        Smooth,

        /// <summary>Twice a cycle, with a kink at the foot.</summary>
        Pulsed,
    }

    public enum EffectType
    {
        Scale,
        Oscillate,
        Bounce,
        Colour,
        Rotate,
    }

    public EffectStyle EffectName { get => m_effectStyle; set => m_effectStyle = value; }
    public bool HasAlpha => m_graphic is not null;
    public bool IsPlaying => m_loop is { IsRunning: true };

    RectTransform Target => m_target ??= Need<RectTransform>();
    float Direction => m_reverseDirection ? -1 : 1;
    Vector2 Displacement => Vector2.Abs(m_maxDisplacement) * Direction;

    public void SimpleEffects_Start()
    {
        if (CheckSettings() && !IsPlaying && Object.ActiveInHierarchy)
            m_loop = StartRoutine(Loop());
    }

    /// <summary>The element stays as the last frame left it.</summary>
    public void SimpleEffects_StopImmediately() => m_loop?.Stop();

    public void SimpleEffects_StopGracefully() => m_stopGracefully = true;

    public void SimpleEffects_SetCycleDuration(float duration) => m_cycleDuration = duration;

    public void SimpleEffects_StartScaleEffect() => StartEffect(EffectType.Scale);
    public void SimpleEffects_StartOscillation() => StartEffect(EffectType.Oscillate);
    public void SimpleEffects_StartBounce() => StartEffect(EffectType.Bounce);
    public void SimpleEffects_StartColourEffect() => StartEffect(EffectType.Colour);
    public void SimpleEffects_StartRotation() => StartEffect(EffectType.Rotate);

    public void SimpleEffects_DisableScaleEffect() => Disable(EffectType.Scale);
    public void SimpleEffects_DisableOscillation() => Disable(EffectType.Oscillate);
    public void SimpleEffects_DisableBounce() => Disable(EffectType.Bounce);
    public void SimpleEffects_DisableColourEffect() => Disable(EffectType.Colour);
    public void SimpleEffects_DisableRotation() => Disable(EffectType.Rotate);

    public void StartEffect(EffectType effect) => m_isPending[(int)effect] = IsAllowed(effect) && !IsOn(effect);

    public void SetColour(Colour colour) => m_graphic?.Colour = colour;

    public Colour GetColour() => m_graphic?.Colour ?? Colour.White;

    protected override void Wake()
    {
        m_graphic = Target.Get<Graphic>();
        (m_startPosition, m_startRotation) = (Target.AnchoredPosition, Target.LocalRotation);
    }

    protected override void OnEnabled()
    {
        if (m_animateScale)
            Target.LocalScale = new Vector3(m_minScale, 1);
        if (m_animateColour)
            SetColour(m_startColour);
        if (m_oscillate && !m_bounce)
            Target.AnchoredPosition = m_startPosition + Displacement with { X = 0 };
        if (m_animateRotation || (m_oscillate && m_maxAngle != 0))
            Target.LocalRotation = Quaternion.Identity;
        if (m_playOnAwake)
            SimpleEffects_Start();
    }

    protected override void OnDisabled()
    {
        SimpleEffects_StopImmediately();
        (Target.AnchoredPosition, Target.LocalRotation) = (m_startPosition, m_startRotation);
    }

    ref bool IsOn(EffectType effect)
    {
        switch (effect)
        {
            case EffectType.Scale: return ref m_animateScale;
            case EffectType.Oscillate: return ref m_oscillate;
            case EffectType.Bounce: return ref m_bounce;
            case EffectType.Colour: return ref m_animateColour;
            default: return ref m_animateRotation;
        }
    }

    /// <summary>Its settings move something. A bounce and an upright swing exclude each other.</summary>
    bool IsAllowed(EffectType effect) => effect switch
    {
        EffectType.Scale => m_minScale != m_maxScale,
        EffectType.Oscillate => m_maxDisplacement != Vector2.Zero || m_maxAngle != 0,
        EffectType.Bounce => m_bounceHeight != 0 && !(m_oscillate && m_maxDisplacement.Y != 0),
        EffectType.Colour => m_startColour != m_endColour,
        _ => m_rotationSpeed != 0,
    };

    void Disable(EffectType effect) => IsOn(effect) = m_isPending[(int)effect] = false;

    /// <summary>Switches off what would do nothing, and answers whether anything is left. A turn locked to the cycle needs no speed.</summary>
    bool CheckSettings()
    {
        Array.Clear(m_isPending);
        bool isAnyOn = m_animateRotation;
        for (EffectType effect = 0; effect < EffectType.Rotate; effect++)
        {
            IsOn(effect) &= IsAllowed(effect);
            isAnyOn |= IsOn(effect);
        }
        return isAnyOn;
    }

    IEnumerator Loop()
    {
        (m_progress, m_stopGracefully) = (0, false);
        while (true)
        {
            float angle = m_cycleDuration > 0 ? m_progress / m_cycleDuration * MathF.Tau : 0;
            float wave = m_effectStyle == EffectStyle.Smooth ? (1 - MathF.Cos(angle)) / 2 : Math.Abs(MathF.Sin(angle));
            bool isAtRest = wave == 0 || Math.Abs(.5f - wave) < RestTolerance;
            if (isAtRest)
                JoinPending();
            Apply(angle, wave);
            // Each cycle begins at exactly 0, which makes it a point of rest.
            m_progress = m_progress + Time.Delta > m_cycleDuration ? 0 : m_progress + Time.Delta;
            if (isAtRest && m_stopGracefully)
                yield break;
            yield return null;
        }
    }

    void JoinPending()
    {
        for (int i = 0; i < EffectCount; i++)
            IsOn((EffectType)i) |= m_isPending[i];
        Array.Clear(m_isPending);
    }

    void Apply(float angle, float wave)
    {
        if (m_animateScale)
            Target.LocalScale = new Vector3(Vector2.Lerp(m_minScale, m_maxScale, wave), 1);
        if (m_animateColour)
            SetColour(Colour.Lerp(m_startColour, m_endColour, wave));
        Vector2 shift = m_oscillate ? Displacement * new Vector2(MathF.Sin(angle), MathF.Cos(angle)) : Vector2.Zero;
        if (m_bounce)
            shift.Y = m_bounceHeight * wave;
        Target.AnchoredPosition = m_startPosition + shift;
        Turn(angle);
    }

    void Turn(float angle)
    {
        if (m_animateRotation && m_clampRotation)
            Target.LocalRotation = Turning.OnScreen(float.RadiansToDegrees(m_reverseRotation ? -angle : angle));
        else if (m_animateRotation)
            Target.Spin((m_reverseRotation ? -Math.Abs(m_rotationSpeed) : m_rotationSpeed) * Time.Delta);
        else if (m_oscillate)
            Target.LocalRotation = Turning.OnScreen(Math.Abs(m_maxAngle) * Direction * MathF.Sin(angle));
    }
}
