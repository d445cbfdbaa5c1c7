/*
 * Holds one score as a long, 0 in a new record.
 */
namespace Farlane.Game;

public sealed class ScoreTrackerSave
{
    public long highestScore;
}
