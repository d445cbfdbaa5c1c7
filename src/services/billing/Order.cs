namespace Farlane.Services;

/// <summary>One charge to a store account. Times are Unix seconds.</summary>
/// <param name="Expires">Of a subscription; 0 for all else.</param>
public sealed record Order(string Id, string Product, ProductKind Kind, string Token, long Bought, long Expires, bool IsRefunded, bool IsAcknowledged)
{
    /// <summary>A restore brings it back.</summary>
    public bool IsOwned(long now) => !IsRefunded && (Kind == ProductKind.NonConsumable || Expires > now);

    /// <summary>Buying the product again would charge for the same thing twice.</summary>
    public bool HasReceipt(long now) => IsOwned(now) || !IsRefunded && !IsAcknowledged;
}
