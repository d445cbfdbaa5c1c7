using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>The event is won. The prize is given however the dialog closes.</summary>
public sealed class Dialog_EventSuccess : EventDialog
{
    public string m_bodyText => BodyOneText;

    public void Trigger_SuccessClosed() => Controller.Trigger_SuccessDialogClosed();

    public override void DialogPopped()
    {
        Trigger_SuccessClosed();
        base.DialogPopped();
    }
}
