namespace Farlane.Engine;

/// <summary>All running colliders, and which of them lie near a place. One that stands still costs nothing but its share of a search.</summary>
static class Colliders
{
    static readonly List<Collider> s_all = [];
    static readonly List<Collider> s_stale = [];
    static readonly List<Collider> s_near = new(64);
    static readonly List<Collider> s_carried = new(64);
    static readonly BoxColumns s_bounds = new();
    static bool s_haveBodiesChanged;

    /// <summary>Those that a body carries.</summary>
    internal static Listing<Collider> Carried
    {
        get
        {
            RenewStale();
            if (!s_haveBodiesChanged)
                return new(s_carried);
            s_haveBodiesChanged = false;
            s_carried.Clear();
            foreach (Collider collider in s_all)
                if (collider.Body is not null)
                    s_carried.Add(collider);
            return new(s_carried);
        }
    }

    internal static void Add(Collider collider)
    {
        collider.Slot = s_all.Count;
        s_all.Add(collider);
        s_bounds.MakeRoom(s_all.Count);
        s_haveBodiesChanged |= collider.Body is not null;
        MarkStale(collider);
    }

    internal static void Remove(Collider collider)
    {
        Collider last = s_all[^1];
        s_bounds.MoveAndEmpty(from: last.Slot, to: collider.Slot);
        last.Slot = collider.Slot;
        s_all[last.Slot] = last;
        s_all.RemoveAt(s_all.Count - 1);
        s_haveBodiesChanged |= collider.Body is not null;
    }

    internal static void MarkStale(Collider collider)
    {
        if (collider.IsStale)
            return;
        collider.IsStale = true;
        s_stale.Add(collider);
    }

    internal static void MarkStale(SceneObject moved)
    {
        foreach (Component component in moved.Parts)
            (component as Collider)?.Changed();
    }

    /// <summary>Those that may touch the box now or did so on their way here. The list is used again by the next call.</summary>
    internal static List<Collider> Near(Box box)
    {
        RenewStale();
        s_near.Clear();
        s_bounds.Pick(box, s_all, s_near);
        return s_near;
    }

    /// <summary>Around a shape all along a way that begins where it stands.</summary>
    internal static Box Around(in Shape shape, Vector3 way)
    {
        Box bounds = shape.Bounds;
        var margin = new Vector3(Contacts.Lasting);
        return new Box(bounds.Low + Vector3.Min(way, Vector3.Zero) - margin, bounds.High + Vector3.Max(way, Vector3.Zero) + margin);
    }

    static void RenewStale()
    {
        foreach (Collider collider in s_stale)
        {
            collider.IsStale = false;
            if (!collider.IsRunning)
                continue;
            Body? before = collider.Body;
            collider.Renew();
            s_haveBodiesChanged |= collider.Body != before;
            s_bounds.Set(collider.Slot, Around(collider.Shape, -collider.Way));
        }
        s_stale.Clear();
    }
}
