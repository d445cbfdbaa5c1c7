namespace Farlane.Game;

/// <summary>Lets the button beside it be pressed only while the age may be changed.</summary>
public sealed class SettingsAgeSetLogic : Component
{
    /// <summary>The button on the support page does not, so that a mistyped age can be put right at once.</summary>
    [Authored] bool m_heedsCooldown = true;

    public void UpdateButtonState()
    {
        if (AgeGateController.Instance is { Exists: true } gate)
            Need<QVButton>().Interactable = gate.AgeGatingEnabled && !(m_heedsCooldown && gate.CooldownIsActive);
    }

    protected override void OnEnabled() => UpdateButtonState();

    protected override void Start() => EventDispatch.RegisterInterest("PlayerDeclaredAge", this);

    void Event_PlayerDeclaredAge() => UpdateButtonState();
}
