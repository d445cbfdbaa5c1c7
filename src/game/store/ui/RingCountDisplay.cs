namespace Farlane.Game;

/// <summary>Keeps one of the player's counts on the label beside it.</summary>
public sealed class RingCountDisplay : Component
{
    [Authored] DisplayType m_displayType;

    Text m_ringText = null!;

    public enum DisplayType
    {
        TotalBanked,
        RunBanked,
        Held,
        StarRings,
        ReviveTokens,
    }

    public void Follow(DisplayType displayType) => m_displayType = displayType;

    public int GetRingCount() => m_displayType switch
    {
        DisplayType.TotalBanked => RingStorage.TotalBankedRings,
        DisplayType.RunBanked => RingStorage.RunBankedRings,
        DisplayType.StarRings => RingStorage.TotalStarRings,
        DisplayType.ReviveTokens => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Respawn, Carousel.FrontCharacter),
        _ => RingStorage.HeldRings,
    };

    protected override void Wake() => m_ringText = Need<Text>();

    protected override void Step() => m_ringText.Write(LanguageUtils.FormatNumber(GetRingCount(), stackalloc char[LanguageUtils.LongestNumber]));
}
