namespace Farlane.Game;

/// <summary>A token of a live event.</summary>
public sealed class EventCollectable : Pickup
{
    [Authored] string m_eventName = "";

    public void SetEventName(string eventName) => m_eventName = eventName;

    public string GetEventName() => m_eventName;

    public bool IsValidForCurrentEvent() => !string.IsNullOrEmpty(m_eventName) && FestiveEventManager.GetFestiveEvent()?.m_sEventName == m_eventName && IsEventActive();

    /// <summary>A live event with tickets counts only in runs that were paid for.</summary>
    public bool IsEventActive() => FestiveEventManager.GetFestiveEvent() is not { IsTicketEvent: true } || FestiveEventManager.IsTicketRun;

    protected override void OnCollected()
    {
        // A track that was built before its live event ended still carries its tokens.
        if (!IsValidForCurrentEvent())
            return;
        EventCollectionMonitor.Instance.CollectCollectable();
        EventDispatch.GenerateEvent("EventCollectableCollected");
        Kestro.RenderManager?.playGCCCollectedParticles();
        Audio.PlayClip(AudioContentManager.Instance?.GetAudioClip(AudioContentManager.OverridableClips.game_event_collectable), loop: false);
    }
}
