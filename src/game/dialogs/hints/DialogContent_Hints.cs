namespace Farlane.Game;

/// <summary>Stands in: the choice of a tip. It goes through its list, whoever the player is.</summary>
public sealed class DialogContent_Hints : MonoSingleton<DialogContent_Hints>
{
    [Authored] List<Hint> m_hints = [];

    int m_shown;

    public Hint GetLoadingHint() => m_hints[(PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) + m_shown++) % m_hints.Count];

    public sealed class Hint
    {
        /// <summary>The id of its text.</summary>
        [Authored] public string Description { get; set; } = "";
        [Authored] public Sprite? Image { get; set; }
    }
}
