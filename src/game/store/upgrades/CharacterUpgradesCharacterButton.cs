namespace Farlane.Game;

/// <summary>One courier in the row of the upgrades page.</summary>
public sealed class CharacterUpgradesCharacterButton : Component
{
    [Authored] Image m_icon = null!;
    [Authored] SceneObject m_lock = null!;
    [Authored] SceneObject m_upgradeArrow = null!;
    [Authored] SceneObject m_maxedCheckmark = null!;
    [Authored] SceneObject m_affordable = null!;
    [Authored] SceneObject m_selectedButton = null!;
    [Authored] Colour m_lockedColour = Colour.White;

    Characters.Type m_character = Characters.Type.NoCharacter;

    /// <summary>The levels of all the courier's upgrades together, and how many there can be.</summary>
    public static (int Levels, int Most) LevelsOf(Characters.Type character)
    {
        StoreContent.StoreEntry[] upgrades = [.. PowerUps.UpgradesOf(character)];
        int levels = upgrades.Sum(upgrade => PowerUpsInventory.GetPowerUpLevel(upgrade.m_powerUpType, character));
        return (levels, upgrades.Sum(upgrade => upgrade.m_powerUpSlots - 1));
    }

    public void SetCharacter(Characters.Type character, Sprite? buttonSprite)
    {
        m_character = character;
        m_icon.Sprite = buttonSprite;
        Refresh();
    }

    public bool IsMaxxed() => PowerUps.UpgradesOf(m_character).All(upgrade => StoreUtils.IsFullyUpgraded(upgrade, m_character));

    public void Refresh()
    {
        bool isOwned = CharacterState.CharacterUnlocked(m_character);
        m_icon.Colour = isOwned ? Colour.White : m_lockedColour;
        m_lock.Active = !isOwned;
        m_selectedButton.Active = m_character == Carousel.FrontCharacter;
        m_maxedCheckmark.Active = isOwned && IsMaxxed();
        m_upgradeArrow.Active = isOwned && PowerUps.AvailableUpgradesForCharacter(m_character) > 0;
        m_affordable.Active = !isOwned && MenuCharacterUpgrades.CanBeBought(m_character);
    }

    public void Trigger_Select() => MenuCharacterUpgrades.Instance.CharacterSelected(m_character);
}
