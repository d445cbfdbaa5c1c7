namespace Farlane.Game;

/// <summary>A subscription that the player's store account holds.</summary>
public sealed class InfoSubscription
{
    public DateTime lastExpireDateSubscription { get; init; }
    public DateTime lastDateSubscription { get; init; }
    public bool isSubscribed { get; init; }
    public string introductoryPrice { get; init; } = "";
}
