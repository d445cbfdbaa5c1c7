namespace Farlane.Game;

/// <summary>Stands in: the page of the boosters, through which nobody has to be led.</summary>
public static class MenuBoosters
{
    public static bool s_FillBoosters { get; set; }
    public static bool FirstTimeHandHoldingDone { get; set; } = true;

    public static int GetNumberOfFreeSlotsStatic() => Boosters.BoostersSlots - Boosters.GetNumberOfSelectedBoosters();

    /// <summary>Nothing is for sale here, so a booster is chosen only while there is one in stock.</summary>
    public static void RequestBoosterForSlot(int slot, PowerUps.Type kind)
    {
        if (PowerUpsInventory.GetPowerUpCount(kind, Carousel.FrontCharacter) > 0)
            Boosters.SetSelectedBoosterSlot(slot, kind);
        else
            Boosters.ClearSelectedBoosterSlot(slot);
    }
}
