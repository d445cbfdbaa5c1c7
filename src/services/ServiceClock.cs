/*
 * Derives two times from one machine clock, each with its own offset: the device's from a switch,
 * the servers' from a row of the setting table. Both switches for the servers' time end in Move,
 * which posts the change to the database, stores it and only then replaces m_offsetSeconds.
 * Readers take that field through Interlocked, as other threads may be writing it.
 */
namespace Farlane.Services;

/// <summary>The machine's clock as the device has it, and the servers' beside it. Switches move each by itself.</summary>
public sealed class ServiceClock : IClock
{
    const string OffsetSetting = "clock.offset";

    static readonly TimeSpan s_afterMidnight = TimeSpan.FromSeconds(10);

    readonly IClock m_machine;
    readonly Database m_database;
    readonly Setting<TimeSpan> m_deviceOffset;
    long m_offsetSeconds;

    internal ServiceClock(LocalServices services)
    {
        m_machine = services.Options.Clock;
        m_database = services.Database;
        m_database.Define("CREATE TABLE IF NOT EXISTS setting (name TEXT PRIMARY KEY, value TEXT NOT NULL) STRICT");
        // Without a stored row the offset is 0, as it also is until this has run.
        m_database.Post(sql => m_offsetSeconds = sql.Number("SELECT value FROM setting WHERE name = ?1", OffsetSetting) ?? 0);

        Switchboard switches = services.Switches;
        m_deviceOffset = switches.Span("clock.device", "0", "Moves the device's clock");
        switches.Stored(OffsetSetting, "0", "Moves the servers' clock: 25h, +2d, -90s", () => Spans.Write(Offset), SetOffset);
        switches.Action("clock.next", "Moves the servers' clock into the next day or week", SkipTo, "day", "week");
    }

    /// <summary>The device's.</summary>
    public DateTime UtcNow => m_machine.UtcNow + m_deviceOffset.Value;

    public DateTime ServerTime => m_machine.UtcNow + Offset;

    /// <summary>The servers' time in Unix seconds, as replies and tables have it.</summary>
    public long Now => new DateTimeOffset(ServerTime).ToUnixTimeSeconds();

    TimeSpan Offset => TimeSpan.FromSeconds(Interlocked.Read(ref m_offsetSeconds));

    public double Advance() => m_machine.Advance();

    void SetOffset(string text)
    {
        TimeSpan span = Spans.Read(text);
        // Offset is read inside the posted work, so a relative span adds to the value of that
        // moment.
        Move(() => Spans.IsRelative(text) ? Offset + span : span);
    }

    void SkipTo(string what) => Move(() =>
    {
        DateTime now = ServerTime;
        // Monday gives 0 and Sunday 6, so "week" on a Wednesday adds 7 - 2 = 5 days, and on a
        // Monday a full 7.
        int daysSinceMonday = ((int)now.DayOfWeek + 6) % 7;
        DateTime midnight = now.Date.AddDays(what == "week" ? 7 - daysSinceMonday : 1);
        return Offset + (midnight + s_afterMidnight - now);
    });

    /// <summary>Stored, so that the servers' time does not run back at the next start.</summary>
    void Move(Func<TimeSpan> newOffset) => m_database.Post(sql =>
    {
        // Rounded up to whole seconds, so that a skip never lands short of its target.
        long seconds = (long)Math.Ceiling(newOffset().TotalSeconds);
        sql.Run("INSERT OR REPLACE INTO setting VALUES (?1, ?2)", OffsetSetting, $"{seconds}");
        Interlocked.Exchange(ref m_offsetSeconds, seconds);
    });
}
