namespace Farlane.Game;

/// <summary>Stands in: the dialog of a message with a gift.</summary>
public static class Dialog_MessageGift
{
    public static void Display(object message) => DialogStack.ShowDialog("s_dialog_message_gift");
}
