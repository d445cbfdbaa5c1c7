namespace Farlane.Game;

/// <summary>Opens dialogs with sample values. One that is not named here shows what it finds by itself.</summary>
public static class DialogSamples
{
    public static void Open(string identifier)
    {
        switch (identifier)
        {
            case "General Info Dialog":
                DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.ReviveConversion);
                break;
            case "Age Gate Dialog":
                Dialog_AgeGate.Display(allowAndroidBackButton: true);
                break;
            case "Parent Gate Dialog":
                Dialog_ParentalGate.Display(allowAndroidBackButton: true);
                break;
            case "Mouse Or Keyboard Dialog":
                DialogStack.ShowDialog("Controls Review Dialog");
                break;
            case "Hint Dialog":
                Dialog_Hint.Display(DialogContent_Hints.SpecialPriorityHintList[0].MyHint, 0);
                break;
            case "Character Confirmation Dialog":
                Dialog_CharacterConfirmation.Display(Characters.Type.Tamsel);
                break;
            default:
                DialogStack.ShowDialog(identifier);
                break;
        }
    }
}
