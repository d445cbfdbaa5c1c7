namespace Farlane.Game;

/// <summary>On the main menu: welcomes a player who has come back for a second session.</summary>
public sealed class MenuStarRingRewardDisplay : Component
{
    // Start comes once, when the page is first shown.
    protected override void Start() => StarRingsRewards.Reward(StarRingsRewards.Reason.Returning);
}
