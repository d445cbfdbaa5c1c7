namespace Farlane.Game;

/// <summary>What the settings file says for this version.</summary>
/// <param name="FirstAd">The name of the game that the launch button shows first.</param>
/// <param name="PressToPlayStrings">The label of the play buttons by language, and under "default" for all others.</param>
public sealed record JXXPromoMetaData(bool IsSystemEnabled, string? FirstAd, IReadOnlyDictionary<string, string?> PressToPlayStrings, JXXPromoAd[] allAds)
{
    public string? FindPressToPlayString(string? languageID)
        => PressToPlayStrings.GetValueOrDefault(languageID ?? "") is { Length: > 0 } label ? label : PressToPlayStrings.GetValueOrDefault("default");
}
