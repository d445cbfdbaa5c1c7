using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>The list of a store page: a card for each entry of its group that can be had now.</summary>
public sealed class StoreFrontIndividual : Component
{
    /// <summary>Each card loads a picture and sets its texts; all of them at once would hold up the page.</summary>
    const int NewCardsPerFrame = 2;

    [Authored] Group m_storeGroup = Group.Characters;
    [Authored] SceneObject m_entryTemplate = null!;
    [Authored] ScrollView m_mainScrollRect = null!;

    /// <summary>The starter pack has this wide card of its own.</summary>
    [Authored] StoreEntryController? m_storePromoSpecial;
    [Authored] SceneObject? m_emptyNote;
    [Authored] SceneObject? m_offlineNote;

    readonly List<StoreEntryController> m_cards = [];

    /// <summary>What the page lists; the cards catch up with it.</summary>
    List<StoreEntry> m_storeList = [];
    List<TargettedOffer> m_offers = [];
    StoreEntry? entryToHighlight;
    bool m_isOpen;
    bool m_wasVideoAdAvailable;
    int m_downloads;

    static ObjectPool Pool => StoreEntryPoolFinder.Instance.Pool;

    bool NeedsConnection => m_storeGroup == Group.Free && !Internet.ConnectionAvailable();
    bool OffersVideos => m_storeGroup == Group.Upgrades;

    /// <summary>What no event of the store tells of.</summary>
    bool HaveVideosChanged => OffersVideos && m_wasVideoAdAvailable != StoreUtils.IsVideoAdAvailable();

    public static void DirectPageNotificationSwitch(Group switchOn)
        => NotificationManager.Instance.m_storeType = switchOn switch
        {
            Group.Currency => EntryType.Currency,
            Group.PowerUps => EntryType.PowerUp,
            Group.Upgrades => EntryType.Upgrade,
            Group.Characters => EntryType.Character,
            Group.Wallpaper => EntryType.Wallpaper,
            _ => NotificationManager.Instance.m_storeType,
        };

    /// <summary>Has all its cards while the page preloads, which leaves them in the pool and their pictures drawn.</summary>
    public IEnumerator FillDuring(IEnumerator preloading)
    {
        m_storeList = StoreUtils.GetStoreSubList(m_storeGroup).FindAll(IsListed);
        while (m_cards.Count < m_storeList.Count)
            AddCard();
        yield return preloading;
        KeepCards(0);
    }

    public void Open()
    {
        m_isOpen = true;
        m_mainScrollRect.Place = Vector2.UnitY;
        StoreChanges.Add(ReLoadStore);
        EventDispatch.RegisterInterest("RefreshUpgrades", this);
        ReLoadStore();
    }

    public void Close()
    {
        m_isOpen = false;
        StoreChanges.Remove(ReLoadStore);
        EventDispatch.UnregisterAllInterest(this);
        NotificationReset();
        KeepCards(0);
        entryToHighlight = null;
    }

    /// <summary>Cards stay where they are as far as possible, so that neither the list nor the focus jumps after a purchase.</summary>
    public void ReLoadStore()
    {
        if (!StoreInitialised)
            return;
        m_wasVideoAdAvailable = OffersVideos && StoreUtils.IsVideoAdAvailable();
        m_offers = OfferState.GetShownOffers();
        m_storeList = CreateIndividualEntries();
        ShowStarterPack();
        m_offlineNote?.Active = NeedsConnection;
        m_emptyNote?.Active = m_storeList.Count == 0 && !NeedsConnection;
        KeepCards(m_storeList.Count);
        for (int i = 0; i < m_cards.Count; i++)
            PopulatePanelEntry(i);
    }

    /// <summary>The page scrolls to it as soon as all have their cards.</summary>
    public void HighlightEntry(StoreEntry entry) => entryToHighlight = entry;

    public void HighlightStarRings()
    {
        if (m_storeList.Find(entry => entry.m_type == EntryType.Currency && StoreUtils.GetAward(entry, PaymentMethod.StarRings) > 0) is { } first)
            HighlightEntry(first);
    }

    public StoreEntryController? FindStoreEntry(StoreEntry storeEntry) => m_cards.Find(card => card.StoreEntry == storeEntry);

    /// <summary>The player has seen this page, so its badge goes.</summary>
    public void NotificationReset()
    {
        DirectPageNotificationSwitch(m_storeGroup);
        NotificationManager.Instance.ExternalmarkNotificationAsViewed();
    }

    protected override void Step()
    {
        if (!m_isOpen)
            return;
        int downloads = UpdateDownloads();
        if (HaveVideosChanged || m_downloads != downloads)
            ReLoadStore();
        m_downloads = downloads;
        RevealHighlight();
        for (int added = 0; added < NewCardsPerFrame && m_cards.Count < m_storeList.Count; added++)
            AddCard();
    }

