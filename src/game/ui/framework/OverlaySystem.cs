namespace Farlane.Game;

/// <summary>The overlays there are, and which of them are open. They do not stack: each lies at the order of its own canvas.</summary>
public sealed class OverlaySystem
{
    readonly Dictionary<string, OverlayRoot> m_OverlayRoots = [];
    readonly List<OverlayRoot> m_OpenPages = [];

    OverlaySystem()
    {
    }

    public static OverlaySystem Instance { get; } = new();

    /// <summary>In the order in which they started.</summary>
    public static List<string> OverlayPageIDs { get; } = [];

    public void RegisterOverlayRoot(OverlayRoot overlay)
    {
        if (m_OverlayRoots.TryAdd(overlay.Identifier, overlay))
            OverlayPageIDs.Add(overlay.Identifier);
        else
            overlay.ReportTwinOf(m_OverlayRoots[overlay.Identifier], overlay.Identifier);
    }

    public OverlayRoot? FindOverlayRoot(string identifier) => m_OverlayRoots.GetValueOrDefault(identifier);

    public bool IsOpen(string identifier) => IsOpen(FindOverlayRoot(identifier));

    public bool IsOpen(OverlayRoot? overlay) => overlay is not null && m_OpenPages.Contains(overlay);

    public void ShowOverlay(string identifier) => ShowOverlay(FindOverlayRoot(identifier));

    public void ShowOverlay(OverlayRoot? overlay)
    {
        if (overlay is null || IsOpen(overlay))
            return;
        m_OpenPages.Add(overlay);
        overlay.Show(null);
    }

    public void HideOverlay(string identifier) => HideOverlay(FindOverlayRoot(identifier));

    public void HideOverlay(OverlayRoot? overlay)
    {
        if (overlay is null || !IsOpen(overlay))
            return;
        overlay.Hide();
        m_OpenPages.Remove(overlay);
    }
}
