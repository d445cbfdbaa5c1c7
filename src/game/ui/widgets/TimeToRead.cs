namespace Farlane.Game;

/// <summary>
/// On every button that costs or decides something. The button answers only once it has stood still for half a second: a press that comes
/// sooner was made for what stood there before. On a page it says the same of Escape.
/// </summary>
public sealed class TimeToRead : PageComponent
{
    const float Seconds = .5f;

    /// <summary>Whoever strikes faster than this, one early press after another, has not looked yet.</summary>
    const float SecondsBetweenStrikes = .3f, SecondsBetweenEscapes = .4f;

    /// <summary>Whoever still strikes then means it. Escape needs no aim, and is struck in longer rows.</summary>
    const float MostSeconds = 1, MostSecondsOfEscape = 4;

    /// <summary>The wait must not end while the key is still down from an early stroke: longer than any frame.</summary>
    const float SecondsAfterHeldEscape = .15f;

    /// <summary>While a page is made, the picture before it stays on the screen.</summary>
    const float LongestFrame = .1f;

    ScrollView? m_list;
    DialogRoot? m_topDialog;
    bool m_isUnderAdvert;
    Vector2? m_place;
    float m_passed;
    float m_needed;

    public bool IsOver => !IsRunning || m_passed >= m_needed;

    /// <summary>In its list, since the player knows what he scrolls.</summary>
    Vector2 Origin => m_list?.Content is { } content ? new(content.OnScreen.Low.X, content.OnScreen.High.Y) : Vector2.Zero;

    /// <summary>Whether a press is meant for what stands there now.</summary>
    public bool TakesPress() => Takes(SecondsBetweenStrikes, MostSeconds);

    /// <summary>The same of the back key, to be asked as long as it is down.</summary>
    public bool TakesEscape() => Takes(Input.IsPressed(Key.Escape) ? SecondsBetweenEscapes : SecondsAfterHeldEscape, MostSecondsOfEscape);

    /// <summary>Something else stands there now.</summary>
    public void Begin()
    {
        m_place = null;
        m_passed = 0;
        m_needed = Seconds;
    }

    protected override void OnEnabled() => Begin();

    protected override void OnGroupChanged() => Begin();

    protected override void Step()
    {
        Vector2 place = m_place ?? FindPlace();
        // A dialog or an advert that closes uncovers what lies below it.
        if (DialogStack.TopOpen != m_topDialog || JXAds.IsShowingAdvert() != m_isUnderAdvert || !Rect.OnScreen.Contains(place + Origin))
            Begin();
        else
            m_passed += Math.Min(Time.RealDelta, LongestFrame);
    }

    bool Takes(float secondsBetweenStrikes, float mostSeconds)
    {
        if (!IsOver)
            m_needed = Math.Clamp(Math.Max(m_needed, m_passed + secondsBetweenStrikes), Seconds, mostSeconds);
        return IsOver;
    }

    /// <summary>Not as soon as it is enabled: a pool wakes its copies before they come into a list.</summary>
    Vector2 FindPlace()
    {
        m_list = Get<ScrollView>(Reach.Parents);
        m_topDialog = DialogStack.TopOpen;
        m_isUnderAdvert = JXAds.IsShowingAdvert();
        m_place = Rect.OnScreen.Centre - Origin;
        return m_place.Value;
    }
}
