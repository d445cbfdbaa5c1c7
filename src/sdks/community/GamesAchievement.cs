namespace Farlane.Sdks;

public sealed class GamesAchievement(string id)
{
    public string Id => id;
    public double PercentCompleted { get; set; }

    /// <summary>Set by the service, once it has stored 100 percent.</summary>
    public bool IsCompleted { get; set; }
}
