namespace Farlane.Game;

/// <summary>Makes a scrolled list as high as what it holds, within limits.</summary>
public sealed class ListHeight : PageComponent
{
    [Authored] RectTransform m_content = null!;
    [Authored] float m_smallest;
    [Authored] float m_largest;
    [Authored] float m_largestInLandscape;

    protected override void LateStep()
    {
        float largest = Screen.Width > Screen.Height ? m_largestInLandscape : m_largest;
        Rect.SizeDelta = Rect.SizeDelta with { Y = Math.Clamp(m_content.Area.Height, m_smallest, largest) };
    }
}
