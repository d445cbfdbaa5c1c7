namespace Farlane.Game;

/// <summary>Stands in: purchases for money. It knows no product.</summary>
public sealed class IapManager : MonoSingleton<IapManager>
{
    public void GetProductInfo(string productId, ref string? price, ref string? currencyCode, ref string? numericalPrice)
    {
    }
}
