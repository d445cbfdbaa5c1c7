namespace Farlane.Game;

/// <summary>A keypad for a number from 1 to 99. The keyboard works it too.</summary>
public sealed class NumberPad : Component
{
    public const int UNSET = int.MinValue;

    const int Highest = 99;

    [Authored] Text m_displayLabel = null!;
    [Authored] QVButton m_okButton = null!;
    [Authored] CallbackList m_OnOK = new();

    public bool HasValidValue => GetCurrentValue != UNSET;
    public int GetCurrentValue { get; private set; } = UNSET;

    public void Clear() => Show(UNSET);

    public void PlayerPressed_ANumber(int number)
    {
        int entered = (HasValidValue ? GetCurrentValue * 10 : 0) + number;
        if (entered is > 0 and <= Highest)
            Show(entered);
    }

    public void PlayerPressed_Clear() => Clear();

    public void PlayerPressed_OK()
    {
        if (HasValidValue)
            m_OnOK.Run();
    }

    protected override void OnEnabled() => Clear();

    protected override void Step()
    {
        if (Input.IsPressed(Key.Backspace) || Input.IsPressed(Key.Delete))
            Clear();
        // By key, not by what is typed: a French keyboard types letters there, and a Thai one has no such digits.
        for (int digit = 0; digit <= 9; digit++)
            if (Input.IsPressed(Key.D0 + digit))
                PlayerPressed_ANumber(digit);
    }

    void Show(int value)
    {
        GetCurrentValue = value;
        m_displayLabel.Content = HasValidValue ? value.ToString() : "";
        m_okButton.Interactable = HasValidValue;
    }
}
