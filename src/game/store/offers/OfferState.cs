namespace Farlane.Game;

/// <summary>Stands in: the targeted offers, of which there are none.</summary>
public static class OfferState
{
    public static bool IsAutoDisplay() => false;

    public static bool CanDisplay() => false;

    public static bool CanDisplayAll() => false;

    public static void RegisterDisplay()
    {
    }

    public static void DisplayInterval()
    {
    }
}
