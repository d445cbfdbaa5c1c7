namespace Farlane.Game;

/// <summary>Shrinks what a page or an overlay holds to the part of the window that the banner strips leave, so that they cover no button.</summary>
public sealed class RoomForBanners : PageComponent
{
    IBannerStrips? m_strips;
    Canvas m_canvas = null!;
    Vector2 m_covered;

    protected override void Wake()
    {
        m_strips = Loop.Doors.Platform.Sdk<IBannerStrips>();
        m_canvas = Need<Canvas>(Reach.Parents);
    }

    protected override void LateStep()
    {
        if (m_strips is null || !m_canvas.Enabled)
            return;
        var covered = new Vector2(m_strips.Top, m_strips.Bottom);
        if (covered == Vector2.Zero && m_covered == Vector2.Zero)
            return;
        m_covered = covered;
        Rect.LocalScale = new Vector3(1 - (m_strips.Top + m_strips.Bottom) / Math.Max(1, Screen.Height));
        Rect.AnchoredPosition = Vector2.UnitY * (m_strips.Bottom - m_strips.Top) / 2 / m_canvas.Scale;
    }
}
