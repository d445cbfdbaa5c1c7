namespace Farlane.Game;

/// <summary>Moves a repeating pattern along x, in real time: it runs on while the game is frozen.</summary>
public sealed class BossBorderScroller : Component
{
    [Authored] float scrollSpeed;

    /// <summary>The length after which the pattern repeats, with the sign of the speed.</summary>
    [Authored] float scrollAmount = 1;

    float offset;
    float positionX;

    RectTransform Rect => (RectTransform)Transform;

    protected override void OnEnabled() => positionX = Rect.AnchoredPosition.X;

    protected override void Step()
    {
        offset = (offset + scrollSpeed * Time.RealDelta) % scrollAmount;
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = positionX + offset };
    }

    protected override void OnDisabled() => Rect.AnchoredPosition = Rect.AnchoredPosition with { X = positionX };
}
