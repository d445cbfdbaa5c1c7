namespace Farlane.Services;

/// <summary>The log host, and the table in which it and the SDKs keep the latest analytics events. No secret is stored.</summary>
public sealed class EventLog
{
    const int MostKept = 5000;

    const string Table = """
        CREATE TABLE IF NOT EXISTS event (
            n INTEGER PRIMARY KEY, at INTEGER NOT NULL, source TEXT NOT NULL, name TEXT NOT NULL, player TEXT, data TEXT NOT NULL) STRICT
        """;

    readonly LocalServices m_services;

    internal EventLog(LocalServices services)
    {
        m_services = services;
        services.Database.Define(Table);
        services.Routes.Signed(Hosts.Log, "/track/event/", ["time", "key"], Track);
        services.Get<CloudSlots>().Deleting += Forget;
    }

    /// <summary>An event of an SDK. It returns at once.</summary>
    public void Add(string source, string name, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        string data = EventData.Join(parameters);
        long now = m_services.Clock.Now;
        string? player = m_services.Get<Players>().Current;
        m_services.Database.Post(sql => Store(sql, now, source, name, player, data));
    }

    static Reply Track(SignedCall call)
    {
        Store(call.Sql, call.Now, Hosts.Log, call["key"], call["player"], call["data"]);
        return call.Answer();
    }

    /// <summary>What an SDK reported before the game had connected names no player, and must go too.</summary>
    static void Forget(SignedCall call)
        => call.Sql.Run("DELETE FROM event WHERE player IN (?1, ?2) OR player IS NULL", call.Player, call.Device);

    static void Store(Sql sql, long now, string source, string name, string? player, string data)
    {
        sql.Run("INSERT INTO event (at, source, name, player, data) VALUES (?1, ?2, ?3, ?4, ?5)", now, source, name, player, EventData.Mask(data));
        sql.Run("DELETE FROM event WHERE n <= last_insert_rowid() - ?1", MostKept);
    }
}
