/*
 * Describes one thing on the road by a kind and a lane, both fixed when it is made. Each kind has
 * a bit of its own, so several can be joined into a mask and tested with a single AND, as
 * TrackInfo does. Subclasses override IsValid to tell when the thing is gone.
 */
namespace Farlane.Game;

/// <summary>Something that stands in one lane of the road, as the index knows it.</summary>
public class TrackEntity(TrackEntity.Kind kind, Track.Lane lane)
{
    [Flags]
    public enum Kind : uint
    {
        None = 0,
        InPlacePatrolEnemy = 1 << 0,
        MultiLanePatrolEnemy = 1 << 1,
        GapEnemy = 1 << 2,
        Mine = 1 << 3,
        ShortWall = 1 << 4,
        MedWall = 1 << 5,
        TallWall = 1 << 6,
        SolidWall = 1 << 7,
        Ring = 1 << 8,
        SpikePit = 1 << 9,
        GapStart = 1 << 10,
        RandomPowerup = 1 << 11,
        Gap = 1 << 12,
        Spring = 1 << 13,
        DashPad = 1 << 14,
        MagnetPowerup = 1 << 15,
        ChallengePiece = 1 << 16,
        ShieldPowerup = 1 << 17,
        DistanceTV = 1 << 18,
        VornRing = 1 << 19,
        GCCollectable = 1 << 20,
        EventCollectable = 1 << 21,
        X2Powerup = 1 << 22,
    }

    public const Kind Walls = Kind.ShortWall | Kind.MedWall | Kind.TallWall | Kind.SolidWall;
    public const Kind Enemies = Kind.InPlacePatrolEnemy | Kind.MultiLanePatrolEnemy | Kind.GapEnemy;
    /// <summary>
    /// TrackInfo reports what matches this mask to the tutorial on registration, so a kind added
    /// here is announced there too.
    /// </summary>
    public const Kind Hazards = Walls | Enemies | Kind.Mine | Kind.SpikePit;

    public Kind InstanceKind { get; } = kind;
    public Track.Lane Lane { get; } = lane;

    /// <summary>It is still there to be met.</summary>
    public virtual bool IsValid => true;
}
