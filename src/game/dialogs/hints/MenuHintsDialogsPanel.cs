namespace Farlane.Game;

/// <summary>For the debug page: steps through every hint, and through each of its offers.</summary>
public sealed class MenuHintsDialogsPanel : Component
{
    [Authored] SceneObject m_dialogHolder = null!;

    int m_currentHint = -1;
    int m_currentStore = -1;

    // Read by bindings: which kind of hint is shown.
    public bool m_hintGroupParentShow => m_hintYesStoreShow || m_hintNoStoreShow;
    public bool m_hintBonusParentShow => m_specialHintShow || m_specialHintFunctionCallShow;
    public bool m_specialHintShow => Current is { UsesStore: true, m_isSpecialBundleOfferHint: true };
    public bool m_hintYesStoreShow => Current is { UsesStore: true, m_isSpecialBundleOfferHint: false };
    public bool m_specialHintFunctionCallShow => Current is { UsesStore: false, CallsFunction: true };
    public bool m_hintNoStoreShow => Current is { UsesStore: false, CallsFunction: false };

    List<DialogContent_Hints.Hint> Hints
        => field ??= [.. DialogContent_Hints.HintList, .. DialogContent_Hints.SpecialPriorityHintList.Select(special => special.MyHint)];

    DialogContent_Hints.Hint? Current => m_currentHint < 0 ? null : Hints[m_currentHint];

    public void CycleHintDialogs()
    {
        m_dialogHolder.Active = false;
        SelectNextHint();
        Dialog_Hint.SetNextContent(Hints[m_currentHint], m_currentStore);
        m_dialogHolder.Active = true;
    }

    public void SelectNextHint()
    {
        m_currentStore = NextStoreSlot();
        if (m_currentStore >= 0)
            return;
        m_currentHint = (m_currentHint + 1) % Hints.Count;
        m_currentStore = NextStoreSlot();
    }

    public void Close()
    {
        m_dialogHolder.Active = false;
        m_currentHint = -1;
        m_currentStore = -1;
    }

    int NextStoreSlot() => Current?.StoreSlots.FirstOrDefault(slot => slot > m_currentStore, -1) ?? -1;
}
