namespace Farlane.Game;

/// <summary>Grants several entries of the store as it opens, and lists them.</summary>
public sealed class Dialog_CohortReward : DialogRoot
{
    [Authored] SceneObject m_itemPrefab = null!;
    [Authored] SceneObject m_displayGrid = null!;
    [Authored] LocalisedStringProperties m_titleLabelId_LocalisedStringProperties = null!;
    [Authored] LocalisedStringProperties m_descriptionLabelId_LocalisedStringProperties = null!;

    public static void Display(List<string> itemsInCohort, int cohortID)
    {
        if (itemsInCohort.Count == 0)
            return;
        string benefits = string.Join('|', itemsInCohort.Where(name => Find(name) is not null));
        string quantities = string.Join('|', itemsInCohort.Select(_ => "1"));
        GameAnalytics.Instance.eventNewCohortRewardGranted(benefits, quantities, cohortID);
        Display("DIALOG_COHORT_REWARD_TITLE", itemsInCohort, "DIALOG_COHORT_REWARD_BODY");
    }

    /// <summary>Title and description are ids of texts. Names that the store does not know are left out.</summary>
    public static void Display(string title, List<string> itemsInCohort, string description)
    {
        List<Item> items = Unpack(itemsInCohort);
        if (items.Count == 0 || DialogStack.ShowDialog("Cohort Reward Dialog")?.Need<Dialog_CohortReward>() is not { } dialog)
            return;
        dialog.m_titleLabelId_LocalisedStringProperties.SetLocalisationIDAndUpdateText(title);
        dialog.m_descriptionLabelId_LocalisedStringProperties.SetLocalisationIDAndUpdateText(description);
        dialog.CreateIndividualEntries(items);
    }

    static StoreContent.StoreEntry? Find(string name)
        => name == "" ? null : StoreContent.GetStoreEntryNoAsserts(name, StoreContent.Identifiers.Name, true);

    /// <summary>A bundle gives way to its contents. Nothing is listed twice.</summary>
    static List<Item> Unpack(List<string> names)
    {
        List<Item> items = [];
        foreach (StoreContent.StoreEntry entry in FindAll(names))
            if (entry.m_metaItemIds.Count == 0)
                items.Add(new Item(new Prize(entry, 1), Bundle: null));
            else
                items.AddRange(FindAll(entry.m_metaItemIds).Select(content => new Item(new Prize(content, 1), entry)));
        return [.. items.DistinctBy(item => item.Prize)];

        static IEnumerable<StoreContent.StoreEntry> FindAll(IEnumerable<string> names) => names.Select(Find).OfType<StoreContent.StoreEntry>();
    }

    void CreateIndividualEntries(List<Item> items)
    {
        m_displayGrid.DestroyChildren();
        foreach (Item item in items)
        {
            StoreContent.StoreEntry entry = item.Prize.Entry;

            // An item of the kind Meta without contents only marks the bundle as owned.
            if (entry.IsBundle || entry.m_type != StoreContent.EntryType.Meta)
                RestorePurchaseItemController.AddTo(m_displayGrid, m_itemPrefab, $"{entry.m_type}").FillEntry(entry, item.Name);
            item.Prize.GrantQuietly(DialogContent_PlayerReward.Reason.None, "CohortRewardSystem");
        }
    }

    sealed record Item(Prize Prize, StoreContent.StoreEntry? Bundle)
    {
        public string Name => Bundle is null ? Contents : $"{Contents}\n({StoreTexts.Title(Bundle)})";

        string Contents => PrizeSentence.GetRewardString(Prize) is { Length: > 0 } sentence ? sentence : StoreTexts.Contents(Prize.Entry);
    }
}
