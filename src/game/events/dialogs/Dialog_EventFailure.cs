/*
 * Exposes the failure texts and bar value of its base class under its own names, and passes the
 * closing to the controller.
 */
using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>The time is up, and tokens are missing.</summary>
public sealed class Dialog_EventFailure : EventDialog
{
    public string m_bodyText => BodyOneText;
    public string m_collectionSummary => CollectedDisplayText;
    public float m_progressBarValue => ProgressBarValue;

    public void Trigger_FailureClosed() => Controller.Trigger_FailureDialogClosed();
}
