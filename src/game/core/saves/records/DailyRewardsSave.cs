/*
 * Keeps a date as text, which ReturningPlayer writes through SavedDate.Write, beside a reward
 * index and a cycle count.
 */
namespace Farlane.Game;

public sealed class DailyRewardsSave
{
    public string? lastDateChecked;
    public int nextRewardIndex;
    public int completedCycle;
}
