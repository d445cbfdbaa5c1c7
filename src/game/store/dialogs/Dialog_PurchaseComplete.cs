/*
 * Fills the confirmation from the goods that were bought, taking the amount from the goods
 * themselves and the picture from their entry.
 */
namespace Farlane.Game;

/// <summary>Confirms a purchase for money.</summary>
public sealed class Dialog_PurchaseComplete : DialogRoot
{
    [Authored] Text m_labelText = null!;
    [Authored] Text m_amount = null!;
    [Authored] Image m_picture = null!;

    public static void Display(Goods bought)
        => DialogStack.ShowDialog("Purchase Complete Dialog")?.Need<Dialog_PurchaseComplete>().SetContent(bought);

    void SetContent(Goods bought)
    {
        StoreContent.StoreEntry entry = bought.Entry;
        DailySubscription pass = DailySubscription.Instance;
        // The pass is recognised by its SKU and words its own label from the entry's title; other
        // entries use their store title.
        bool isPass = entry.GetSkuId() == pass.GetSkuID();
        m_labelText.Content = isPass ? pass.Describe(entry.m_title) : StoreTexts.Title(entry);
        m_amount.Content = StoreTexts.Contents(bought);
        m_picture.Sprite = entry.LoadSprite();
    }
}
