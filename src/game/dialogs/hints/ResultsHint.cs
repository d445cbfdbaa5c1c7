namespace Farlane.Game;

/// <summary>The tip on the results page: a new one for each run. One that offers something opens as a dialog when it is pressed.</summary>
public sealed class ResultsHint : Component
{
    [Authored] Text m_text = null!;
    [Authored] Image m_icon = null!;

    /// <summary>Shown when there is more to the hint than its text.</summary>
    [Authored] SceneObject m_more = null!;
    [Authored] QVButton m_button = null!;

    DialogContent_Hints.Hint? m_hint;
    int m_storeIndex;

    public void Trigger_OpenHint()
    {
        if (m_hint is not null)
            Dialog_Hint.Display(m_hint, m_storeIndex);
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this, EventDispatch.Priority.Lowest);
    }

    protected override void OnEnabled() => ChooseHint();

    void ChooseHint()
    {
        // The hint of this run stands until the player has bought what it offers, from its dialog or on another page.
        if (m_hint is not null && !IsTaken(m_hint))
            return;
        m_hint = DialogContent_Hints.GetHint();
        m_storeIndex = DialogContent_Hints.GetStoreEntry(m_hint);
        m_text.Id = m_hint.m_description;
        m_icon.Sprite = m_hint.m_image;
        m_more.Active = m_storeIndex >= 0 || m_hint.CallsFunction;
        m_button.Enabled = m_more.Active;
    }

    bool IsTaken(DialogContent_Hints.Hint hint)
        => hint.m_isSpecialBundleOfferHint && hint.EntryAt(m_storeIndex) is { } offer && !StoreContent.IsItemAvailableToBuy(offer);

    void Event_OnNewGameStarted() => m_hint = null;

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (Object.ActiveInHierarchy)
            ChooseHint();
    }
}
