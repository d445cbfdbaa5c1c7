namespace Farlane.Game;

/// <summary>From this share of an event's tokens on, the store sells this entry in place of the prize. Both numbers are percentages.</summary>
public sealed record EventRewardOverides(FestiveEvent.RewardObject reward, int percentageComplete, int rewardDiscount);
