namespace Farlane.Game;

/// <summary>Moves an element up and down for as long as it is enabled.</summary>
public sealed class MoveTweenObject : Component
{
    [Authored] float m_offsetY;

    /// <summary>Seconds of one way.</summary>
    [Authored] float m_timeMove;
    [Authored] Tween.Repeat tween = Tween.Repeat.PingPong;

    Vector3 beginPosition;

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
        float from = Place.Y;
        Tween.Start(Object, m_timeMove, share => Place = Place with { Y = float.Lerp(from, beginPosition.Y + m_offsetY, share) }, repeat: tween);
    }

    protected override void OnDisabled()
    {
        Tween.StopAll(Object);
        Place = beginPosition;
    }
}
