namespace Farlane.Game;

/// <summary>On the frame of a dialog: scales the whole canvas down where the frame would not fit the window.</summary>
public sealed class FitInWindow : PageComponent
{
    const float ShareOfWindow = .94f;

    /// <summary>Room for what hangs over the frame's edge, on each side.</summary>
    [Authored] Vector2 m_margin;

    /// <summary>What hangs there, when it does not always.</summary>
    [Authored] SceneObject? m_overhang;

    /// <summary>How much higher the frame stands while it hangs there.</summary>
    [Authored] float m_lift;

    CanvasScaler m_scaler = null!;
    Vector2 m_design;
    Vector2 m_landscape;
    float m_height;

    protected override void Wake()
    {
        m_scaler = Need<CanvasScaler>(Reach.Parents);
        m_design = m_scaler.Design;
        m_landscape = m_scaler.Landscape;
        m_height = Rect.AnchoredPosition.Y;
    }

    protected override void LateStep()
    {
        bool hasOverhang = m_overhang is not { ActiveInHierarchy: false };
        Vector2 margin = hasOverhang ? m_margin : Vector2.Zero;
        if (m_lift != 0)
            Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = m_height + (hasOverhang ? m_lift : 0) };
        Vector2 needed = (Rect.Area.Size + 2 * margin) / ShareOfWindow;
        m_scaler.Design = Vector2.Max(m_design, needed);
        m_scaler.Landscape = Vector2.Max(m_landscape, needed);
    }
}
