namespace Farlane.Game;

/// <summary>A template whose floor lies: where it starts, and the track distance of each row that found room.</summary>
public sealed record LaidTemplate(GameplayTemplate Template, float Start, GapEnemies GapEnemies)
{
    public List<float> RowDistances { get; } = [];

    /// <summary>Adds rows that share a stretch evenly; each stands in the middle of its share.</summary>
    public void AddRows(int count, float from, float spacing)
    {
        for (int i = 0; i < count; i++)
            RowDistances.Add(from + (i + 0.5f) * spacing);
    }
}
