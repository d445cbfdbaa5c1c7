namespace Farlane.Game;

/// <summary>Lets the button beside it be pressed only while the age may be changed.</summary>
public sealed class SettingsAgeSetLogic : Component
{
    /// <summary>
    /// Counts down while the button rests after an answer. The one on the support page has none and never rests, so that a mistyped age
    /// can be put right at once.
    /// </summary>
    [Authored] Text? m_label;

    public void UpdateButtonState()
    {
        if (AgeGateController.Instance is not { Exists: true } gate)
            return;
        bool isResting = m_label is not null && gate.CooldownIsActive;
        Need<QVButton>().Interactable = gate.AgeGatingEnabled && !isResting;
        m_label?.Id = isResting ? "" : "SETTINGS_CHANGE";
        if (isResting)
            m_label!.Content = $"{QVLanguage.Strings.GetString("SETTINGS_CHANGE")}\n{Countdown.Format(gate.CooldownLeft.TotalSeconds)}";
    }

    protected override void OnEnabled() => UpdateButtonState();

    protected override void Start() => EventDispatch.RegisterInterest("PlayerDeclaredAge", this);

    protected override void Step()
    {
        if (m_label is { Id: "" })
            UpdateButtonState();
    }

    void Event_PlayerDeclaredAge() => UpdateButtonState();
}
