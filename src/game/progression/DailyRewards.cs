namespace Farlane.Game;

/// <summary>Stands in: the reward of the day, which is never due.</summary>
public static class DailyRewards
{
    public static bool IsRewardDue => false;
    public static int NextRewardIndex => 0;

    public static bool IsFirstTime() => true;

    public static string? GetDoubleRewardIdentifier() => null;
}
