using static Farlane.Game.LocalNotifications;

namespace Farlane.Game;

// What the system tells the player about events while the game is closed.
public sealed partial class FestiveEventManager
{
    public const bool DEFAULT_EVENT_START_NOTICE_ENABLED = true;
    public const bool DEFAULT_EVENT_END_NOTICE_ENABLED = true;
    public const bool DEFAULT_EVENT_COMING_SOON_NOTICE_ENABLED = false;

    /// <summary>"id=1,other=2". An event's notices are known by its number, which is never given out again.</summary>
    const string EVENT_INTEGER_IDS_PROPERTY = "EventSystem_Integer_Ids";

    public static TimeSpan DEFAULT_EVENT_START_NOTICE => TimeSpan.Zero;
    public static TimeSpan DEFAULT_EVENT_END_NOTICE => TimeSpan.FromDays(1);
    public static TimeSpan DEFAULT_EVENT_COMING_SOON_NOTICE => TimeSpan.FromDays(7);

    /// <summary>-1 for an event that has none.</summary>
    public static int GetIntegerId(string uniqueId) => GetIntegerIdList(out _).GetValueOrDefault(uniqueId, -1);

    static OrderedDictionary<string, int> GetIntegerIdList(out int maxIdValue)
    {
        OrderedDictionary<string, int> ids = [];
        foreach (string pair in PropertyStore.ActiveProperties.GetList(EVENT_INTEGER_IDS_PROPERTY))
            if (pair.Split('=') is [var uniqueId, var written] && int.TryParse(written, out int number))
                ids[uniqueId] = number;
        maxIdValue = ids.Values.DefaultIfEmpty().Max();
        return ids;
    }

    static void WriteIntegerIds(OrderedDictionary<string, int> ids)
    {
        PropertyStore.Store(EVENT_INTEGER_IDS_PROPERTY, string.Join(',', ids.Select(pair => $"{pair.Key}={pair.Value}")));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static void ScheduleNotice(FestiveEvent fe, TYPE type, DateTime moment, TimeSpan lead)
    {
        if (moment - DCTime.GetCurrentTimeUtc() <= lead)
            return;
        string title = FestiveEventLocalisation.GetEventDialogString(fe, FestiveEventLocalisation.EventStrings.TITLE);
        ScheduleLocalEventNotification(moment - lead, type, GetIntegerId(fe.m_sEventUniqueID), title);
    }

    void ScheduleLocalNotifications()
    {
        if (!IsTutorialFinished)
            return;
        ValidateIntegerIds();
        foreach (FestiveEvent fe in m_festiveEventList.Where(fe => fe.GetEventState() == FestiveEvent.EventState.On && fe.SuitsThisGame))
        {
            bool isOpen = fe.EventIsNowOpen;

            // Whoever has won, or came too late to be invited, cannot make one more run.
            if (isOpen && fe.m_eventEndNoticeEnabled && IsOnOffer(fe))
                ScheduleNotice(fe, TYPE.EVENT_ABOUT_TO_END, fe.m_dEndDate, fe.m_eventEndNotice);
            if (!isOpen && fe.m_eventStartNoticeEnabled)
                ScheduleNotice(fe, TYPE.EVENT_ABOUT_TO_START, fe.m_dStartDate, fe.m_eventStartNotice);
            if (!isOpen && fe.m_eventComingSoonNoticeEnabled)
                ScheduleNotice(fe, TYPE.EVENT_COMING_SOON, fe.m_dStartDate, fe.m_eventComingSoonNotice);
        }
    }

    void ValidateIntegerIds()
    {
        OrderedDictionary<string, int> ids = GetIntegerIdList(out int last);
        int known = ids.Count;
        foreach (FestiveEvent fe in m_festiveEventList)
            if (!ids.ContainsKey(fe.m_sEventUniqueID))
                ids[fe.m_sEventUniqueID] = ++last;
        if (ids.Count > known)
            WriteIntegerIds(ids);
    }
}
