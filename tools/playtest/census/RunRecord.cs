namespace Farlane.Playtest;

/// <summary>What the runner met in one run. Times are seconds since its start.</summary>
sealed class RunRecord(bool isNewcomer)
{
    public bool IsNewcomer => isNewcomer;
    public double Seconds { get; set; }
    public double LongestEmptyRoad { get; set; }
    public double LongestWithoutKey { get; set; }

    public int Rings { get; set; }

    /// <summary>Whether something stood near him: on the ground, with the templates begun and no boss about.</summary>
    public TimeShare InCompany { get; } = new();

    /// <summary>Whether the near half of an upright picture showed something on his road, from the first step on.</summary>
    public TimeShare NearHalfFilled { get; } = new();

    /// <summary>In the order in which he came to them.</summary>
    public List<(string Name, double Time)> Templates { get; } = [];
    public List<double> GroundEnemies { get; } = [];
    public List<double> GapEnemies { get; } = [];
    public List<double> ForcedMoves { get; } = [];
    public List<double> Strikes { get; } = [];
    public List<double> Deaths { get; } = [];

    /// <summary>From the key to the impact.</summary>
    public List<double> StrikeDurations { get; } = [];
    public HashSet<string> EnemyKinds { get; } = [];
    public List<SectionRecord> Sections { get; } = [];
}
