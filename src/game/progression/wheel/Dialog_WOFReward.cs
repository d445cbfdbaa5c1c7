namespace Farlane.Game;

public sealed class Dialog_WOFReward : WheelPrizeDialog
{
    public static void Display(StoreContent.StoreEntry prize, int quantity) => Display("Daily Spin Dialog", new Prize(prize, quantity));
}
