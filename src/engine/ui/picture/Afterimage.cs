using System.Runtime.InteropServices;

namespace Farlane.Engine;

/// <summary>What pages showed last. It fades away below whatever takes their place.</summary>
sealed class Afterimage
{
    static readonly List<Afterimage> s_all = [];

    readonly List<DrawList.PageBatch> m_batches = [];
    readonly List<PageVertex> m_corners = [];
    readonly (int Order, int Turn) m_level;
    readonly float m_seconds;

    /// <summary>Seconds since it was first drawn; null before that. A run begins right after a picture, when the next one is still a frame away.</summary>
    float? m_age;

    Afterimage((int Order, int Turn) level, float seconds) => (m_level, m_seconds) = (level, seconds);

    /// <summary>Keeps what the last picture had of these graphics.</summary>
    internal static void Leave(HashSet<Graphic> graphics, (int Order, int Turn) level, float seconds)
    {
        DrawList last = DrawList.Last;
        var left = new Afterimage(level, seconds);
        foreach (DrawList.PageBatch batch in last.Pages)
        {
            if (!graphics.Contains(batch.Graphic))
                continue;
            left.m_batches.Add(batch with { FirstCorner = left.m_corners.Count });
            left.m_corners.AddRange(last.Corners.Slice(batch.FirstCorner, batch.Corners));
        }
        s_all.Add(left);
    }

    internal static void AgeAll()
    {
        foreach (Afterimage left in s_all)
            left.m_age = left.m_age + Time.RealDelta ?? 0;
        s_all.RemoveAll(static left => left.m_age >= left.m_seconds);
    }

    /// <summary>Those that lie between the canvas that was drawn last and the one that comes next.</summary>
    internal static void AddAll(DrawList list, (int Order, int Turn) last, (int Order, int Turn) next)
    {
        foreach (Afterimage left in s_all)
            if (left.m_level.CompareTo(last) >= 0 && left.m_level.CompareTo(next) < 0)
                left.AddTo(list);
    }

    void AddTo(DrawList list)
    {
        float share = (m_age ?? 0) / m_seconds;
        ReadOnlySpan<PageVertex> corners = CollectionsMarshal.AsSpan(m_corners);
        foreach (DrawList.PageBatch batch in m_batches)
            list.Add(batch, corners.Slice(batch.FirstCorner, batch.Corners), opacity: 1 - share * share);
    }
}
