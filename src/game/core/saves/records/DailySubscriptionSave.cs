/*
 * Has the fields of DailyRewardsSave without the cycle count; a new record has no date and index
 * 0.
 */
namespace Farlane.Game;

public sealed class DailySubscriptionSave
{
    public string? lastDateChecked;
    public int nextRewardIndex;
}
