using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

/// <summary>One cell of a template: what stands on the floor (or several kinds to choose from), and whether a ring hangs above it.</summary>
public readonly record struct TemplateCell(Kind Low, bool HasHighRing = false, Enemy.Direction Direction = Enemy.Direction.Stationary)
{
    public const Kind Powerups = Kind.RandomPowerup | Kind.MagnetPowerup | Kind.ShieldPowerup | Kind.X2Powerup;
    public const Kind Finds = Powerups | Kind.ChallengePiece | Kind.VornRing | Kind.EventCollectable;

    public TemplateCell Mirrored => this with
    {
        Direction = Direction switch
        {
            Enemy.Direction.ToPlayersLeft => Enemy.Direction.ToPlayersRight,
            Enemy.Direction.ToPlayersRight => Enemy.Direction.ToPlayersLeft,
            _ => Direction,
        },
    };

    /// <summary>Null when the text is no cell.</summary>
    public static TemplateCell? Parse(string text) => text[1..] is "" or "o" && FromSign(text[0]) is { } cell ? cell with { HasHighRing = text.Length > 1 } : null;

    public bool Holds(Kind anyOf) => (Low & anyOf) != 0;

    public TemplateCell Without(Kind kinds) => this with { Low = Low & ~kinds, HasHighRing = HasHighRing && (kinds & Kind.Ring) == 0 };

    static TemplateCell? FromSign(char sign) => sign switch
    {
        '.' => new(Kind.None),
        'o' => new(Kind.Ring),
        '_' => new(Kind.Gap),
        'g' => new(Kind.GapEnemy),
        's' => new(Kind.ShortWall),
        'm' => new(Kind.MedWall),
        't' => new(Kind.TallWall),
        'x' => new(Kind.SolidWall),
        '*' => new(Kind.Mine),
        '^' => new(Kind.SpikePit),
        'e' => new(Kind.InPlacePatrolEnemy),
        '<' => new(Kind.MultiLanePatrolEnemy, Direction: Enemy.Direction.ToPlayersLeft),
        '>' => new(Kind.MultiLanePatrolEnemy, Direction: Enemy.Direction.ToPlayersRight),
        'P' => new(Kind.RandomPowerup),
        'M' => new(Kind.MagnetPowerup),
        'H' => new(Kind.ShieldPowerup),
        'X' => new(Kind.X2Powerup),
        'V' => new(Kind.VornRing),
        'E' => new(Kind.EventCollectable),
        'C' => new(Kind.ChallengePiece),
        '?' => new(Kind.ChallengePiece | Kind.VornRing | Kind.EventCollectable | Kind.RandomPowerup),
        'S' => new(Kind.Spring),
        'D' => new(Kind.DashPad),
        'T' => new(Kind.DistanceTV),
        _ => null,
    };
}
