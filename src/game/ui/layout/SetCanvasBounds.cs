namespace Farlane.Game;

/// <summary>Fits its rectangle to the part of the screen that no notch covers, once, a frame after its start.</summary>
public sealed class SetCanvasBounds : PageComponent
{
    Area m_lastSafeArea;

    /// <summary>From each edge of the rectangle to that of the screen, in units of the canvas.</summary>
    public readonly record struct Offsets(float top, float bottom, float left, float right);

    public void SetSafeArea()
    {
        if (GetSafeArea() != m_lastSafeArea)
            ApplySafeArea(GetSafeArea());
    }

    public Area GetSafeArea() => Screen.SafeArea;

    public void ApplySafeArea(Area area)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        (Rect.AnchorMin, Rect.AnchorMax) = (area.Low / screen, area.High / screen);
        m_lastSafeArea = area;
    }

    public Offsets GetSafeAreaOffsets()
    {
        Vector2 full = Rect.Area.Size / (Rect.AnchorMax - Rect.AnchorMin);
        Vector2 low = full * Rect.AnchorMin, high = full * (Vector2.One - Rect.AnchorMax);
        return new Offsets(top: high.Y, bottom: low.Y, left: low.X, right: high.X);
    }

    protected override void Start() => StartRoutine(FitNextFrame());

    IEnumerator FitNextFrame()
    {
        yield return null;
        SetSafeArea();
    }
}
