/*
 * Decides where a spring leads and shows it as one tile of an icon atlas. Place must come first,
 * since it records the lane that PlaceOnSpring uses to offset the sign. PlaceOnSpring then
 * attaches the sign, settles type, destination and flags, and picks the tile. Spring reads those
 * values back and calls ClearTheWay when it fires. Random choices draw from the generator passed
 * in, so the number and order of draws affect what later callers get.
 */
namespace Farlane.Game;

/// <summary>The sign above a spring: it shows where the spring leads, and knows it.</summary>
public sealed class SpringTV : SpawnableObject
{
    /// <summary>
    /// PickNonRandomType turns drawn numbers into members, so adding or moving one changes what a
    /// given seed yields.
    /// </summary>
    public enum Type
    {
        SetPiece,
        ChangeZone,
        Bank,
        DailyChallenge,
        Random,
        BossStart,
        BossEnd,
        TokenHunt,
    }

    [Flags]
    public enum CreateFlags
    {
        None = 0,
        BossBattle = 1,
    }

    const int Columns = 6;
    const int Rows = 3;
    const int SetPieceTile = 0;
    const int RandomTile = 1;
    const int BankTile = 2;
    /// <summary>
    /// Third column of the second row: 6 + 2 = 8.
    /// </summary>
    const int DailyChallengeTile = Columns + 2;
    const int NoTile = -1;

    const float ClearingTime = .1f;

    [Authored] float m_sideLaneOffset = 1.2f;
    [Authored] Transform? m_sign;
    [Authored] Renderer? m_tvScreen;
    [Authored] Sprite? m_icons;

    Track.Lane m_currentLane;

    public static int TypeCount { get; } = Enum.GetValues<Type>().Length;

    public int SpringDestination { get; private set; }
    public Type SpringType { get; private set; }
    public CreateFlags SpringCreateFlags { get; private set; }

    /// <summary>A random spring always changes the zone, if only to the same one. The draw is part of a seed's course.</summary>
    public static Type SmartRandomType(Random rng)
    {
        // The result is dropped, but without the draw each later value from this generator would
        // shift.
        rng.NextDouble();
        return Type.ChangeZone;
    }

    public static int SmartRandomDestinationZone(Random rng)
    {
        int current = TrackGenerator.Instance.CalculateCurrentZoneIndex();
        float change = GameplayTemplateParameters.GetRandomSpringChanceToChange();
        float stay = GameplayTemplateParameters.GetRandomSpringChanceToStay();
        // With chances 3 and 1, a draw below 0.75 picks a new destination. If both are 0 the
        // division gives NaN, the comparison fails and the zone stays.
        return change / (change + stay) > rng.NextDouble() ? TrackDatabaseAccessor.PickNewDestination(current, rng) : current;
    }

    public static Type AnyTypeExcept(Type typeToExclude, Random rng) => AnyTypeExcept([typeToExclude], rng);

    public static Type AnyTypeExcept(IEnumerable<Type> typesToExclude, Random rng)
    {
        // At least one type must remain, or the index below is out of range.
        Type[] remaining = [.. Enum.GetValues<Type>().Except(typesToExclude)];
        return remaining[rng.Next(remaining.Length)];
    }

    public static Type PickNonRandomType(Random rng)
    {
        // Draws 0 to 6 of the eight types, so TokenHunt does not come up. Random turns into
        // BossStart, which thus has two chances in seven.
        var type = (Type)rng.Next(TypeCount - 1);
        return type == Type.Random ? Type.BossStart : type;
    }

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        m_currentLane = onTrack.GetLaneOfSpline(onSpline);
    }

    public void PlaceOnSpring(Spring spring, Random rng, Type newSpringType, int destinationZoneIndex, CreateFlags flags)
    {
        // Comes before the local position is set, because SetTV moves the sign to the spring.
        spring.SetTV(this);
        // No offset on the middle lane, and opposite signs on the left and right ones.
        Transform.LocalPosition = Vector3.UnitX * m_sideLaneOffset * (Track.Lane.Middle - m_currentLane);
        // Shrink leaves the scale at 0, so a sign that is placed again has to be restored.
        m_sign?.LocalScale = Vector3.One;

        bool isRandom = newSpringType == Type.Random;
        SpringType = isRandom ? SmartRandomType(rng) : newSpringType;
        // For a random spring the zone passed in is ignored and one is drawn, after the draw for
        // the type.
        SpringDestination = isRandom ? SmartRandomDestinationZone(rng) : destinationZoneIndex;
        // Reads SpringType, so it must follow that assignment. A BossBattle flag on a Bank spring
        // is dropped.
        SpringCreateFlags = SpringTypeValidForBossBattle() ? flags & CreateFlags.BossBattle : CreateFlags.None;
        // Gets the type as it was asked for, so a random spring shows the random tile and does not
        // give away its zone.
        ShowTVType(newSpringType, SpringDestination);
    }

    /// <summary>Shrinks out of the picture of the runner, who flies up right before it.</summary>
    public void ClearTheWay() => StartRoutine(Shrink());

    public bool SpringTypeValidForBossBattle() => SpringType == Type.BossStart;

    public void ShowTVType(Type typeToShow, int destination)
    {
        // Only ChangeZone uses the destination, which must then be an index into the zones.
        int tile = typeToShow switch
        {
            Type.SetPiece => SetPieceTile,
            Type.ChangeZone => TileOf(TrackDatabaseAccessor.Instance.Database.Zones[destination]),
            Type.Bank => BankTile,
            Type.DailyChallenge => DailyChallengeTile,
            Type.Random or Type.BossEnd => RandomTile,
            Type.BossStart when BossContentManager.Instance.Exists => BossContentManager.Instance.GetTVType(BossState.Instance.NextBossName),
            _ => NoTile,
        };
        // Without a tile, as for TokenHunt or for BossStart without boss content, the screen keeps
        // its last picture.
        if (tile != NoTile)
            ShowTVType(tile);
    }

    /// <summary>
    /// Tile 8 gives column 2 and row 1, whose area starts at 2/6 across and 1 - 2/3 = 1/3 up.
    /// </summary>
    public void ShowTVType(int index) => ShowTVType(index % Columns, index / Columns);

    /// <summary>Rows count from the top of the atlas.</summary>
    public void ShowTVType(int colIndex, int rowIndex)
        => m_tvScreen?.Material.Set("pattern", new Area((float)colIndex / Columns, 1 - (rowIndex + 1f) / Rows, 1f / Columns, 1f / Rows));

    protected override void Wake()
    {
        if (m_icons is not null)
            m_tvScreen?.Material.Set("pattern", m_icons.Texture);
        // Stands until PlaceOnSpring chooses a tile.
        ShowTVType(RandomTile);
    }

    IEnumerator Shrink()
    {
        for (float size = 1; size > 0;)
        {
            // Clamped so that the last step lands on exactly 0 and ends the loop: with frames of
            // .04 s the size goes .6, .2, 0.
            size = Math.Max(0, size - Time.Delta / ClearingTime);
            m_sign?.LocalScale = new Vector3(size);
            yield return null;
        }
    }

    /// <summary>
    /// The reverse of the split into column and row: offsets 3 and 1 give tile 9.
    /// </summary>
    static int TileOf(TrackDatabase.ZoneInfo zone) => zone.TvOffsetU + Columns * zone.TvOffsetV;
}
