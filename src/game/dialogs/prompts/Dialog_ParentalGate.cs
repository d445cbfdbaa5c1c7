namespace Farlane.Game;

/// <summary>A sum for a grown-up to solve. The gate hears one answer, when the dialog has closed: passed or not.</summary>
public sealed class Dialog_ParentalGate : MonoSingleton<Dialog_ParentalGate>
{
    const int LeastFirstAddend = 13;
    const int LeastSecondAddend = 11;

    static bool m_isOptionsScreenParentGate;

    [Authored] DialogRoot m_ourRoot = null!;
    [Authored] NumberPad m_numpadEntry = null!;
    [Authored] Text m_questionText = null!;
    [Authored] QVPop m_pop = null!;

    /// <summary>Both addends are below it.</summary>
    [Authored] int m_maxNumber = 50;
    [Authored] int m_maxAnwersWrong = 3;

    int m_countAnwardWrong;
    int m_resultCorrect;
    bool m_tempCorrect;

    bool IsDecided => m_tempCorrect || m_countAnwardWrong >= m_maxAnwersWrong;

    public static void Display(bool allowAndroidBackButton)
    {
        m_isOptionsScreenParentGate = allowAndroidBackButton;
        DialogStack.ShowDialog("Parent Gate Dialog");
    }

    public void AgeKeypad_ContinuePressed()
    {
        if (IsDecided || m_numpadEntry.GetCurrentValue <= 0)
            return;
        m_tempCorrect = m_numpadEntry.GetCurrentValue == m_resultCorrect;
        if (!m_tempCorrect)
            m_countAnwardWrong++;
        if (IsDecided)
        {
            m_ourRoot.Dismiss();
            return;
        }
        m_pop.Pop();
        m_numpadEntry.Clear();
        generateQuestion();
    }

    public void generateQuestion()
    {
        int first = LeastFirstAddend + Chance.Below(m_maxNumber - LeastFirstAddend);
        int second = LeastSecondAddend + Chance.Below(m_maxNumber - LeastSecondAddend);
        m_resultCorrect = first + second;
        m_questionText.Content = $"{first} + {second}";
    }

    public void reset()
    {
        m_countAnwardWrong = 0;
        m_tempCorrect = false;
    }

    protected override void OnEnabled()
    {
        m_ourRoot.SetBack(m_isOptionsScreenParentGate);
        reset();
        generateQuestion();
    }

    // Only now, so that what the gate guards does not open below or beside it.
    void DialogPopped()
    {
        if (m_tempCorrect)
            ParentalGateController.Instance.SuccessAnswer();
        else
            ParentalGateController.Instance.FailAnswer();
    }
}
