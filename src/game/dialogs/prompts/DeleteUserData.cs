namespace Farlane.Game;

/// <summary>The way from the options to the deletion of the player's data.</summary>
public sealed class DeleteUserData : Component
{
    public void ShowDialog() => DialogStack.ShowDialog(Dialog_DeleteDataUser.idDialogInfo);
}
