using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>An event introduces itself: what to gather, for what, and how long.</summary>
public sealed class Dialog_EventIntro : EventDialog
{
    public string m_subtitle => SubtitleText;
    public string m_collectionSummary => CollectedDisplayText;
    public string m_timer => TimerText;

    public void Trigger_LetsGo() => Controller.Trigger_InitialScreenStartEvent();
}
