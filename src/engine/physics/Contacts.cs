using System.Runtime.InteropServices;

namespace Farlane.Engine;

/// <summary>Knows who touches whom, and tells them: first all ends, then the stays, then the begins in the order of the way.</summary>
static class Contacts
{
    /// <summary>A contact lasts up to this gap: a little more than it takes to begin, so that what rests on a floor does not flicker.</summary>
    internal const float Lasting = Sweep.Touching * 5;

    static readonly List<Pair> s_pairs = new(64);
    static readonly List<Pair> s_ended = new(64);
    static readonly List<Pair> s_begun = new(64);

    // Kept here, for the first contact of a run may not allocate either.
    static readonly Action<Component, Contact> s_tellBegin = static (component, told) => component.OnContactBegin(told);
    static readonly Action<Component, Contact> s_tellStay = static (component, told) => component.OnContactStay(told);
    static readonly Action<Component, Contact> s_tellEnd = static (component, told) => component.OnContactEnd(told);

    /// <summary>Notes a touch. Nothing happens when the two are in contact already.</summary>
    internal static void Meet(Collider mover, Collider other, in Meeting meeting)
    {
        if (Holds(s_pairs, mover, other) || Holds(s_begun, mover, other))
            return;
        int place = s_begun.Count;
        while (place > 0 && s_begun[place - 1].Where.Share > meeting.Share)
            place--;
        s_begun.Insert(place, new Pair(new Side(mover), new Side(other), meeting));
    }

    /// <summary>Sweeps all that bodies carry from where the bodies stood to where they are.</summary>
    internal static void Find()
    {
        foreach (Collider mover in Colliders.Carried)
            FindAlongTheWay(mover);
        SortOutEnded();
    }

    internal static void Tell()
    {
        foreach (Pair pair in s_ended)
            pair.Tell(Moment.ContactEnd);
        s_ended.Clear();
        foreach (Pair pair in s_pairs)
            if (pair.IsWhole)
                pair.Tell(Moment.ContactStay);
        foreach (Pair pair in s_begun)
            if (pair.IsWhole)
            {
                s_pairs.Add(pair);
                pair.Tell(Moment.ContactBegin);
            }
        s_begun.Clear();
    }

    static void FindAlongTheWay(Collider mover)
    {
        Vector3 way = mover.Way;
        Shape start = mover.Shape.Moved(-way);
        foreach (Collider other in Colliders.Near(Colliders.Around(start, way)))
        {
            // Of two carried colliders the one with the lower slot looks for both.
            if (!Physics.CanTouch(mover, other) || (other.Body is not null && other.Slot < mover.Slot) || Holds(s_pairs, mover, other))
                continue;
            Vector3 othersWay = other.Way;
            if (Sweep.Meets(start, way - othersWay, other.Shape.Moved(-othersWay), out Meeting meeting))
                Meet(mover, other, meeting with { Point = meeting.Point + othersWay * meeting.Share });
        }
    }

    static void SortOutEnded()
    {
        int kept = 0;
        for (int i = 0; i < s_pairs.Count; i++)
        {
            Pair pair = s_pairs[i];
            (Collider mover, Collider other) = (pair.Mover.Collider, pair.Other.Collider);
            if (pair.IsWhole && Physics.CanTouch(mover, other) && Sweep.Meets(mover.Shape, Vector3.Zero, other.Shape, out Meeting now, Lasting))
                s_pairs[kept++] = pair with { Where = now };
            else
                s_ended.Add(pair);
        }
        s_pairs.RemoveRange(kept, s_pairs.Count - kept);
    }

    static bool Holds(List<Pair> pairs, Collider a, Collider b)
    {
        foreach (ref readonly Pair pair in CollectionsMarshal.AsSpan(pairs))
            if (pair.Joins(a, b) && pair.IsWhole)
                return true;
        return false;
    }

    readonly record struct Pair(Side Mover, Side Other, Meeting Where)
    {
        public bool IsWhole => Mover.IsWhole && Other.IsWhole;

        public bool Joins(Collider a, Collider b) => (Mover.Collider == a && Other.Collider == b) || (Mover.Collider == b && Other.Collider == a);

        public void Tell(Moment moment)
        {
            Mover.Tell(moment, new Contact(Mover.Collider, Other.Collider, Where.Point, Where.Normal));
            Other.Tell(moment, new Contact(Other.Collider, Mover.Collider, Where.Point, -Where.Normal));
        }
    }

    /// <summary>A collider as it was when its contact began.</summary>
    readonly struct Side(Collider collider)
    {
        readonly Body? m_body = collider.Body;
        readonly int m_turn = collider.Turn;

        public Collider Collider { get; } = collider;

        public bool IsWhole => Collider.Turn == m_turn;

        public void Tell(Moment moment, Contact contact)
        {
            Tell(Collider.Object, moment, contact);
            if (m_body is not null && m_body.Object != Collider.Object)
                Tell(m_body.Object, moment, contact);
        }

        static void Tell(SceneObject listener, Moment moment, Contact contact)
        {
            Action<Component, Contact> call = moment switch
            {
                Moment.ContactBegin => s_tellBegin,
                Moment.ContactStay => s_tellStay,
                _ => s_tellEnd,
            };
            for (int i = 0; i < listener.Parts.Count; i++)
                if (listener.Parts[i] is { IsRunning: true } component && component.Kind.Has(moment))
                    Guard.Run(component, call, contact);
        }
    }
}
