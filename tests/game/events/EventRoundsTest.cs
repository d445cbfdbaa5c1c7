using System.Globalization;
using Farlane.Services;

namespace Farlane.Tests;

public class EventRoundsTest
{
    const string FirstRound = """
        event_unique_id = fair_01
        start_date = 2026-01-01_08.00.00
        end_date = 2026-01-11_08.00.00
        repeat_days = 30
        event_reward = a|b
        """;

    [Theory]
    [InlineData("2020-06-01", "fair_01", "2026-01-01", "a")]
    [InlineData("2026-01-24", "fair_01", "2026-01-01", "a")]
    [InlineData("2026-01-25", "fair_02", "2026-01-31", "b")]
    [InlineData("2034-03-25", "fair_101", "2034-03-20", "a")]
    public void An_ended_round_is_served_until_a_week_before_the_next(string today, string id, string start, string prize)
    {
        string[] lines = EventRounds.FileAt(DateTime.Parse(today, CultureInfo.InvariantCulture), FirstRound).Split('\n');
        Assert.Equal([$"event_unique_id = {id}", $"start_date = {start}_08.00.00", $"event_reward = {prize}"], [lines[0], lines[1], lines[4]]);
    }
}
