namespace Farlane.Game;

/// <summary>One save in the conflict dialogs: where it is, of when, and what it has more of than the other.</summary>
public sealed class SaveCard : Component
{
    /// <summary>In the order of <see cref="m_spriteList"/>.</summary>
    static readonly string[] s_iconKeys =
    [
        "counter_ring", "counter_starring", "Extra_characters", "icon_new_score", "character_upgrades", "multiplier_icon",
        "character_powerups", "wallpaper", "character_boosters", "mission_icon",
    ];

    [Authored] Text m_name = null!;
    [Authored] Text m_date = null!;
    [Authored] SceneObject m_recommendBadge = null!;
    [Authored] SceneObject m_nothingMore = null!;
    [Authored] ScrollView m_scrollRect = null!;
    [Authored] SceneObject m_scrollListPrefab = null!;
    [Authored] Sprite[] m_spriteList = [];

    public void Show(string name, string date, List<Dialog_CloudConflict.saveGameBenifit> benefits, bool isRecommended)
    {
        m_name.Content = name;
        m_date.Content = date;
        m_recommendBadge.Active = isRecommended;
        m_nothingMore.Active = benefits.Count == 0;
        SceneObject list = m_scrollRect.Content!.Object;
        list.DestroyChildren();
        foreach ((int index, Dialog_CloudConflict.saveGameBenifit benefit) in benefits.Index())
            Fill(m_scrollListPrefab.Copy(list), index, benefit);
        m_scrollRect.Place = Vector2.UnitY;
    }

    void Fill(SceneObject row, int index, Dialog_CloudConflict.saveGameBenifit benefit)
    {
        row.Name = $"{index:D3} {benefit.saveGameBenifitType}";
        row.Find("Name")!.Need<Text>().Id = benefit.localisationKey;
        row.Find("Amount")!.Need<Text>().Content = $"+{LanguageUtils.FormatNumber(benefit.quantity)} ";
        if (m_spriteList.ElementAtOrDefault(Array.IndexOf(s_iconKeys, benefit.textureName)) is { } icon)
            row.Find("Icon")!.Need<Image>().Sprite = icon;
    }
}
