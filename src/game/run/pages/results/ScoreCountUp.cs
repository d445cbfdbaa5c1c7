namespace Farlane.Game;

/// <summary>A run's score on its way up from nothing. The booster's bonus is the last stretch of it.</summary>
public sealed class ScoreCountUp(long score, long bonus, long scoreToBeat)
{
    /// <summary>Of the whole way, from 0 on.</summary>
    public float Share { get; private set; }

    public long Shown => IsOver ? score : (long)(score * (double)Share);
    public long ShownBonus => Math.Max(0, Shown - (score - bonus));
    public long ShownBest => Math.Max(scoreToBeat, Shown);

    /// <summary>A tie reaches it too. A first run has nothing to reach.</summary>
    public bool HasReachedBest => scoreToBeat != 0 && Shown >= scoreToBeat;

    /// <summary>How near the count has come to the best score, 0 to 1.</summary>
    public float ShareOfBest => (float)Math.Min(1, Shown / (double)Math.Max(1, scoreToBeat == 0 ? score : scoreToBeat));

    public bool IsOver => Share >= 1;

    /// <summary>By a share of the whole score.</summary>
    public void Advance(float step) => Share += step;
}
