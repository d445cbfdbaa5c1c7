namespace Farlane.Game;

/// <summary>Says that logging in with other services is switched off.</summary>
public sealed class Dialog_SocialIsDisable : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Social is Disable Dialog");
        return true;
    }

    public void Trigger_Ok() => Dismiss();
}
