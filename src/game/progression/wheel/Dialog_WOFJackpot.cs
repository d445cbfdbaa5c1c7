namespace Farlane.Game;

public sealed class Dialog_WOFJackpot : WheelPrizeDialog
{
    public static void Display(StoreContent.StoreEntry prize, int quantity) => Display("Jackpot Dialog", new Prize(prize, quantity));
}
