using static Farlane.Game.StoreContent;
using static Farlane.Game.StorePopulator;

namespace Farlane.Game;

/// <summary>The face of a buy button: what the entry costs, or why it cannot be bought.</summary>
public sealed class PriceTag : Component
{
    [Authored] Image m_currency = null!;
    [Authored] Text m_amount = null!;

    /// <summary>When it is given, the button wears the store's style for each state.</summary>
    [Authored] Image? m_face;

    StoreEntry? m_entry;
    (PaymentMethod Payment, int Cost) m_price;

    /// <summary>The entry, while nobody but this keeps its price up to date.</summary>
    StoreEntry? m_followed;

    static StoreEntryAppearanceManager Styles => StoreEntryAppearanceManager.Instance;

    /// <summary>For a moment after a change. The player has read the old price, so a press must buy nothing.</summary>
    public bool IsOutdated => m_entry is not null && StoreUtils.GetPrice(m_entry) != m_price;

    /// <summary>As the page writes it: "2,500", "$0.99". Empty for what costs neither currency nor money, and for an old price in another currency.</summary>
    public static string PriceOf(StoreEntry entry, StoreUtils.EntryType which)
    {
        if (which == StoreUtils.EntryType.Base && entry.m_basePayment != entry.m_paymentBack)
            return "";
        PaymentMethod payment = StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: true);
        if (payment == PaymentMethod.Money)
            return which == StoreUtils.EntryType.Player ? entry.m_osStore.m_playerPrice : entry.m_osStore.m_basePrice;
        int cost = StoreUtils.IsCurrency(payment) ? StoreUtils.GetItemCost(entry, which) : 0;
        return cost > 0 ? LanguageUtils.FormatNumber(cost) : "";
    }

    /// <summary>Follows the price until something else is shown.</summary>
    public void Show(StoreEntry? entry)
    {
        Show(entry, DeterminePurchaseOption(entry, Display.IgnoreTimeOut, ignoreHiddenState: true));
        m_followed = entry;
    }

    public void Show(StoreEntry? entry, PurchaseOptions option)
    {
        (PaymentMethod Payment, int Cost) price = entry is null ? default : StoreUtils.GetPrice(entry);

        // What a video paid for may cost rings now.
        if (entry != m_entry || price.Payment != m_price.Payment)
            Get<TimeToRead>()?.Begin();
        m_entry = entry;
        m_price = price;
        if (entry is not null && option == PurchaseOptions.Available)
            ShowPrice(entry);
        else if (option == PurchaseOptions.Purchased)
            ShowPurchased(entry!);
        else if (option == PurchaseOptions.ComingSoon)
            ShowWord("STORE_COMING_SOON", null, Styles.CommingSoon);
        else if (option == PurchaseOptions.Downloading)
            ShowWord("STORE_DOWNLOADING", null, Styles.Disabled);
        else
            ShowWord(option == PurchaseOptions.Pending ? "STORE_BUSY" : "STORE_UNAVAILABLE", null, Styles.Disabled);
    }

    public void ShowWord(string textId, Sprite? icon, StoreEntryAppearanceManager.StoreEntryEffect style)
        => Write(QVLanguage.Strings.GetString(textId), icon, style);

    public void Write(string text, Sprite? icon, StoreEntryAppearanceManager.StoreEntryEffect style)
    {
        m_followed = null;
        m_amount.Content = text;
        m_currency.Sprite = icon;
        m_currency.Object.Active = icon is not null;
        if (m_face is not null)
            Styles.SetStoreItemAppearance(style, m_face, m_amount);
    }

    protected override void OnEnabled() => StoreChanges.Add(Follow);

    protected override void OnDisabled() => StoreChanges.Remove(Follow);

    void Follow()
    {
        if (m_followed is not null)
            Show(m_followed);
    }

    void ShowPrice(StoreEntry entry)
    {
        PaymentMethod payment = StoreUtils.GetItemPaymentMethod(entry, nextUpgrade: true);
        string price = PriceOf(entry, StoreUtils.EntryType.Player);
        if (payment == PaymentMethod.External && entry.m_externalPlugIn == ObjectMonitor.PlugIns.Videos)
            ShowWord(entry.m_buttonText is "" ? "STORE_WATCH_VIDEOS" : entry.m_buttonText, Styles.m_watchVideoIcon, Styles.Video);
        else if (entry.m_buttonText != "" || price == "")
            ShowWord(entry.m_buttonText is "" ? "STORE_FREE" : entry.m_buttonText, null, Styles.RealCurrency);
        else if (entry.Has(StoreEntry.State.OnSale))
            Write(QVLanguage.Strings.Format("STORE_SALE_PRICE_NOW", price), Styles.IconOf(payment), Styles.RealCurrency);
        else
            Write(price, Styles.IconOf(payment), Styles.RealCurrency);
    }

    void ShowPurchased(StoreEntry entry)
    {
        string textId = entry.m_purchasedString is "" ? "STORE_PURCHASED" : entry.m_purchasedString;
        ShowWord(textId, null, entry.m_type == EntryType.Wallpaper ? Styles.Download : Styles.Disabled);
    }
}
