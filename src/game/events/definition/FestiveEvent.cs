/*
 * Holds what is known of one event and answers whether the player may enter it now. The answers
 * are worked out anew at each call from the state number, the dates, the player's region and age
 * and the saved progress. SuitsThisGame is the exception: it is settled once, while the file is
 * read. EventIsNowOpen takes in neither that nor the end date, so a caller who cares about them
 * must also ask SuitsThisGame and IsOver.
 */
namespace Farlane.Game;

/// <summary>One live event as its file describes it: a window of time, tokens to gather on the road, and a prize.</summary>
public sealed partial class FestiveEvent
{
    public int m_iConfig_FormatVersion;
    public string m_sEventName = "";
    public string m_sEventUniqueID = "";
    public int m_iEventState;
    public int m_iConfigVersion;
    public int m_iAssetBundleVersion;

    /// <summary>
    /// These bounds stay in force when the file gives no valid version.
    /// </summary>
    public string m_sMinGameVersion = "0.0.0";
    public string m_sMaxGameVersion = "999.0.0";
    public string m_sPlatformSupportedString = "";

    /// <summary>Three-letter country codes; empty for everywhere.</summary>
    public string m_sSupportedRegions = "";
    /// <summary>
    /// Below 1 there is no age limit.
    /// </summary>
    public int m_iAgeMinimum;

    public EventAccess m_eventAccessType;
    public EventRule m_eventRuleType;
    public DateTime m_dStartDate;
    public DateTime m_dEndDate;
    public int m_iMinsRequiredToIntroEvent;

    /// <summary>
    /// The defaults hold unless ReadNotice finds a readable lead time, which replaces the time and
    /// sets the flag.
    /// </summary>
    public bool m_eventStartNoticeEnabled = FestiveEventManager.DEFAULT_EVENT_START_NOTICE_ENABLED;
    public bool m_eventEndNoticeEnabled = FestiveEventManager.DEFAULT_EVENT_END_NOTICE_ENABLED;
    public bool m_eventComingSoonNoticeEnabled = FestiveEventManager.DEFAULT_EVENT_COMING_SOON_NOTICE_ENABLED;
    public TimeSpan m_eventStartNotice = FestiveEventManager.DEFAULT_EVENT_START_NOTICE;
    public TimeSpan m_eventEndNotice = FestiveEventManager.DEFAULT_EVENT_END_NOTICE;
    public TimeSpan m_eventComingSoonNotice = FestiveEventManager.DEFAULT_EVENT_COMING_SOON_NOTICE;

    public int m_iCollectibleAmountRequired;
    public int m_iCollectable_MinSpawnSpacing;
    public int m_iCollectable_MaxSpawnSpacing;
    public string? m_availableZones;
    public bool m_allowBossEncounterDuringRun;

    /// <summary>When its runs begin; null for the hour of all runs.</summary>
    public DayNightController.TimeOfDay? m_firstTimeOfDay;

    public DateTime m_firstAttempt = DateTime.UnixEpoch;

    bool m_hasTimerOverride;

    /// <summary>
    /// The file gives these as numbers from 0, so their order must stay. GetEventState uses the
    /// last member as its upper bound.
    /// </summary>
    public enum EventState
    {
        Off,
        On,
        Expired,
        ClosedToNewEntries,
    }

    /// <summary>
    /// Files spell these names exactly, case included; any other text falls back to Open.
    /// </summary>
    public enum EventAccess
    {
        Open,
        Ticket,
    }

    public enum EventRule
    {
        Collect,
    }

    public bool DisplayWidgetOnMainMenu { get; private set; }
    public bool DisplayPrizeBuyOptionOnTicketDialog { get; private set; }
    public bool AllowRunAsEventCharacter { get; private set; }
    public bool ForceRunAsEventCharacter { get; private set; }

    /// <summary>
    /// Built at the first read and then kept, so the name and the unique id must be set before
    /// that.
    /// </summary>
    public string m_cachedPropertyName_CurrentCount => field ??= PropertyName("CurrentCount");
    public string m_cachedPropertyName_EventState => field ??= PropertyName("EventState");
    public string m_cachedPropertyName_StartTime => field ??= PropertyName("StartTime");

    public bool IsTicketEvent => m_eventAccessType == EventAccess.Ticket;
    public bool EventIsExpired => GetEventState() == EventState.Expired;
    public bool EventIsClosedForNewEntries => GetEventState() == EventState.ClosedToNewEntries;
    public bool HasAttemptedEvent => EventProgress.GetEventState(this) != EventProgress.EventInteractionState.NotIntroduced;
    /// <summary>
    /// With a minimum of 13, a player of 12 is kept out and one of 13 is let in.
    /// </summary>
    public bool IsAgeResticted => m_iAgeMinimum >= 1 && AgeGateController.Instance.UserAge < m_iAgeMinimum;

    public bool IsInSupportedRegion
        => m_sSupportedRegions == "" || m_sSupportedRegions.Contains(QVLanguage.State.GetISOLocaleString(), StringComparison.OrdinalIgnoreCase);

    /// <summary>The end date does not count here.</summary>
    public bool EventIsNowOpen => IsOpenAtAnyAge && !IsAgeResticted;

    /// <summary>
    /// An event closed to new entries stays open for a player who has gone past NotIntroduced.
    /// </summary>
    public bool IsOpenAtAnyAge
        => IsInSupportedRegion
            && DCTime.GetCurrentTimeUtc() >= m_dStartDate
            && (GetEventState() == EventState.On || EventIsClosedForNewEntries && HasAttemptedEvent);

    /// <summary>Its time is up, or the server has ended it.</summary>
    public bool IsOver => EventIsExpired || m_dEndDate < DCTime.GetCurrentTimeUtc();

    /// <summary>It is meant for this platform and this version of the game.</summary>
    public bool SuitsThisGame { get; private set; }

    /// <summary>
    /// A number outside the enum counts as Off.
    /// </summary>
    public EventState GetEventState() => m_iEventState is >= 0 and <= (int)EventState.ClosedToNewEntries ? (EventState)m_iEventState : EventState.Off;

    public TimeSpan GetTimeRemaining()
    {
        // Past the end the difference is negative, and callers get zero instead.
        TimeSpan left = m_dEndDate - DCTime.GetCurrentTimeUtc();
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public bool HasGotTimerOverride() => m_hasTimerOverride;

    public void SetHasGotTimerOverride(bool hasOverride) => m_hasTimerOverride = hasOverride;

    /// <summary>
    /// Name "Winter" and id "7" give "Event_Event_Winter7_CollectibleID_StartTime" for the start
    /// time.
    /// </summary>
    string PropertyName(string what) => $"Event_Event_{m_sEventName}{m_sEventUniqueID}_CollectibleID_{what}";
}
