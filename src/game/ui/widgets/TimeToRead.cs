namespace Farlane.Game;

/// <summary>
/// On every button that costs or decides something. The button answers only once it has stood still for half a second: a press that comes
/// sooner was made for what stood there before.
/// </summary>
public sealed class TimeToRead : PageComponent
{
    const float Seconds = .5f;

    /// <summary>Whoever strikes faster than this, one early press after another, has not looked yet.</summary>
    const float SecondsBetweenStrikes = .3f;

    /// <summary>While a page is made, the picture before it stays on the screen.</summary>
    const float LongestFrame = .1f;

    ScrollView? m_list;
    DialogRoot? m_topDialog;
    Vector2 m_place;
    float m_passed;

    public bool IsOver => !IsRunning || m_passed >= Seconds;

    /// <summary>In its list, since the player knows what he scrolls.</summary>
    Vector2 Origin => m_list?.Content is { } content ? new(content.OnScreen.Low.X, content.OnScreen.High.Y) : Vector2.Zero;

    /// <summary>Whether a press is meant for what stands there now.</summary>
    public bool TakesPress()
    {
        if (!IsOver)
            m_passed = Math.Min(m_passed, Seconds - SecondsBetweenStrikes);
        return IsOver;
    }

    /// <summary>Something else stands there now.</summary>
    public void Begin()
    {
        m_topDialog = DialogStack.TopOpen;
        m_place = Rect.OnScreen.Centre - Origin;
        m_passed = 0;
    }

    protected override void OnEnabled()
    {
        m_list = Get<ScrollView>(Reach.Parents);
        Begin();
    }

    protected override void OnGroupChanged() => Begin();

    /// <summary>A click is made where it begins.</summary>
    protected override void OnPointerDown(PointerEvent pointer) => TakesPress();

    protected override void Step()
    {
        // A dialog that closes uncovers what lies below it.
        if (DialogStack.TopOpen != m_topDialog || !Rect.OnScreen.Contains(m_place + Origin))
            Begin();
        else
            m_passed += Math.Min(Time.RealDelta, LongestFrame);
    }
}
