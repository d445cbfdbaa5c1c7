using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Farlane.Services;

/// <summary>Each player's mail, whose gifts can be claimed once. One that still holds a gift is kept.</summary>
public sealed class Inbox
{
    const int MostListed = 50;
    const long SecondsADay = 86400, KeptSeconds = 30 * SecondsADay;

    /// <summary>AUTOINCREMENT, so that a new mail never takes the id of a deleted one that a game still shows.</summary>
    const string Tables = """
        CREATE TABLE IF NOT EXISTS message (
            id INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT NOT NULL REFERENCES player, type INTEGER NOT NULL, title TEXT NOT NULL,
            content TEXT NOT NULL, gifts TEXT NOT NULL, sent INTEGER NOT NULL,
            read INTEGER NOT NULL, claimed INTEGER NOT NULL, removed INTEGER NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS returned (player TEXT PRIMARY KEY REFERENCES player) STRICT
        """;

    const string HoldsGift = "(gifts <> '[]' AND NOT claimed)";

    const string MailsOfPlayer = $"""
        SELECT id, type, title, content, read, claimed, gifts FROM message
        WHERE player = ?1 AND (sent > ?2 OR {HoldsGift}) AND NOT removed
        """;

    readonly LocalServices m_services;
    readonly Setting<bool> m_greetsReturn;

    internal Inbox(LocalServices services)
    {
        m_services = services;
        services.Database.Define(Tables);
        services.Switches.Action("inbox.send", "TYPE|TITLE|TEXT|ITEM*NUMBER,…: a mail to this player", SendBySwitch);
        m_greetsReturn = services.Switches.Toggle("inbox.return", isOn: true, "A gift pops up for a player who comes back on a later day");
        services.Get<CloudSlots>().Deleting += call => call.Sql.Run("DELETE FROM message WHERE player = ?1", call.Player);

        Players players = services.Get<Players>();
        players.Created += Welcome;
        players.Connected += GreetReturn;
        players.Route("/api/message/inbox/", call => List(call, type: null));
        players.Route("/api/message/notification/", call => List(call, Mail.Notification));
        players.Route("/api/message/mark-as-read/", call => Change(call, "UPDATE message SET read = 1 WHERE id = ?1"));
        players.Route("/api/message/remove/", call => Change(call, "UPDATE message SET removed = 1 WHERE id = ?1"));
        players.Route("/api/message/claim-gift/", Claim);
    }

    internal static void Send(Sql sql, string player, long now, Mail mail) => sql.Run(
        "INSERT INTO message VALUES (NULL, ?1, ?2, ?3, ?4, ?5, ?6, 0, 0, 0)",
        player, mail.Type, mail.Title, mail.Content, mail.Gifts.ToJsonString(), now);

    static void Welcome(SignedCall call)
        => Send(call.Sql, call.Player, call.Now, new Mail(Mail.Letter, "###MAIL_WELCOME_TITLE", "###MAIL_WELCOME_BODY", [Mail.Gift("Wumcoin", 500)]));

    static Reply List(SignedCall call, int? type)
    {
        // Waiting gifts first, or newer letters would push them out.
        const string Query = $"""
            SELECT * FROM ({MailsOfPlayer} AND type = coalesce(?3, type) ORDER BY {HoldsGift} DESC, id DESC LIMIT ?4) ORDER BY id DESC
            """;
        JsonArray mails = [.. call.Sql.Rows(Read, Query, call.Player, call.Now - KeptSeconds, type, MostListed)];
        return call.Answer(new JsonObject { ["messages"] = mails });
    }

    /// <summary>From then on it is kept as long as a new one, in case the game has to ask again.</summary>
    static Reply Claim(SignedCall call)
        => (bool)Find(call)["claimed"]!
            ? throw new Refusal(Codes.AlreadyDone)
            : Change(call, $"UPDATE message SET claimed = 1, read = 1, sent = {call.Now} WHERE id = ?1");

    static Reply Change(SignedCall call, string update)
    {
        JsonNode mail = Find(call);
        call.Sql.Run(update, (long)mail["id"]!);
        return call.Answer(new JsonObject { ["message"] = FindOrNull(call) ?? mail });
    }

    /// <summary>Another player's mail is as unknown as one that does not exist.</summary>
    static JsonNode Find(SignedCall call) => FindOrNull(call) ?? throw new Refusal(Codes.NotFound);

    static JsonNode? FindOrNull(SignedCall call)
        => call.Sql.Row(Read, MailsOfPlayer + " AND id = ?3", call.Player, call.Now - KeptSeconds, call["message_id"]);

    static JsonNode Read(SqliteDataReader row) => new JsonObject
    {
        ["id"] = row.GetInt64(0),
        ["type"] = row.GetInt32(1),
        ["title"] = row.GetString(2),
        ["content"] = row.GetString(3),
        ["read"] = row.GetBoolean(4),
        ["claimed"] = row.GetBoolean(5),
        ["gifts"] = JsonNode.Parse(row.GetString(6)),
    };

    void GreetReturn(SignedCall call)
    {
        long? firstDay = call.Sql.Number("SELECT created FROM player WHERE id = ?1", call.Player) / SecondsADay;
        bool isDue = m_greetsReturn.Value && call.Now / SecondsADay > firstDay;
        if (isDue && call.Sql.Run("INSERT OR IGNORE INTO returned VALUES (?1)", call.Player) > 0)
            Send(call.Sql, call.Player, call.Now, new Mail(Mail.Notification, "###GIFT_TITLE", "###GIFT_FROM|Farlane", [Mail.Gift("Wumcash", 3)]));
    }

    void SendBySwitch(string line)
    {
        Mail mail = Mail.Parse(line);
        string player = m_services.Get<Players>().Current ?? throw new FormatException("the game has not connected yet");
        m_services.Database.Post(sql => Send(sql, player, m_services.Clock.Now, mail));
    }
}
