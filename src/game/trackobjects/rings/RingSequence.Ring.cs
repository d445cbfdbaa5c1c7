namespace Farlane.Game;

public sealed partial class RingSequence
{
    /// <summary>One slot of a sequence.</summary>
    public sealed class Ring
    {
        const float MagnetFlightTime = .6f;

        /// <summary>A ring hangs here.</summary>
        public bool m_occupied;

        /// <summary>It was taken, and its sparkle is still to be played.</summary>
        public bool m_collected;

        /// <summary>The magnet has delivered it.</summary>
        public bool m_forceCollecion;

        Vector3 m_localPosition;
        float m_magnetismTime;

        public Vector3 Position { get; set; }
        public Vector3 FloorPosition { get; private set; }
        public Vector3 FloorUp { get; private set; }

        /// <summary>Not over a gap, and not a lost ring.</summary>
        public bool HasFloor => FloorUp != Vector3.Zero;

        /// <summary>The ring goes when this does.</summary>
        public SceneObject? Owner { get; private set; }

        /// <summary>A bit for each way through the streak that it lies on.</summary>
        public uint Substreaks { get; private set; }
        public bool IsMagnetised { get; private set; }

        public void Magnetise() => (IsMagnetised, m_magnetismTime) = (true, 0);

        /// <summary>The way is measured anew from where it hung, so it catches up however fast the magnet moves.</summary>
        public void FlyTowards(Vector3 magnet)
        {
            m_forceCollecion = m_magnetismTime > MagnetFlightTime;
            Position = Vector3.Lerp(Owner!.Transform.ToWorld(m_localPosition), magnet, Math.Min(1, m_magnetismTime / MagnetFlightTime));
            m_magnetismTime += Time.Delta;
        }

        internal void Hang(Vector3 position, Vector3 floor, Vector3 floorUp, SceneObject owner, uint substreaks)
        {
            (Position, FloorPosition, FloorUp, Owner, Substreaks) = (position, floor, floorUp, owner, substreaks);
            m_localPosition = owner.Transform.ToLocal(position);
            (m_occupied, m_collected, m_forceCollecion, IsMagnetised) = (true, false, false, false);
        }
    }
}
