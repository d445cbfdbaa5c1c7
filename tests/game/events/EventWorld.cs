namespace Farlane.Tests;

/// <summary>The whole game with events as the server starts them. Night Run is on from a week after the first moment.</summary>
public abstract class EventWorld
{
    protected readonly BootedGame m_game = BootedGame.WithServices("clock.offset 7d", "clock.device 7d");

    protected static FestiveEventManager Manager => FestiveEventManager.Instance;
    protected static EventTicketController Tickets => Manager.TicketController;
    protected static FestiveEvent NightRun => Manager.FestiveEventList().Single(known => known.m_sEventName == "NightRun");
    protected static int TokensOnTheRoad
        => TrackGenerator.Instance.Info.All.Count(entry => entry.Entity.InstanceKind == TrackEntity.Kind.EventCollectable);

    protected static void FinishTutorial() => PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 2);

    protected void Join()
    {
        FinishTutorial();
        LeaveDialogsUntil("event_intro");
        LeaveDialogsUntil(null);
    }

    protected void StartEventRun()
    {
        MenuTriggers.Instance.StartEventRun();
        m_game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        Kestro.Tracker!.Invulnerable = true;
    }

    protected void LeaveDialogsUntil(string? wanted) => m_game.StepUntil(() =>
    {
        if (DialogStack.IsDialogShown && DialogStack.ShowingDialog != wanted)
            m_game.Press(Key.Escape);
        return DialogStack.ShowingDialog == wanted;
    });

    protected void Refresh()
    {
        Manager.refreshEventConfigs = true;
        m_game.Pass(2);
    }
}
