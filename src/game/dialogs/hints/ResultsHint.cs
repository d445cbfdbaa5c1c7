namespace Farlane.Game;

/// <summary>The tip on the results page: a new one for each run. A press opens it as a dialog, with what it offers.</summary>
public sealed class ResultsHint : Component
{
    [Authored] Text m_text = null!;
    [Authored] Image m_icon = null!;

    /// <summary>Shown when there is more to the hint than its text.</summary>
    [Authored] SceneObject m_more = null!;

    DialogContent_Hints.Hint? m_hint;
    int m_storeIndex;

    public void Trigger_OpenHint()
    {
        if (m_hint is not null)
            Dialog_Hint.Display(m_hint, m_storeIndex);
    }

    protected override void Wake() => EventDispatch.RegisterInterest("OnNewGameStarted", this);

    protected override void OnEnabled()
    {
        // Back from another page, the hint of this run still stands.
        if (m_hint is not null)
            return;
        m_hint = DialogContent_Hints.GetHint();
        m_storeIndex = DialogContent_Hints.GetStoreEntry(m_hint);
        m_text.Id = m_hint.m_description;
        m_icon.Sprite = m_hint.m_image;
        m_more.Active = m_storeIndex >= 0 || m_hint.CallsFunction;
    }

    void Event_OnNewGameStarted() => m_hint = null;
}
