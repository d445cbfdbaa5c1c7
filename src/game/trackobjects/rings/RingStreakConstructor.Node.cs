namespace Farlane.Game;

public sealed partial class RingStreakConstructor
{
    /// <summary>One ring mark, linked to those in the rows before and after it.</summary>
    public sealed class Node(Track.Lane lane, float height)
    {
        public Track.Lane Lane { get; } = lane;

        /// <summary>As a share of the jump's height.</summary>
        public float Height { get; private set; } = height;

        /// <summary>A bit for each way through the streak that passes here.</summary>
        public uint Substreaks { get; private set; }

        public List<Node> Parents { get; } = [];
        public List<Node> Children { get; } = [];
        public bool IsHigh => Height == 1;
        public bool IsOrphan => Parents.Count == 0;
        public bool HasAnyChildren => Children.Count > 0;

        /// <summary>Numbers the ways from here on, depth first, and answers how many there are. From the 33rd on they share bits.</summary>
        internal int WalkSubstreakNetwork(int firstId)
        {
            int count = HasAnyChildren ? 0 : 1;
            foreach (Node child in Children)
                count += child.WalkSubstreakNetwork(firstId + count);
            for (int id = firstId; id < firstId + count; id++)
                Substreaks |= 1u << (id % 32);
            return count;
        }

        /// <summary>Lifts this ring onto the jump's arc, then those after it, or with a negative step those before it.</summary>
        internal void WalkJumpCurve(JumpDistanceCurve jump, float distance, float step)
        {
            Height = jump.CalculateHeight(distance) / jump.JumpTimeCurve.JumpHeight;
            if (distance + step < 0 || distance + step > jump.TotalDistance)
                return;

            foreach (Node next in step < 0 ? Parents : Children)
                next.WalkJumpCurve(jump, distance + step, step);
        }
    }
}
