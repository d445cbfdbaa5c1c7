using static Farlane.Game.StoreContent;
using static Farlane.Game.StorePopulator;

namespace Farlane.Game;

/// <summary>Shows one entry of the store: a card on a page, or only the buy button of a dialog. Every part but the price may be missing.</summary>
public sealed class StoreEntryController : Component
{
    [Authored] PriceTag m_price = null!;
    [Authored] QVButton? m_BtnInteractable;
    [Authored] Image? m_EntryImage;

    /// <summary>The name, or for a bundle of currency its amount.</summary>
    [Authored] Text? m_title;
    [Authored] Text? m_description;

    /// <summary>What the player has of it, or what it cost or held before a sale.</summary>
    [Authored] Text? m_note;

    /// <summary>Each lies on a parent that comes and goes with it: "Best value", "x3", the filling of a bar.</summary>
    [Authored] Text? m_offerLabel;
    [Authored] Text? m_ShowAwardedItemCountText;
    [Authored] Image? m_Progress;

    [Authored] Image? m_card;
    [Authored] Sprite? m_plainCard;
    [Authored] Sprite? m_starCard;
    [Authored] Sprite? m_offerCard;
    [Authored] Sprite? m_ownedCard;

    /// <summary>The entry whose price this one undercuts, while it is shown as a targeted offer.</summary>
    StoreEntry? m_regularEntry;

    public StoreEntry? StoreEntry { get; private set; }

    public bool IsPriceOutdated => m_price.IsOutdated;

    StoreEntry Entry => StoreEntry!;

    /// <summary>A bundle of currency that is sold as such, and so is known by its amount.</summary>
    bool ShowsAmount => Entry is { m_type: EntryType.Currency, m_description: "" };
    bool IsDoubled => DoubleStoreRings.IsToBeDoubled(Entry);
    int Rings => Entry.m_awards.m_playerRings * (IsDoubled ? 2 : 1);
    int Stars => Entry.m_awards.m_playerStars * (IsDoubled ? 2 : 1);
    bool IsRaised => ShowsAmount && (Rings > Entry.m_awards.m_baseRings || Stars > Entry.m_awards.m_baseStars);

    /// <summary>Counts from the next filling.</summary>
    public void SetOfferSale(StoreEntry? regularEntry) => m_regularEntry = regularEntry;

    public PurchaseOptions DeterminePurchaseOption(Display displayFlags)
        => Entry.Has(StoreEntry.State.CommingSoon) && !Entry.Has(StoreEntry.State.Downloading)
            ? PurchaseOptions.ComingSoon
            : OptionOfShown(Entry, displayFlags);

    public void PopulateEntry(StoreEntry entry, Display displayFlags)
    {
        StoreEntry = entry;
        PurchaseOptions option = DeterminePurchaseOption(displayFlags);
        string offer = option is PurchaseOptions.Available or PurchaseOptions.Pending ? OfferTextId() : "";
        m_EntryImage?.Sprite = entry.m_type == EntryType.Character ? CharacterContentManager.GetUISprite(entry.m_character) : entry.LoadSprite();
        m_card?.Sprite = PickCard(option, hasOffer: offer != "");
        Describe();
        m_note?.Content = Note();
        ShowOnParent(m_offerLabel, offer == "" ? "" : QVLanguage.Strings.GetString(offer));
        ShowOnParent(m_ShowAwardedItemCountText, entry is { m_type: EntryType.PowerUp, m_powerUpCount: > 1 } ? $"x{entry.m_powerUpCount}" : "");
        PopulateMinimalEntry();
        m_price.Show(entry, option);
        m_BtnInteractable?.Interactable = option == PurchaseOptions.Available || option == PurchaseOptions.Purchased && CanBeUsedAgain();
        Get<StoreAffordableItems>()?.SetStoreItem(entry);
    }

