namespace Farlane.Game;

/// <summary>On the frame of a dialog: scales the whole canvas down where the frame would not fit the window.</summary>
public sealed class FitInWindow : PageComponent
{
    const float ShareOfWindow = .94f;

    /// <summary>Room for what hangs over the frame's edge, on each side.</summary>
    [Authored] Vector2 m_margin;

    /// <summary>What hangs there, when it does not always.</summary>
    [Authored] SceneObject? m_overhang;

    CanvasScaler m_scaler = null!;
    Vector2 m_design;
    Vector2 m_landscape;

    protected override void Wake()
    {
        m_scaler = Need<CanvasScaler>(Reach.Parents);
        m_design = m_scaler.Design;
        m_landscape = m_scaler.Landscape;
    }

    protected override void LateStep()
    {
        Vector2 margin = m_overhang is { ActiveInHierarchy: false } ? Vector2.Zero : m_margin;
        Vector2 needed = (Rect.Area.Size + 2 * margin) / ShareOfWindow;
        m_scaler.Design = Vector2.Max(m_design, needed);
        m_scaler.Landscape = Vector2.Max(m_landscape, needed);
    }
}
