namespace Farlane.Game;

/// <summary>Stands in: the dialog that shows a reward and tells what it is for.</summary>
public static class DialogContent_PlayerReward
{
    public enum Reason { None = 0, GPlusLogin = 18 }

    public enum DialogType { SimpleReward, DoubleReward, DoubleRewardConfirmation }
}
