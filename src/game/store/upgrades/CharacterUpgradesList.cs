namespace Farlane.Game;

/// <summary>All upgrades of one courier: a copy of the template for each that the store sells.</summary>
public sealed class CharacterUpgradesList : Component
{
    [Authored] CharacterUpgradesView m_template = null!;

    public void Show(Characters.Type character)
    {
        if (Object.Children.Count == 0)
            foreach (StoreContent.StoreEntry upgrade in PowerUps.UpgradesOf(character))
                AddView(upgrade.m_powerUpType);
        foreach (SceneObject view in Object.Children)
            view.Need<CharacterUpgradesView>().RefreshView(character);
    }

    void AddView(PowerUps.Type kind)
    {
        SceneObject view = m_template.Object.Copy(Object);
        view.Name = $"{kind}";
        view.Need<CharacterUpgradesView>().m_upgradeType = kind;
    }
}
