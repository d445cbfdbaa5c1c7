namespace Farlane.Game;

/// <summary>The games service's id of each achievement, by the number of its type.</summary>
public static class AchievementsIds
{
    /// <summary>Stands for an achievement that the service does not list.</summary>
    public const string Hidden = "hidden";

    static string[]? s_androidIds;

    static string[] AndroidIds => s_androidIds ??= [.. AchievementTracker.ReadTable().Select(row => row.Has("id") ? row.Get<string>("id") : "")];

    public static string GetIds(int index) => AndroidIds.ElementAtOrDefault(index) is { Length: > 0 } id and not "-" ? id : Hidden;
}
