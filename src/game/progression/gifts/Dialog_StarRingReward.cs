namespace Farlane.Game;

/// <summary>Tells the player what a star ring was for.</summary>
public sealed class Dialog_StarRingReward : DialogRoot
{
    /// <summary>By <see cref="StarRingsRewards.Reason"/>.</summary>
    static readonly string[] ReasonStrings = ["REWARD_BRAG", "REWARD_WELCOME_BACK", "REWARD_1STPLACE", "REWARD_SINGLE_STAR"];

    // Read by bindings.
    public string m_reasonForReward = "";

    public static void Display(StarRingsRewards.Reason reason)
        => DialogStack.ShowDialog("Star Ring Reward")?.Need<Dialog_StarRingReward>().SetContent(reason);

    public void SetContent(StarRingsRewards.Reason reason) => m_reasonForReward = QVLanguage.Strings.GetString(ReasonStrings[(int)reason]);
}
