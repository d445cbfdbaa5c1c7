namespace Farlane.Game;

/// <summary>Explains a booster for as long as its card is held.</summary>
public sealed class BoostersHelpController : Component
{
    [Authored] RectTransform m_boosterHelpRoot = null!;
    [Authored] Text m_boosterTitle = null!;
    [Authored] Text m_boosterDescription = null!;

    readonly SimpleGestureMonitor m_simpleGestureMonitor = new();
    bool m_helpSetup;

    /// <summary>The press has become a long one, so its end is no tap.</summary>
    public bool TriggeredHelpWindow { get; private set; }

    public void ShowHelpForBooster(BoosterCard card)
    {
        m_helpSetup = true;
        m_boosterTitle.Content = StoreTexts.Title(MenuBoosters.StoreEntry(card.Kind));
        m_boosterDescription.Content = StoreTexts.BoosterEffect(card.Kind, isShort: false);
        m_boosterHelpRoot.AnchoredPosition = m_boosterHelpRoot.AnchoredPosition with { Y = card.Rect.AnchoredPosition.Y };
        m_boosterHelpRoot.Object.Active = true;
    }

    public void HideBoosterHelp() => StartRoutine(ResetAfterClick());

    protected override void OnEnabled()
    {
        m_simpleGestureMonitor.reset();
        ResetHelp();
    }

    protected override void Step()
    {
        m_simpleGestureMonitor.Update();
        TriggeredHelpWindow |= m_helpSetup && m_simpleGestureMonitor.longPressDetected();
    }

    /// <summary>The click that follows the release must still find that the press was long.</summary>
    IEnumerator ResetAfterClick()
    {
        yield return null;
        ResetHelp();
    }

    void ResetHelp()
    {
        m_helpSetup = false;
        TriggeredHelpWindow = false;
        m_boosterHelpRoot.Object.Active = false;
    }
}
