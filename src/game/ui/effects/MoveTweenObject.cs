namespace Farlane.Game;

/// <summary>Moves an element up and down for as long as it is enabled.</summary>
public sealed class MoveTweenObject : Component
{
    [Authored] float m_offsetY;

    /// <summary>Seconds of one way.</summary>
    [Authored] float m_timeMove;
    [Authored] Curve.Wrap tween = Curve.Wrap.PingPong;

    Vector3 beginPosition;
    Curve m_height = Curve.Flat(0);
    float m_age;

    /// <summary>On a page it counts from the anchors, which move with the window.</summary>
    Vector3 Place
    {
        get => Transform is RectTransform rect ? new Vector3(rect.AnchoredPosition, 0) : Transform.LocalPosition;
        set
        {
            if (Transform is RectTransform rect)
                rect.AnchoredPosition = new Vector2(value.X, value.Y);
            else
                Transform.LocalPosition = value;
        }
    }

    protected override void Wake() => beginPosition = Place;

    protected override void OnEnabled()
    {
        m_age = 0;
        m_height = new Curve(new(0, Place.Y), new(m_timeMove, beginPosition.Y + m_offsetY)) { Outside = tween };
    }

    protected override void Step()
    {
        m_age += Time.Delta;
        Place = Place with { Y = m_height.At(m_age) };
    }

    protected override void OnDisabled() => Place = beginPosition;
}
