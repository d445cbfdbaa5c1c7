namespace Farlane.Game;

/// <summary>Makes panels larger by moving one edge of each, and smaller again.</summary>
public sealed class MenuPanelResizer : Component
{
    [Authored] ResizeTarget[] m_ResizeTarget = [];
    [Authored] float m_additionalSpace = 240;
    [Authored] float m_transitionDuration = .15f;
    [Authored] bool m_useEasing = true;

    bool m_ready;

    public enum Action
    {
        Open,
        Close,
    }

    ResizeTarget[] Entries => m_ready ? m_ResizeTarget : [];

    public void Expand() => ResizeAll(Action.Open);

    public void Contract() => ResizeAll(Action.Close);

    public void ResetToDefault()
    {
        foreach (ResizeTarget entry in Entries)
            entry.MoveEdge(0);
    }

    protected override void Wake()
    {
        m_ready = Array.TrueForAll(m_ResizeTarget, entry => entry.Target.Exists);
        foreach (ResizeTarget entry in Entries)
            (entry.Min, entry.Max) = (entry.Target.OffsetMin, entry.Target.OffsetMax);
    }

    void ResizeAll(Action action)
    {
        foreach (ResizeTarget entry in Entries)
            if (entry.Target.Object.ActiveInHierarchy)
                StartRoutine(Resize(entry, action));
    }

    IEnumerator Resize(ResizeTarget entry, Action action)
    {
        float shift = Math.Abs(m_additionalSpace) * (entry.Direction == ResizeTarget.Movement.Down ? -1 : 1);
        (float from, float to) = action == Action.Open ? (0f, shift) : (shift, 0f);
        for (float progress = 0; progress < m_transitionDuration; progress += Time.Delta)
        {
            float share = progress / m_transitionDuration;
            entry.MoveEdge(float.Lerp(from, to, Math.Clamp(m_useEasing ? EaseUtilities.OutElastic(share) : share, 0, 1)));
            yield return null;
        }
        entry.MoveEdge(to);
    }

    public sealed class ResizeTarget
    {
        public enum Edges
        {
            Top,
            Bottom,
        }

        public enum Movement
        {
            Up,
            Down,
        }

        [Authored] public RectTransform Target { get; set; } = null!;
        [Authored] public Edges EdgeToMove { get; set; }

        /// <summary>Where the edge goes when the panel opens.</summary>
        [Authored] public Movement Direction { get; set; }

        /// <summary>The offsets of the closed panel.</summary>
        public Vector2 Min { get; set; }
        public Vector2 Max { get; set; }

        internal void MoveEdge(float up)
        {
            if (EdgeToMove == Edges.Top)
                Target.OffsetMax = Max + new Vector2(0, up);
            else
                Target.OffsetMin = Min + new Vector2(0, up);
        }
    }
}
