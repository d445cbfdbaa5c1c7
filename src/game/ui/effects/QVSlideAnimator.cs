namespace Farlane.Game;

/// <summary>
/// Slides a panel in from an edge and out again by its anchors, on unscaled time. The trailing ("clamped") edge stops at its place; the
/// leading one follows the curve's overshoot, so the panel stretches as it arrives. What is asked while it moves is dropped.
/// </summary>
public sealed class QVSlideAnimator : PageComponent
{
    const float Zero = 0, MinusOne = -1, One = 1, Two = 2;

    [Authored] bool m_slideInOnAwake = true;
    [Authored] SlideDirection m_slideOnDirection;
    [Authored] float m_clampedAnchorFrom = MinusOne;
    [Authored] float m_clampedAnchorTo = Zero;
    [Authored] float m_stretchAnchorFrom = Zero;
    [Authored] float m_stretchAnchorTo = One;
    [Authored] bool m_startAtFromPositionOnEnable = true;

    /// <summary>It starts outside the screen, and so beyond what a notch takes away.</summary>
    [Authored] bool m_slidingFromOffscreen;
    [Authored] float m_timeForAnimation = .15f;
    [Authored] CallbackList m_onFinished = new();

    /// <summary>Asked to go the other way while it moves, it turns round.</summary>
    [Authored] bool m_turnsBack;

    float m_timer;
    bool m_forwards;
    bool initedForSafeZone;

    public enum SlideDirection
    {
        LeftToRight,
        RightToLeft,
        TopToBottom,
        BottomToTop,
    }

    public bool IsAnimating { get; private set; }

    bool MovesUpright => m_slideOnDirection is SlideDirection.TopToBottom or SlideDirection.BottomToTop;
    bool ComesFromLow => m_slideOnDirection is SlideDirection.LeftToRight or SlideDirection.BottomToTop;

    public void SlideOn() => Slide(forwards: true);

    public void SlideOff() => Slide(forwards: false);

    /// <summary>The way of a panel that fills its parent and starts just outside it.</summary>
    public void SetAnchorTargetsFromConstants()
        => (m_clampedAnchorFrom, m_clampedAnchorTo, m_stretchAnchorFrom, m_stretchAnchorTo) = ComesFromLow ? (MinusOne, Zero, Zero, One) : (Two, One, One, Zero);

    protected override void OnEnabled()
    {
        if (m_slidingFromOffscreen && !initedForSafeZone && Get<SetCanvasBounds>(Reach.Parents) is { } bounds)
            StartBeyond(bounds.GetSafeAreaOffsets());
        if (m_startAtFromPositionOnEnable)
            Place(0);
        if (m_slideInOnAwake)
            SlideOn();
    }

    protected override void Step()
    {
        if (!IsAnimating)
            return;
        if (m_timer < m_timeForAnimation)
            Advance();
        else
            Finish();
    }

    protected override void OnDisabled() => IsAnimating = false;

    void StartBeyond(SetCanvasBounds.Offsets insets)
    {
        float length = MovesUpright ? Rect.Area.Height : Rect.Area.Width;
        if (length <= 0)
            return;
        float inset = m_slideOnDirection switch
        {
            SlideDirection.LeftToRight => -insets.left,
            SlideDirection.RightToLeft => insets.right,
            SlideDirection.TopToBottom => insets.top,
            _ => -insets.bottom,
        };
        m_clampedAnchorFrom += inset / length;
        m_stretchAnchorFrom += inset / length;
        initedForSafeZone = true;
    }

    void Slide(bool forwards)
    {
        if (!Object.ActiveInHierarchy || (IsAnimating && (!m_turnsBack || forwards == m_forwards)))
            return;
        m_timer = IsAnimating ? Math.Max(0, m_timeForAnimation - m_timer) : 0;
        (IsAnimating, m_forwards) = (true, forwards);
        Advance();
    }

    void Advance()
    {
        QVUIEffectManager effects = QVUIEffectManager.Instance;
        m_timer += IndependantTimeDelta.Delta;
        float share = m_timeForAnimation > 0 ? m_timer / m_timeForAnimation : 1;
        Place(effects.SampleUISlideAnimationCurve(m_forwards ? share : effects.GetUISlideAnimationCurveEndTime() - share));
    }

    void Finish()
    {
        IsAnimating = false;
        m_onFinished.Run();
    }

    void Place(float progress)
    {
        float clamped = Utilities.LerpFloatInfinite(m_clampedAnchorFrom, m_clampedAnchorTo, Math.Clamp(progress, 0, 1));
        float stretched = Utilities.LerpFloatInfinite(m_stretchAnchorFrom, m_stretchAnchorTo, progress);
        (float low, float high) = ComesFromLow ? (clamped, stretched) : (stretched, clamped);
        Rect.Anchors = MovesUpright ? Rect.Anchors with { Y = low, W = high } : Rect.Anchors with { X = low, Z = high };
    }
}
