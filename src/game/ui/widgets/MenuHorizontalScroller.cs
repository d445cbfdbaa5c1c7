namespace Farlane.Game;

/// <summary>Makes the scroll view beside it a row of pages that snap. Positions go from 0, the first page, to 1, the last.</summary>
public sealed class MenuHorizontalScroller : PageComponent
{
    const float Accuracy = .0001f, SnapShare = .3333f;
    const double WheelRest = .2;

    /// <summary>One for each page; that of the present page cannot be pressed.</summary>
    [Authored] Button[] m_pageButtons = [];
    [Authored] bool m_useUnscaledTime;

    ScrollView m_contentScroller = null!;
    Routine? m_positionAnimator;
    float m_endPosition;
    float m_startDragPostion;
    int m_pageNumber;
    double m_wheelTurnedAt = double.NegativeInfinity;
    bool m_hasNotches;

    /// <summary>Counted from 1; 0 between two pages. While it scrolls, the page it left.</summary>
    public int PageNumber
    {
        get => m_pageNumber;
        set => MoveToPage(value);
    }

    static QVUIEffectManager? Effects => QVUIEffectManager.Instance;

    bool HasPages => m_pageButtons.Length >= 2;
    float Spacing => 1f / (m_pageButtons.Length - 1);
    int NearestIndex => Math.Clamp((int)MathF.Round(Position / Spacing), 0, m_pageButtons.Length - 1);
    bool IsOnPage => Math.Abs(Position - NearestIndex * Spacing) < Accuracy;

    float Position
    {
        get => m_contentScroller.Place.X;
        set => m_contentScroller.Place = m_contentScroller.Place with { X = value };
    }

    public void MoveToPage(int pageNumber)
    {
        if (IsPage(pageNumber) && pageNumber != m_pageNumber)
            ScrollTo((pageNumber - 1) * Spacing);
    }

    public void ScrollContentLeft() => ScrollTo(0);

    public void ScrollContentRight() => ScrollTo(1);

    public void ScrollContentForcePosition() => Position = m_endPosition;

    protected override void Wake()
    {
        m_contentScroller = Need<ScrollView>();
        Enabled &= HasPages;
    }

    protected override void Start()
    {
        m_endPosition = Position;
        Dock();
    }

    protected override void Step()
    {
        int nearest = NearestIndex;
        if (Math.Abs(Position - nearest * Spacing) > Spacing * SnapShare)
            return;
        for (int i = 0; i < m_pageButtons.Length; i++)
            m_pageButtons[i].IsInteractable = i != nearest;
    }

    protected override void OnDragBegin(PointerEvent pointer)
    {
        m_positionAnimator?.Stop();
        m_startDragPostion = Position;
    }

    protected override void OnDragEnd(PointerEvent pointer)
    {
        int direction = Position < m_startDragPostion ? -1 : 1;
        bool isSwipe = Math.Abs(Position - m_startDragPostion) >= Spacing * (Effects?.SwipeSnapThreshold ?? SnapShare);
        if (isSwipe && !IsOnPage && IsPage(m_pageNumber + direction))
        {
            MoveToPage(m_pageNumber + direction);
            return;
        }
        // The page ahead wins as soon as the one behind is left by the snap distance.
        float pages = Position / Spacing;
        float index = direction > 0 ? MathF.Ceiling(pages - SnapShare) : MathF.Floor(pages + SnapShare);
        ScrollTo(Math.Clamp(index * Spacing, 0, 1));
    }

    // The scroll view beside it would glide to a stop between two pages. Each notch of a wheel, a whole step, is a page. A touchpad turns a
    // little in each of many frames, and on when the fingers have left: together that is one.
    protected override void OnWheel(PointerEvent pointer)
    {
        m_contentScroller.Velocity = Vector2.Zero;
        bool goesOn = Time.RealNow < m_wheelTurnedAt + WheelRest;
        m_hasNotches = float.IsInteger(pointer.Wheel) && (m_hasNotches || !goesOn);
        m_wheelTurnedAt = Time.RealNow;
        if (goesOn && !m_hasNotches)
            return;
        int target = Math.Clamp((int)MathF.Round(m_endPosition / Spacing) - Math.Sign(pointer.Wheel), 0, m_pageButtons.Length - 1);
        ScrollTo(target * Spacing);
    }

    // A page that is left in mid-scroll is found docked.
    protected override void OnDisabled()
    {
        if (m_pageNumber == 0)
            return;
        ScrollContentForcePosition();
        Dock();
    }

    static float Ease(float share) => (Effects?.SwipeEasing ?? QVEasingStyle.Sinusoidal) switch
    {
        QVEasingStyle.Bounce => EaseUtilities.InOutBounce(share),
        QVEasingStyle.Cubic => EaseUtilities.InOutCubic(share),
        QVEasingStyle.Elastic => EaseUtilities.InOutElastic(share),
        QVEasingStyle.Sinusoidal => EaseUtilities.InOutSinusoidal(share),
        _ => share,
    };

    bool IsPage(int pageNumber) => HasPages && pageNumber >= 1 && pageNumber <= m_pageButtons.Length;

    void ScrollTo(float target)
    {
        if (!HasPages)
            return;
        m_endPosition = target;
        m_positionAnimator?.Stop();
        m_positionAnimator = StartRoutine(Scroll(Position));
    }

    IEnumerator Scroll(float start)
    {
        float duration = Math.Abs(start - m_endPosition) * (Effects?.SwipeTransitionDuration ?? .25f);
        for (float progress = 0; progress < duration; progress += m_useUnscaledTime ? IndependantTimeDelta.Delta : Time.Delta)
        {
            Position = float.Lerp(start, m_endPosition, Math.Clamp(Ease(progress / duration), 0, 1));
            yield return null;
        }
        ScrollContentForcePosition();
        Dock();
    }

    void Dock() => m_pageNumber = IsOnPage ? NearestIndex + 1 : 0;
}
