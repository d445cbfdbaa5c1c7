namespace Farlane.Engine;

/// <summary>One finger or the mouse on the pages: what it is over, what it holds down, what it drags.</summary>
sealed class Pointer
{
    const float LeastDragMillimetres = 1.5f, LeastDragPixels = 8;

    // From the end of the first click to the beginning of the next, and how far from it a finger comes down again. Whoever closes one
    // dialog after another is slower: it takes the next one longer to bring its X to the same place.
    const double DoubleClickSeconds = .35;
    const float DoubleTapMillimetres = 7;

    readonly PointerEvent m_event = new() { IsPrimary = true };
    SceneObject? m_under;
    SceneObject? m_entered;
    SceneObject? m_grabbed;
    SceneObject? m_dragged;
    Vector2 m_downAt;
    SceneObject? m_clicked;
    double m_clickedAt = double.NegativeInfinity;

    static float InPixels(float millimetres) => Math.Max(LeastDragPixels, millimetres * Screen.PixelsPerMillimetre);

    /// <summary>Null when it has left the window.</summary>
    internal void Hover(Vector2? pixel)
    {
        m_event.Delta = (pixel ?? m_event.Position) - m_event.Position;
        m_event.Position = pixel ?? m_event.Position;
        m_under = pixel is null ? null : Raycaster.Cast(m_event.Position);
        SceneObject? entered = PointerInterests.Find(m_under, PointerInterests.Kind.Hover);
        if (entered == m_entered)
            return;
        (SceneObject? left, m_entered) = (m_entered, entered);
        Tell(left, static (to, pointer) => ((PageComponent)to).OnPointerExit(pointer));
        Tell(entered, static (to, pointer) => ((PageComponent)to).OnPointerEnter(pointer));
    }

    internal void Press()
    {
        bool isMeant = !IsEcho();
        (m_grabbed, m_downAt) = (m_under, m_event.Position);
        if (!isMeant)
            return;
        m_event.Pressed = PointerInterests.Find(m_under, PointerInterests.Kind.Press);
        Focus.IsShown = false;
        if (Focus.Selected != m_event.Pressed)
            Focus.Select(null);
        Tell(m_event.Pressed, static (to, pointer) => ((PageComponent)to).OnPointerDown(pointer));
    }

    internal void Drag()
    {
        Vector2 way = m_event.Position - m_downAt;
        if (m_grabbed is not null && way.Length() >= InPixels(LeastDragMillimetres))
            BeginDrag(way);
        if (Math.Abs(way.X) > Input.LongestSlip.X || Math.Abs(way.Y) > Input.LongestSlip.Y)
            LetGo();
        if (m_event.Delta != Vector2.Zero)
            Tell(m_dragged, static (to, pointer) => ((PageComponent)to).OnDrag(pointer));
    }

    internal void Release(bool isMeant)
    {
        SceneObject? pressed = m_event.Pressed;
        bool isClick = isMeant && m_dragged is null && pressed == PointerInterests.Find(m_under, PointerInterests.Kind.Press);
        Tell(pressed, static (to, pointer) => ((PageComponent)to).OnPointerUp(pointer));
        if (isClick && pressed is not null)
        {
            (m_clicked, m_clickedAt) = (pressed, Time.RealNow);
            Tell(pressed, static (to, pointer) => ((PageComponent)to).OnPointerClick(pointer));
        }
        Tell(m_dragged, static (to, pointer) => ((PageComponent)to).OnDragEnd(pointer));
        (m_event.Pressed, m_grabbed, m_dragged) = (null, null, null);
    }

    /// <summary>A row follows whichever way is meant, a list only its own.</summary>
    internal void TurnWheel(float steps, float aside)
    {
        SceneObject? turned = PointerInterests.Find(m_under, PointerInterests.Kind.Wheel);
        bool isAside = Math.Abs(aside) > Math.Abs(steps) && turned?.Get<ScrollView>() is { IsVertical: false };
        m_event.Wheel = isAside ? -aside : steps;
        if (m_event.Wheel != 0)
            Tell(turned, static (to, pointer) => ((PageComponent)to).OnWheel(pointer));
        m_event.Wheel = 0;
    }

    /// <summary>
    /// The second half of a double click is not meant for what the first has brought under the pointer. Where the first button still
    /// stands, the player has gone on to the one beside it.
    /// </summary>
    bool IsEcho()
    {
        // While a page opened, the press may have waited since the last frame.
        bool isSoon = Time.RealNow - Time.RealDelta < m_clickedAt + DoubleClickSeconds;
        return isSoon && Vector2.Distance(m_event.Position, m_downAt) < InPixels(DoubleTapMillimetres)
            && PointerInterests.Find(m_under, PointerInterests.Kind.Press) != m_clicked
            && PointerInterests.Find(Raycaster.Cast(m_downAt), PointerInterests.Kind.Press) != m_clicked;
    }

    void BeginDrag(Vector2 way)
    {
        m_dragged = PointerInterests.Find(m_grabbed, PointerInterests.Kind.Drag);
        m_grabbed = null;
        if (m_dragged is null)
            return;
        // A list inside a pager leaves it the drags that go across.
        if (m_dragged.Get<ScrollView>()?.Follows(way) == false)
            m_dragged = PointerInterests.Find(m_dragged.Parent, PointerInterests.Kind.Drag) ?? m_dragged;
        if (m_event.Pressed != m_dragged)
            LetGo();
        Tell(m_dragged, static (to, pointer) => ((PageComponent)to).OnDragBegin(pointer));
    }

    void LetGo()
    {
        Tell(m_event.Pressed, static (to, pointer) => ((PageComponent)to).OnPointerUp(pointer));
        m_event.Pressed = null;
    }

    void Tell(SceneObject? target, Action<Component, PointerEvent> moment)
    {
        if (target is null)
            return;
        foreach (PageComponent component in target.GetAll<PageComponent>())
            if (component.IsRunning)
                Guard.Run(component, moment, m_event);
    }
}
