namespace Farlane.Game;

/// <summary>What the settings file says for this version.</summary>
/// <param name="FirstAd">The name of the game that the launch button shows first.</param>
/// <param name="PressToPlayString">The label of the play buttons, in the player's language.</param>
public sealed record JXXPromoMetaData(bool IsSystemEnabled, string? FirstAd, string? PressToPlayString, JXXPromoAd[] allAds);
