namespace Farlane.Game;

/// <summary>Shows one hint with its picture, and with it something to buy, the contents of a bundle, or a button that leads on.</summary>
public sealed class Dialog_Hint : Component
{
    static DialogContent_Hints.Hint? s_currentHint;
    static int s_currentStoreIndex = -1;

    [Authored] Text m_titleObject = null!;
    [Authored] Text m_descriptionObject = null!;
    [Authored] Image m_image = null!;
    [Authored] StoreMonitor m_storeMonitor = null!;
    [Authored] SceneObject m_callFunctionButton = null!;

    /// <summary>The list of a bundle's contents, and the pattern of its rows.</summary>
    [Authored] SceneObject m_specialPurchaseOverlay = null!;
    [Authored] SceneObject m_bundleRow = null!;

    /// <summary>The dialog's two ways out: OK below an offer would read as a yes to it.</summary>
    [Authored] SceneObject? m_understood;
    [Authored] SceneObject? m_notNow;

    DialogContent_Hints.Hint? m_shownHint;

    /// <summary>Counts from the next time that a hint dialog becomes active. -1 offers nothing.</summary>
    public static void SetNextContent(DialogContent_Hints.Hint thisHint, int storeIndex)
    {
        s_currentHint = thisHint;
        s_currentStoreIndex = storeIndex;
    }

    public static void Display(DialogContent_Hints.Hint hint, int storeIndex)
    {
        SetNextContent(hint, storeIndex);
        DialogStack.ShowDialog("Hint Dialog");
    }

    public void UpdateContent()
    {
        m_shownHint = s_currentHint;
        if (m_shownHint is not { } hint)
            return;
        m_titleObject.Id = hint.CallsFunction ? hint.m_triggerFuction_TitleLocID : DialogContent_Hints.HintTitleID;
        m_descriptionObject.Id = hint.m_description;
        m_image.Sprite = hint.m_image;

        StoreContent.StoreEntry? entry = hint.EntryAt(s_currentStoreIndex);
        UpdateStore(entry);
        UpdateSpecialPriorityItems(hint.m_isSpecialBundleOfferHint ? entry : null);
        m_callFunctionButton.Active = hint.CallsFunction;
        m_callFunctionButton.Need<Text>(Reach.AllChildren).Id = hint.m_triggerFuction_ButtonLocID;
        ShowWayOut(isOffer: entry is not null || hint.CallsFunction);
    }

    public void Trigger_SpecialHintFunctionCall()
    {
        if (m_shownHint is { CallsFunction: true } hint)
            MenuTriggers.Instance?.Object.Send(hint.m_triggerFuctionName);
    }

    public void Trigger_SetFacebookLoginLocation_LeaderboardMenu()
        => GameAnalytics.SetFacebookLocation(GameAnalytics.FacebookLoginLocations.LeaderboardMenu);

    protected override void Wake() => EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this);

    protected override void OnEnabled() => UpdateContent();

    // It may have become active before there was a hint.
    protected override void Step()
    {
        if (m_shownHint is null)
            UpdateContent();
    }

    void ShowWayOut(bool isOffer)
    {
        m_understood?.Active = !isOffer;
        m_notNow?.Active = isOffer;
    }

    void UpdateStore(StoreContent.StoreEntry? entry)
    {
        if (entry is not null)
            m_storeMonitor.EntryID = entry.m_identifier;
        m_storeMonitor.Object.Active = entry is not null;
    }

    void UpdateSpecialPriorityItems(StoreContent.StoreEntry? bundle)
    {
        m_specialPurchaseOverlay.DestroyChildren();
        m_specialPurchaseOverlay.Active = bundle is { IsBundle: true };

        // The bundle below has the same picture.
        m_image.Object.Active = !m_specialPurchaseOverlay.Active;

        // An item of the kind Meta only marks the bundle as owned.
        foreach (string name in bundle?.m_metaItemIds ?? [])
            if (StoreContent.GetStoreEntry(name) is { m_type: not StoreContent.EntryType.Meta } item)
                RestorePurchaseItemController.AddTo(m_specialPurchaseOverlay, m_bundleRow, name).FillEntry(item, itemName: null);
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (result != StorePurchases.Result.Success)
            return;
        ShowWayOut(isOffer: false);

        // Nothing is left to press where the keys are.
        if (Focus.Selected?.Get<StoreMonitor>(Reach.Parents) == m_storeMonitor)
            Focus.Select(m_understood);
    }
}
