using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Lists what a bundle or a gift has brought.</summary>
public sealed class Dialog_BundlePurchaseComplete : DialogRoot
{
    const string BundlePurchaseCompleteDialogName = "Bundle Purchase Complete";

    [Authored] SceneObject m_bundleItemPrefab = null!;
    [Authored] SceneObject m_displayGrid = null!;
    [Authored] Text m_bundleTitle_Text = null!;
    [Authored] Image m_bundleSprite_Image = null!;
    [Authored] Text m_heading = null!;

    public static void Display(Goods bundle)
    {
        if (Open(StoreTexts.Title(bundle.Entry), bundle.Entry.LoadSprite(), "DIALOG_BUNDLE_COMPLETE_BODY") is not { } dialog)
            return;

        // What a pack within the bundle holds is listed with that pack.
        HashSet<StoreEntry> inPacks = [.. bundle.Contents.SelectMany(item => StoreUtils.BuildBundleChildItemList(item.Entry))];
        foreach (Goods item in bundle.Contents.Where(item => !IsMark(item.Entry) && !inPacks.Contains(item.Entry)))
            dialog.AddRow($"{item.Entry.m_type}").FillEntry(item.Entry, StoreTexts.Contents(item));
    }

    /// <summary>Call it before the gifts are granted: one that the player owns is listed as the star rings that come in its place.</summary>
    public static void Display(IEnumerable<(string Item, int Quantity)> gifts)
    {
        string title = QVLanguage.Strings.GetString("DIALOG_CONGRATS");
        if (Open(title, Assets.Load<Sprite>("ui/gift"), "DIALOG_BUNDLE_COMPLETE_GIFTS") is not { } dialog)
            return;
        StoreContent store = StoreContent.Instance;
        foreach ((string item, int quantity) in gifts)
        {
            int cost = 0;
            bool isOwned = CheckRewardAlreadyOwned(item, ref cost);
            string text = isOwned
                ? $"{store.GetStoreItemText(CashStoreId, cost)}\n{QVLanguage.Strings.GetString("MAILBOX_GIFT_OWNED")}"
                : store.GetStoreItemText(item, quantity);
            dialog.AddRow("Gift").SetData(text, store.GetStoreItemSprite(isOwned ? CashStoreId : item));
        }
    }

    /// <summary>It holds nothing, and only says that the bundle was bought.</summary>
    static bool IsMark(StoreEntry item) => item is { m_type: EntryType.Meta, IsBundle: false };

    static Dialog_BundlePurchaseComplete? Open(string title, Sprite picture, string headingId)
    {
        if (DialogStack.ShowDialog(BundlePurchaseCompleteDialogName)?.Need<Dialog_BundlePurchaseComplete>() is not { } dialog)
            return null;
        dialog.m_bundleTitle_Text.Content = title;
        dialog.m_bundleSprite_Image.Sprite = picture;
        dialog.m_heading.Id = headingId;
        dialog.m_displayGrid.DestroyChildren();
        return dialog;
    }

    RestorePurchaseItemController AddRow(string name) => RestorePurchaseItemController.AddTo(m_displayGrid, m_bundleItemPrefab, name);
}
