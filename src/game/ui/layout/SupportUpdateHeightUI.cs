namespace Farlane.Game;

/// <summary>Moves an element down from where it started, to make room above it. Asking twice moves it once.</summary>
public sealed class SupportUpdateHeightUI : PageComponent
{
    [Authored] int m_reduceOffsetHeight = 125;

    Vector2? m_oldLocalPosition;

    public void ExcuteReducePosition() => Rect.AnchoredPosition = Remember() - new Vector2(0, m_reduceOffsetHeight);

    protected override void Start() => Remember();

    /// <summary>From its anchors, which move with the window.</summary>
    Vector2 Remember() => m_oldLocalPosition ??= Rect.AnchoredPosition;
}
