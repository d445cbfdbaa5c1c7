/*
 * Finds the live event that other records refer to, turns its data into text, and reports granted
 * benefits and the end of an event. LoadedEvent is the base; PledgedEvent and PaidEvent narrow it
 * to ticket events, the first for the start of a run, the second for its end and its revives. Each
 * yields null when its condition fails, and the records then carry empty event fields or the
 * single player mode.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

// The reports of live events, and what other records say about the one that is on.
public sealed partial class GameAnalytics
{
    const string EVENT_MODE_SINGLE_PLAYER = "Single player";
    const string EVENT_MODE_CHARACTER = "event";
    const string EVENT_MODE_ALTERNATIVE_REWARD = "event_characterAlreadyUnlocked";

    /// <summary>
    /// Worked out anew at each access, so a method that needs several values keeps the result in a
    /// local and tests that. Exists is asked first, which skips the other calls when it is false.
    /// </summary>
    static FestiveEvent? LoadedEvent
        => FestiveEventManager.Instance.Exists && FestiveEventManager.EventIsActiveAndLoaded() ? FestiveEventManager.GetFestiveEvent() : null;

    /// <summary>The event for which the coming run has a ticket.</summary>
    static FestiveEvent? PledgedEvent
        => LoadedEvent is { IsTicketEvent: true } loaded && FestiveEventManager.Instance.TicketController.HasPledgedTicketForRun() ? loaded : null;

    /// <summary>The event whose ticket has paid for the present run.</summary>
    static FestiveEvent? PaidEvent
        => LoadedEvent is { IsTicketEvent: true } loaded && FestiveEventManager.Instance.TicketController.HasPaidForEventRun() ? loaded : null;

    static string EventItemsOfRun => $"{EventCollectionMonitor.Instance.CollectedThisRun}";

    /// <summary>Whole seconds. A date of unspecified kind counts as local time.</summary>
    public static double ConvertToUnixTimestamp(DateTime date) => Math.Floor((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>
    /// Without a loaded event the event fields are empty text, not "0", so a reader can tell no
    /// event from an event without progress.
    /// </summary>
    public void eventnewBenefitGrantedFromSpecialEvent(string benefitID, string source, string paymentMethod)
    {
        FestiveEvent? liveEvent = LoadedEvent;
        Send(to => to.BenefitGrantedFromSpecialEvent, new BenefitGrantedFromSpecialEventData
        {
            BenefitID = benefitID,
            Source = source,
            Currency = paymentMethod,
            EventID = liveEvent is null ? "" : EventId(liveEvent, ""),
            EventRunsTotal = liveEvent is null ? "" : Stat(PlayerStats.StatNames.EventRuns_Total),
            EventTokensTotal = liveEvent is null ? "" : $"{EventProgress.CurrentCount}",
            EventTimeRemaining = liveEvent is null ? "" : TimeRemaining(liveEvent),
            EventFirstAttemptTime = liveEvent is null ? "" : FirstAttemptTime(liveEvent),
        });
    }

    public void newGameEventEnd(FestiveEvent fe, EventDialogController.DialogMode result)
    {
        int collected = EventProgress.GetEventProgress(fe);
        // A start of 0 is taken as no start: the duration is then "0" and not the whole Unix time
        // of now.
        double startTime = EventProgress.LoadStartTimeFromSaveGame(fe);
        // The last reward is read only after a success with the store initialised. Otherwise it
        // stays null, which gives an empty id and the quantity "0". Goods other than currency
        // count as "1"; currency gives its rings when there is at least 1, else its stars, so 0
        // rings and 20 stars give "20".
        bool isRewarded = result == EventDialogController.DialogMode.Success && StoreContent.StoreInitialised;
        StoreContent.StoreEntry? reward = isRewarded ? fe.m_lastRewardGranted : null;
        Send(to => to.GameEventEnd, new GameEventEndData
        {
            EventID = EventId(fe, "_"),
            EventState = $"{result}",
            EventItemsCollected = $"{collected}",
            EventDuration = startTime == 0 ? "0" : Text(ConvertToUnixTimestamp(Time.UtcNow) - startTime),
            RewardBenefitID = reward?.m_identifier ?? "",
            RewardQuantity = reward switch
            {
                null => "0",
                { m_type: not StoreContent.EntryType.Currency } => "1",
                { m_awards.m_playerRings: >= 1 } => $"{reward.m_awards.m_playerRings}",
                _ => $"{reward.m_awards.m_playerStars}",
            },
            TokensRequired = $"{fe.m_iCollectibleAmountRequired}",
            EventProgress = Progress(collected, fe.m_iCollectibleAmountRequired),
        });
    }

    /// <summary>
    /// The separator differs between records: name Spring and id 7 give Spring_7 with "_" and
    /// Spring7 with empty text.
    /// </summary>
    static string EventId(FestiveEvent liveEvent, string separator) => $"{liveEvent.m_sEventName}{separator}{liveEvent.m_sEventUniqueID}";

    /// <summary>
    /// The alternative reward must be tested before the last arm, which takes whatever event is
    /// left.
    /// </summary>
    static string ModeOf(FestiveEvent? liveEvent) => liveEvent switch
    {
        null => EVENT_MODE_SINGLE_PLAYER,
        { WillGrantAlternativeReward: true } => EVENT_MODE_ALTERNATIVE_REWARD,
        _ => EVENT_MODE_CHARACTER,
    };

    /// <summary>
    /// Whole percent, cut and not rounded: 2 of 3 gives 66. It is not capped, so 15 of 10 gives
    /// 150. The test for 0 keeps the division from yielding infinity or NaN.
    /// </summary>
    static string Progress(int collected, int required) => required == 0 ? "0" : $"{(int)(collected * 100f / required)}";

    /// <summary>
    /// Negative once the end date has passed.
    /// </summary>
    static string TimeRemaining(FestiveEvent liveEvent)
        => Text(ConvertToUnixTimestamp(liveEvent.m_dEndDate) - ConvertToUnixTimestamp(Time.UtcNow));

    /// <summary>
    /// Saved text wins and is sent as it was stored; the date held by the event serves only when
    /// the property is null or empty.
    /// </summary>
    static string FirstAttemptTime(FestiveEvent liveEvent)
        => PropertyStore.ActiveProperties.GetString(FestiveEventManager.EventFirstAttemptProperty()) is { Length: > 0 } saved
            ? saved
            : Text(ConvertToUnixTimestamp(liveEvent.m_firstAttempt));
}
