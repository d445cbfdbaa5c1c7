namespace Farlane.Game;

/// <summary>One promoted game.</summary>
public sealed record JXXPromoAd(
    string Name,
    JXXPromoTexture IconTexture,
    JXXPromoTexture FullScreenTexture,
    JXXPromoTexture ButtonTexture,
    string StoreURL);
