namespace Farlane.Game;

/// <summary>Stands in: purchases and rewards. Nothing is handed out yet.</summary>
public static class StorePurchases
{
    public enum ShowDialog { Yes, No }

    public static void RequestReward(
        string entryID, int quantity, int reason, ShowDialog showRewardDialog, string source, DialogContent_PlayerReward.DialogType dialogType)
    {
    }
}
