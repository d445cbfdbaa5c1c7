namespace Farlane.Game;

/// <summary>Lets a trigger open the store's current offer.</summary>
public sealed class DialogContent_TargetedOffer : Component
{
    public static bool Display()
    {
        OfferState.RegisterDisplay();
        return true;
    }

    public bool ValidToDisplay() => OfferState.CanDisplay();
}
