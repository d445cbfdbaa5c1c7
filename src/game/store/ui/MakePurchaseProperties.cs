namespace Farlane.Game;

/// <summary>Names the entry that the button beside it buys.</summary>
public sealed class MakePurchaseProperties : Component
{
    [Authored] string m_storeOfferID = "";

    public string OfferID => m_storeOfferID;
}
