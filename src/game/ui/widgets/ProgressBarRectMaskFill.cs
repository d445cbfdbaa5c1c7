namespace Farlane.Game;

/// <summary>Sits on the mask of a bar and opens it from one side, while the picture inside stays where it is.</summary>
public sealed class ProgressBarRectMaskFill : PageComponent
{
    [Authored] Direction m_fillDirection;
    [Authored] float m_normalisedFill;

    public enum Direction
    {
        LeftToRight,
        RightToLeft,
        TopToBottom,
        BottomToTop,
    }

    public float fillAmount
    {
        get => m_normalisedFill;
        set
        {
            m_normalisedFill = Math.Clamp(value, 0, 1);
            Apply();
        }
    }

    int Axis => m_fillDirection is Direction.LeftToRight or Direction.RightToLeft ? 0 : 1;
    bool GrowsFromLow => m_fillDirection is Direction.LeftToRight or Direction.BottomToTop;

    protected override void Start() => Apply();

    void Apply()
    {
        foreach (SceneObject child in Object.Children)
            if (child.Transform is RectTransform picture)
                Pin(picture, GrowsFromLow ? 0 : 1);
        if (GrowsFromLow)
            Rect.AnchorMax = Rect.AnchorMax.WithElement(Axis, m_normalisedFill);
        else
            Rect.AnchorMin = Rect.AnchorMin.WithElement(Axis, 1 - m_normalisedFill);
    }

    void Pin(RectTransform picture, float edge)
    {
        float length = picture.Area.Size[Axis];
        picture.AnchorMin = picture.AnchorMin.WithElement(Axis, edge);
        picture.AnchorMax = picture.AnchorMax.WithElement(Axis, edge);
        picture.Pivot = picture.Pivot.WithElement(Axis, edge);
        picture.SizeDelta = picture.SizeDelta.WithElement(Axis, length);
    }
}
