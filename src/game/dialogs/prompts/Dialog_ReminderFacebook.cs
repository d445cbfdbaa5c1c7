namespace Farlane.Game;

/// <summary>Invites to the social login a player who has had its reward already.</summary>
public sealed class Dialog_ReminderFacebook : DialogRoot
{
    public void SendTriggerMessages() => MenuTriggers.Instance?.SetFacebookLoginLocation_ReminderPopup();
}
