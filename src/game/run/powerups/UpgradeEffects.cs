namespace Farlane.Game;

/// <summary>What each level of an upgrade does in a run.</summary>
public sealed class UpgradeEffects
{
    readonly Dictionary<PowerUps.Type, float[]> m_seconds = [];

    UpgradeEffects(Table table)
    {
        TableSection seconds = table["seconds"];
        foreach (TableRecord row in seconds.Rows)
            m_seconds[row.Get<PowerUps.Type>("powerUpType")] = [.. seconds.Columns.Skip(1).Select(row.Get<float>)];
        if (PowerUps.Hintable.Except(m_seconds.Keys).ToArray() is [var missing, ..])
            throw seconds.Error($"{missing} has no row");
        FillPerRing = table["dash meter"].GetList<float>("perRingPickUpValue");
        SuperHeadStartSeconds = table["head starts"].Get<float>("superHeadStartDuration");
    }

    /// <summary>The share of the dash meter, by level.</summary>
    public float[] FillPerRing { get; }
    public float SuperHeadStartSeconds { get; }

    public static UpgradeEffects Read() => new(Table.Read("upgrades"));

    /// <summary>By level.</summary>
    public float[] SecondsOf(PowerUps.Type kind) => m_seconds[kind];

    /// <summary>One second at a level that the table does not know.</summary>
    public static float DurationAtLevel(float[] seconds, PowerUps.Type kind, Characters.Type courier)
    {
        int level = PowerUpsInventory.GetPowerUpLevel(kind, courier);
        return level >= 0 && level < seconds.Length ? seconds[level] : 1;
    }
}