    static void OfferVideos(List<StoreEntry> upgrades)
    {
        int offered = 0;
        foreach (StoreEntry upgrade in upgrades)
        {
            bool allowsVideo = StoreUtils.GetAllowedVideoRewardForUpgrade(upgrade, nextUpgrade: true) && StoreUtils.IsVideoAdAvailable();
            upgrade.Set(StoreEntry.State.RewardedAd, allowsVideo && ++offered <= StorePopulator.MaxVideoUpgrades);
        }
    }

    List<StoreEntry> CreateIndividualEntries()
    {
        if (NeedsConnection)
            return [];
        if (m_storeGroup == Group.Upgrades && !CharacterState.CharacterUnlocked(Carousel.FrontCharacter))
            return [];
        List<StoreEntry> entries = StoreUtils.GetStoreSubList(m_storeGroup);
        if (m_storeGroup == Group.Upgrades)
            OfferVideos(entries);
        entries.ForEach(ValidateEntry);
        return entries.FindAll(IsListed);
    }

    bool IsListed(StoreEntry entry)
        => IsShown(entry)
            && !IsOffTheShelf(entry)
            && !Wallpapers.IsPartlyOwned(entry)
            && (!IsPurchased(entry) || entry.Has(StoreEntry.State.ShowIfPurchased))
            && entry.m_payment != PaymentMethod.EventLinked
            && !AgeRestriction.IsRestricted(entry.m_ageGateFeature);

    /// <summary>An offer takes the place of its regular bundle. That is not written into the entries, so it ends when the offer does.</summary>
    bool IsShown(StoreEntry entry)
    {
        string name = entry.m_identifier;
        if (name == StorePromoManager.StarterBundleId || m_offers.Exists(offer => offer.m_storeEffectName == name))
            return false;
        if (m_offers.Exists(offer => offer.m_storeOfferName == name))
            return true;
        if (ProductOverridesList is not { } overrides)
            return !entry.IsHidden;
        return !overrides.ContainsKey(name) && (!entry.IsHidden || overrides.Values.Contains(name));
    }

    void ShowStarterPack()
    {
        if (m_storePromoSpecial is null)
            return;
        StoreEntry? pack = GetStoreEntry(StorePromoManager.StarterBundleId);
        m_storePromoSpecial.Object.Active = StorePromoManager.Instance.IsActive(StorePromoManager.StorePromotionRoots.Starter_pack) && pack is not null;
        if (m_storePromoSpecial.Object.Active)
            m_storePromoSpecial.PopulateEntry(pack!, StorePopulator.Display.UpdateDownload);
    }

    void AddCard()
    {
        SceneObject card = Pool.Spawn(m_entryTemplate, Vector3.Zero, Quaternion.Identity);
        card.MoveTo(Object, keepPose: false);
        card.Place = m_cards.Count;
        card.Transform.LocalScale = Vector3.One;
        m_cards.Add(card.Need<StoreEntryController>());
        PopulatePanelEntry(m_cards.Count - 1);
    }

    void KeepCards(int count)
    {
        while (m_cards.Count > count)
        {
            Pool.Despawn(m_cards[^1].Object);
            m_cards.RemoveAt(m_cards.Count - 1);
        }
    }

    void PopulatePanelEntry(int index)
    {
        StoreEntry entry = m_storeList[index];
        StoreEntryController card = m_cards[index];
        card.Object.Name = entry.m_identifier;
        card.SetOfferSale(GetStoreEntry(m_offers.Find(offer => offer.m_storeOfferName == entry.m_identifier)?.m_storeEffectName));
        card.PopulateEntry(entry, StorePopulator.Display.UpdateDownload);
    }

    /// <summary>Answers how many there are.</summary>
    int UpdateDownloads()
    {
        int downloads = 0;
        foreach (StoreEntryController card in m_cards)
        {
            if (!card.StoreEntry!.Has(StoreEntry.State.Downloading))
                continue;
            card.PopulateMinimalEntry();
            downloads++;
        }
        return downloads;
    }

    void RevealHighlight()
    {
        if (entryToHighlight is null || m_cards.Count < m_storeList.Count || FindStoreEntry(entryToHighlight) is not { } card)
            return;

        // Coming from the end, the list stops with the card at its top, and what follows it below.
        m_mainScrollRect.Place = Vector2.Zero;
        m_mainScrollRect.Reveal((RectTransform)card.Transform);
        entryToHighlight = null;
    }

    void Event_RefreshUpgrades() => ReLoadStore();
}
