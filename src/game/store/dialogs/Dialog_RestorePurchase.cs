/*
 * Turns restored purchases into rows with names. Display unpacks the bundles, drops duplicates,
 * rewrites the caller's list to match and fills the dialog. The closing event is raised even if no
 * dialog could be opened.
 */
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Lists what a restore has brought back.</summary>
public sealed class Dialog_RestorePurchase : DialogRoot
{
    [Authored] SceneObject m_itemPrefab = null!;
    [Authored] SceneObject m_displayContent = null!;
    [Authored] Text m_pluralString = null!;

    /// <summary>Leaves the list as it is shown: each entry once, and in place of a bundle those of its contents that last.</summary>
    public static void Display(List<StoreEntry> restoredPurchases)
    {
        (StoreEntry Entry, string Name)[] items = [.. restoredPurchases.SelectMany(Unpack).DistinctBy(item => item.Entry)];
        // The items are already copied into an array here; a lazy query would find its source
        // emptied.
        restoredPurchases.Clear();
        restoredPurchases.AddRange(items.Select(item => item.Entry));
        DialogStack.ShowDialog("Restore Purchases Dialog")?.Need<Dialog_RestorePurchase>().SetContent(items);
        EventDispatch.GenerateEvent("OnRestoredPurchasesDisplayed");
    }

    static IEnumerable<(StoreEntry Entry, string Name)> Unpack(StoreEntry entry)
    {
        // An entry that is no bundle is kept whether or not it is one-shot; that filter applies to
        // the contents of bundles.
        if (!entry.IsBundle)
            return [(entry, StoreTexts.ListTitle(entry))];
        string title = StoreTexts.Title(entry);
        // Contents that share the bundle's title show it once; others carry the bundle's title in
        // brackets on a second line. If an entry turns up twice, the first name stays.
        return StoreUtils.BuildBundleChildItemList(entry)
            .Where(item => item.IsOneShot)
            .Select(item => (item, item.m_title == entry.m_title ? title : $"{StoreTexts.ListTitle(item)}\n({title})"));
    }

    void SetContent((StoreEntry Entry, string Name)[] items)
    {
        m_pluralString.Id = items.Length == 1 ? "RESTORE_PURCHASE_SINGLE_ITEM" : "RESTORE_PURCHASE_MULTIPLE_ITEM";
        // Rows from an earlier restore would otherwise stay above the new ones.
        m_displayContent.DestroyChildren();
        foreach ((StoreEntry entry, string name) in items)
            RestorePurchaseItemController.AddTo(m_displayContent, m_itemPrefab, $"{entry.m_type}").FillEntry(entry, name);
    }
}
