namespace Farlane.Game;

/// <summary>A keypad for a number from 1 to 99. The keyboard works it too.</summary>
public sealed class NumberPad : Component
{
    public const int UNSET = int.MinValue;

    const int Highest = 99;

    [Authored] Text m_displayLabel = null!;
    [Authored] QVButton m_okButton = null!;
    [Authored] CallbackList m_OnOK = new();

    int m_lastFrameRead;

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
        // Enter is heard before the pad's turn. Digits that came with it in one slow frame would be missing.
        ReadKeys();
        if (HasValidValue)
            m_OnOK.Run();
    }

    protected override void OnEnabled() => Clear();

    protected override void Step() => ReadKeys();

    void ReadKeys()
    {
        if (m_lastFrameRead == Time.FrameNumber)
            return;
        m_lastFrameRead = Time.FrameNumber;
        // By key, not by what is typed: a French keyboard types letters there, and a Thai one has no such digits.
        foreach (Key key in Input.Pressed)
            if (key is Key.Backspace or Key.Delete)
                Clear();
            else if (key is >= Key.D0 and <= Key.D9)
                PlayerPressed_ANumber(key - Key.D0);
    }

    void Show(int value)
    {
        GetCurrentValue = value;
        m_displayLabel.Content = HasValidValue ? value.ToString() : "";
        m_okButton.Interactable = HasValidValue;
    }
}
