/*
 * Keeps a scheduled reminder in two places: as a row of the database, which outlives the run, and
 * in m_waiting, which serves the present one. Schedule fills both and sets a watch through the
 * Bridge; once the servers' clock reaches the due second, Deliver clears both and Post shows the
 * text. Initialise takes from the table what fell due in the meantime and shows it by the same
 * Post. Replacing or cancelling a reminder leaves its watch in place but makes IsWaiting false for
 * it, so that the watch ends without showing anything.
 */
namespace Farlane.Services;

/// <summary>
/// Plays the device's reminders. One that falls due is shown above the game. Nothing runs while the game is closed: what falls due
/// then is shown at the next start, of several the last.
/// </summary>
public sealed class Notices : ILocalNotices
{
    /// <summary>
    /// The key of device and id lets INSERT OR REPLACE overwrite a reminder that is scheduled again
    /// under its id, and keeps the reminders of different devices apart.
    /// </summary>
    const string Table = """
        CREATE TABLE IF NOT EXISTS notice (
            device TEXT NOT NULL, id INTEGER NOT NULL, due INTEGER NOT NULL, title TEXT NOT NULL, text TEXT NOT NULL,
            PRIMARY KEY (device, id)) STRICT
        """;

    /// <summary>An event that "is starting" has long begun after that.</summary>
    const long SecondsWorthShowing = 24 * 60 * 60;

    readonly LocalServices m_services;
    readonly Dictionary<int, Notice> m_waiting = [];

    internal Notices(LocalServices services)
    {
        m_services = services;
        services.Database.Define(Table);
        services.Switches.Action("notices.list", "Shows the notices that are waiting", _ => ShowList());
        services.Bridge.Provide<ILocalNotices>(this);
    }

    public void Initialise(bool isHandled, int startId, bool autoIncrement)
    {
        m_services.Home.Calls.Note("notices.initialise");
        string device = Machine.Id;
        Task<List<Notice>> missed = m_services.Database.Ask(sql => TakeMissed(sql, device));

        // Without the database they stay missed until the next start.
        m_services.Bridge.When(() => missed.IsCompleted, () => (missed.IsCompletedSuccessfully ? missed.Result : []).ForEach(ShowMissed));
    }

    public void Schedule(int id, DateTime date, string title, string text, string channel)
    {
        // Notices go by the servers' clock, so that a switch which skips time brings them too.
        ServiceClock clock = m_services.Clock;
        // A local time is turned into its distance from clock.UtcNow and laid onto the servers'
        // clock: with 12:00 here and 15:00 there, a date of 12:10 UTC falls due at 15:10. A date
        // of another kind is taken as server time already.
        DateTime due = date.Kind == DateTimeKind.Local ? clock.ServerTime + (date.ToUniversalTime() - clock.UtcNow) : date;
        var notice = new Notice(id, (long)(due - DateTime.UnixEpoch).TotalSeconds, title, text);
        m_services.Home.Calls.Note("notices.schedule", [new("id", $"{id}"), new("due", $"{due:s}"), new("text", text), new("channel", channel)]);
        string device = Machine.Id;
        m_services.Database.Post(sql => sql.Run("INSERT OR REPLACE INTO notice VALUES (?1, ?2, ?3, ?4, ?5)", device, id, notice.Due, title, text));
        Await(notice);
    }

    public void Post(int id, string title, string text)
    {
        if (!m_services.Get<Permissions>().AllowsNotifications)
            return;
        m_services.Home.Calls.Note("notices.shown", [new("id", $"{id}"), new("text", text)]);
        m_services.Windows.Notice(title, text);
    }

    /// <summary>What is due already is past cancelling.</summary>
    public void CancelAll()
    {
        m_services.Home.Calls.Note("notices.cancel");
        m_waiting.Clear();
        string device = Machine.Id;
        m_services.Database.Post(sql => sql.Run("DELETE FROM notice WHERE device = ?1 AND due > ?2", device, m_services.Clock.Now));
    }

    List<Notice> TakeMissed(Sql sql, string device)
    {
        long now = m_services.Clock.Now;
        List<Notice> missed = sql.Rows(
            row => new Notice(row.GetInt32(0), row.GetInt64(1), row.GetString(2), row.GetString(3)),
            "SELECT id, due, title, text FROM notice WHERE device = ?1 AND due BETWEEN ?2 AND ?3 ORDER BY due",
            device, now - SecondsWorthShowing, now);
        // Reaches further back than the query, so rows more than a day late go unseen. With now at
        // 1,000,000, those due from 913,600 on are returned, and all up to 1,000,000 are deleted
        // so that the next start does not bring them again.
        sql.Run("DELETE FROM notice WHERE device = ?1 AND due <= ?2", device, now);
        return missed;
    }

    void ShowMissed(Notice notice)
    {
        DateTimeOffset due = DateTimeOffset.FromUnixTimeSeconds(notice.Due).ToLocalTime();
        Post(notice.Id, $"{notice.Title} · {due:HH:mm}", notice.Text);
    }

    void Await(Notice notice)
    {
        m_waiting[notice.Id] = notice;
        m_services.Bridge.When(() => !IsWaiting(notice) || m_services.Clock.Now >= notice.Due, () => Deliver(notice));
    }

    /// <summary>
    /// Records are equal by value, so the reference is compared: even an identical notice scheduled
    /// anew ends the watch of the one before it.
    /// </summary>
    bool IsWaiting(Notice notice) => m_waiting.TryGetValue(notice.Id, out Notice? waiting) && ReferenceEquals(waiting, notice);

    void Deliver(Notice notice)
    {
        // The watch also ends for a notice that was replaced, and then the entry and the row under
        // this id belong to its successor and must stay.
        if (!IsWaiting(notice))
            return;
        m_waiting.Remove(notice.Id);
        string device = Machine.Id;
        m_services.Database.Post(sql => sql.Run("DELETE FROM notice WHERE device = ?1 AND id = ?2", device, notice.Id));
        Post(notice.Id, notice.Title, notice.Text);
    }

    void ShowList()
    {
        IEnumerable<string> lines = m_waiting.Values
            .OrderBy(notice => notice.Due)
            .Select(notice => $"{DateTime.UnixEpoch.AddSeconds(notice.Due):u}\n{notice.Text}");
        m_services.Get<WebPages>().Show($"{PlatformWindow.Translate("PLATFORM_NOTIFICATIONS")}\n{string.Join("\n\n", lines)}");
    }

    /// <param name="Due">Unix seconds.</param>
    sealed record Notice(int Id, long Due, string Title, string Text);
}
