namespace Farlane.Game;

/// <summary>Keeps one of the player's counts on the label beside it.</summary>
public sealed class RingCountDisplay : Component
{
    [Authored] DisplayType m_displayType;

    int m_setAside;
    Text m_ringText = null!;

    public enum DisplayType
    {
        TotalBanked,
        RunBanked,
        Held,
        StarRings,
        ReviveTokens,
    }

    /// <param name="setAside">What the player has put by for something else is not counted.</param>
    public void Follow(DisplayType displayType, int setAside) => (m_displayType, m_setAside) = (displayType, setAside);

    public int GetRingCount() => m_displayType switch
    {
        DisplayType.TotalBanked => RingStorage.TotalBankedRings,
        DisplayType.RunBanked => RingStorage.RunBankedRings,
        DisplayType.StarRings => RingStorage.TotalStarRings,
        DisplayType.ReviveTokens => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Respawn, Carousel.FrontCharacter),
        _ => RingStorage.HeldRings,
    };

    protected override void Wake() => m_ringText = Need<Text>();

    protected override void Step()
    {
        int shown = Math.Max(GetRingCount() - m_setAside, 0);
        m_ringText.Write(LanguageUtils.FormatNumber(shown, stackalloc char[LanguageUtils.LongestNumber]));
    }
}
