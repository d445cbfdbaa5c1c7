namespace Farlane.Game;

/// <summary>One row in a list of things that the player has received.</summary>
public sealed class RestorePurchaseItemController : Component
{
    [Authored] Text m_itemName = null!;
    [Authored] Image m_itemImage = null!;

    /// <summary>Makes a row at the end of a list.</summary>
    public static RestorePurchaseItemController AddTo(SceneObject list, SceneObject template, string name)
    {
        int place = list.Children.Count;
        SceneObject row = template.Copy(list);
        row.Name = $"{place:D3} {name}";
        return row.Need<RestorePurchaseItemController>();
    }

    public void FillEntry(StoreContent.StoreEntry storeItem, string? itemName)
        => SetData(itemName ?? StoreTexts.Contents(storeItem), storeItem.LoadSprite());

    public void SetData(string text, Sprite? icon)
    {
        m_itemName.Content = text;
        m_itemImage.Sprite = icon;
    }
}
