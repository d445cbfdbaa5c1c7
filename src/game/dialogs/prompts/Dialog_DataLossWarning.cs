namespace Farlane.Game;

/// <summary>Warns that progress lives on this device only, and offers the login that keeps it in the cloud.</summary>
public sealed class Dialog_DataLossWarning : DialogRoot
{
    [Authored] string m_localisedInstructionsIOS = "";
    [Authored] string m_localisedInstructionsGoogle = "";
    [Authored] string m_localisedInstructionsAmazon = "";
    [Authored] string m_localisedConfirmIOS = "";
    [Authored] string m_localisedConfirmGoogle = "";

    // Read by bindings.
    public string m_instructionText = "";
    public string m_buttonText = "";

    public static bool Display()
    {
        DialogStack.ShowDialog("Data Loss Warning Dialog");
        return true;
    }

    public override void Show(object? parameters)
    {
        EnableGoogle();
        base.Show(parameters);
    }

    public void EnableGoogle() => WriteTexts(m_localisedInstructionsGoogle, m_localisedConfirmGoogle);

    public void EnableIOS() => WriteTexts(m_localisedInstructionsIOS, m_localisedConfirmIOS);

    public void EnableAmazon() => WriteTexts(m_localisedInstructionsAmazon, m_localisedConfirmIOS);

    public void YesLogMeInForCloudSave() => DialogContent_DataLossWarning.Instance.Trigger_Yes();

    public void RemindDataLossWarning() => DialogContent_DataLossWarning.Instance.Trigger_Remind();

    public void NoThanksDataLossWarning() => DialogContent_DataLossWarning.Instance.Trigger_NoThanks();

    public override void OnBack() => NoThanksDataLossWarning();

    void WriteTexts(string instructionId, string buttonId)
    {
        m_instructionText = QVLanguage.Strings.GetString(instructionId);
        m_buttonText = QVLanguage.Strings.GetString(buttonId);
    }
}