    /// <summary>The bar: of a download, else of an upgrade's levels.</summary>
    public void PopulateMinimalEntry()
    {
        if (m_Progress is null)
            return;
        bool isDownloading = Entry.Has(StoreEntry.State.Downloading);
        m_Progress.Object.Parent!.Active = isDownloading || Entry.m_type == EntryType.Upgrade;
        if (isDownloading)
            m_Progress.Fill = Entry.m_downloadProgress;
        else if (Entry.m_type == EntryType.Upgrade)
            m_Progress.Fill = PowerUpsInventory.GetPowerUpLevel(Entry.m_powerUpType, Entry.m_character) / (Entry.m_powerUpSlots - 1f);
    }

    static void ShowOnParent(Text? label, string text)
    {
        label?.Content = text;
        label?.Object.Parent!.Active = text != "";
    }

    static string Was(string before) => before == "" ? "" : QVLanguage.Strings.Format("STORE_SALE_PRICE_WAS", before);

    bool CanBeUsedAgain() => Entry.m_type == EntryType.Wallpaper || Entry.IsSocialFollow;

    Sprite? PickCard(PurchaseOptions option, bool hasOffer)
    {
        if (option == PurchaseOptions.Purchased)
            return m_ownedCard;
        if (hasOffer)
            return m_offerCard;
        return ShowsAmount && Rings == 0 ? m_starCard : m_plainCard;
    }

    void Describe()
    {
        bool isOneCurrency = ShowsAmount && Rings > 0 != Stars > 0;
        m_title?.Content = isOneCurrency ? LanguageUtils.FormatNumber(Rings + Stars) : StoreTexts.Title(Entry);
        if (isOneCurrency)
            m_description?.Content = QVLanguage.Strings.GetString(Rings > 0 ? "STORE_UNIT_RINGS" : "STORE_UNIT_STARRINGS");
        else if (ShowsAmount)
            m_description?.Content = StoreTexts.Amounts(Rings, Stars, IsRaised);
        else if (Entry is { m_type: EntryType.PowerUp, m_powerUpType: >= PowerUps.Type.Booster_SpringBonus and <= PowerUps.Type.Booster_GoldenEnemy })
            m_description?.Content = StoreTexts.BoosterEffect(Entry.m_powerUpType, isShort: true);
        else if (Entry.IsBundle && !Entry.IsOneShot)
            m_description?.Content = string.Join('\n', StoreUtils.BuildBundleChildItemList(Entry).Select(StoreTexts.Description));
        else
            m_description?.Content = Entry.m_description == "" ? "" : StoreTexts.Description(Entry);
    }

    string Note()
    {
        if (m_regularEntry is not null)
            return Was(PriceTag.PriceOf(m_regularEntry, StoreUtils.EntryType.Base));
        if (IsRaised)
            return Was(LanguageUtils.FormatNumber(Math.Max(Entry.m_awards.m_baseRings, Entry.m_awards.m_baseStars)));
        string basePrice = PriceTag.PriceOf(Entry, StoreUtils.EntryType.Base);
        if (Entry.Has(StoreEntry.State.OnSale) && basePrice != "" && basePrice != PriceTag.PriceOf(Entry, StoreUtils.EntryType.Player))
            return Was(basePrice);
        return Entry switch
        {
            { m_type: EntryType.PowerUp, IsOneShot: false }
                => $"{QVLanguage.Strings.GetString("WALLET_YOU_HAVE")} {PowerUpsInventory.GetPowerUpCount(Entry.m_powerUpType, Carousel.FrontCharacter)}",
            { m_type: EntryType.Character } => StoreTexts.Talent(Entry.m_character),
            { m_type: EntryType.Currency, m_description: not "" } when Rings > 1 && !IsPurchased(Entry) => StoreTexts.Amounts(Rings, Stars),
            _ => "",
        };
    }

    string OfferTextId()
    {
        if (IsDoubled)
            return "STORE_PROMO_2X_RINGS";
        if (Entry.m_offerSellText != "")
            return Entry.m_offerSellText;
        return IsRaised || m_regularEntry is not null || Entry.Has(StoreEntry.State.OnSale) ? "STORE_OFFER_SALE" : "";
    }
}
