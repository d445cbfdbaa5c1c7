/*
 * Counts each collected token for the run and passes it on to EventProgress, which keeps the
 * total; a new game resets only the run's count.
 */
namespace Farlane.Game;

/// <summary>Counts the tokens of a run.</summary>
public sealed class EventCollectionMonitor : MonoSingleton<EventCollectionMonitor>
{
    public int CollectedThisRun { get; set; }
    public int CollectedInTotal => EventProgress.CurrentCount;

    public void CollectCollectable()
    {
        CollectedThisRun++;
        EventProgress.CollectableCollected();
    }

    protected override void Start() => EventDispatch.RegisterInterest("OnNewGameAboutToStart", this);

    void Event_OnNewGameAboutToStart() => CollectedThisRun = 0;
}
