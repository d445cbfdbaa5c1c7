namespace Farlane.Game;

/// <summary>Says what a deletion takes away, before the player is asked to confirm it.</summary>
public sealed class Dialog_InfoUserData : DialogRoot
{
    public void ShowDialogConfirm() => DialogStack.ShowDialog(Dialog_DeleteDataUser.idDialog);
}
