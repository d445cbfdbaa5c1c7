/*
 * Links the ring marks of one streak into a graph, then numbers its ways and shapes its jumps.
 * AddRow takes the rows in order and links each one only to the row before it. CalculateSubstreaks
 * and ApplyJumpCurves walk those links afterwards, so both need all rows to be in place.
 */
namespace Farlane.Game;

public sealed partial class RingStreakConstructor
{
    /// <summary>One streak: rows of rings that follow each other.</summary>
    public sealed class RingGroup
    {
        const int Impossible = int.MaxValue;

        Track.Lane? m_laneMissingInLastRow;

        public List<List<Node>> Rows { get; } = [];
        public int RowCount => Rows.Count;

        IEnumerable<Node> Nodes => Rows.SelectMany(row => row);

        public void AddRow(LaneSet low, LaneSet high, Track.Lane? missingLane)
        {
            List<Node> row = [];
            for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            {
                // A lane that is in both sets gets two nodes, the low one first.
                if (low.Has(lane))
                    row.Add(new(lane, 0));
                if (high.Has(lane))
                    row.Add(new(lane, 1));
            }

            // The first row has nothing to link to, and an empty row would make Min in Link throw.
            if (RowCount > 0 && row.Count > 0)
                foreach (Node from in Rows[^1])
                    Link(from, row);
            Rows.Add(row);
            // Set only after the linking, which must still see the gap of the row before. A ring
            // on a lane that was missing there gets no parent and starts a way of its own.
            m_laneMissingInLastRow = missingLane;
        }

        internal void CalculateSubstreaks()
        {
            // Numbers run on from one starting ring to the next: if the first leads into ways 0
            // and 1, the second begins at 2.
            int nextId = 0;
            foreach (Node first in Nodes.Where(node => node.IsOrphan))
                nextId += first.WalkSubstreakNetwork(nextId);
        }

        // The first and the last high ring of a jump sit at its top; the low ones around them climb and fall.
        internal void ApplyJumpCurves(JumpDistanceCurve jump, float rowSeperation)
        {
            // Walks back from the middle of the jump, one row's distance at a time, until it would
            // leave the arc.
            foreach (Node node in Nodes)
                if (node is { IsHigh: true, IsOrphan: false } && !node.Parents.Exists(parent => parent.IsHigh))
                    node.WalkJumpCurve(jump, jump.TotalDistance / 2, -rowSeperation);
            foreach (Node node in Nodes)
                if (node is { IsHigh: true, HasAnyChildren: true } && !node.Children.Exists(child => child.IsHigh))
                    node.WalkJumpCurve(jump, jump.TotalDistance / 2, rowSeperation);
        }

        void Link(Node from, List<Node> row)
        {
            // Equal best scores all get a link, which is how a streak forks: from low middle to
            // low left and low right, both score 2. With high middle in the row too, that scores 1
            // and is the only link.
            int best = row.Min(to => CalculateTransitionScore(from, to));
            if (best == Impossible)
                return;

            foreach (Node to in row.Where(to => CalculateTransitionScore(from, to) == best))
            {
                from.Children.Add(to);
                to.Parents.Add(from);
            }
        }

        // A line goes straight on where it can; it changes height or lane, but never both at once.
        int CalculateTransitionScore(Node from, Node to) => (Math.Abs(to.Lane - from.Lane), from.IsHigh == to.IsHigh) switch
        {
            _ when to.Lane == m_laneMissingInLastRow => Impossible,
            (0, true) => 0,
            (0, false) => 1,
            (1, true) => 2,
            _ => Impossible,
        };
    }
}
