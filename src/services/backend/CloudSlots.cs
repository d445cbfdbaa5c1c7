using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>One text for each player and key: the save in the cloud.</summary>
public sealed class CloudSlots
{
    const int LongestKey = 32;
    const string SaveKey = "d";

    /// <summary>A save lists all that was bought with money, with some 200 bytes for each pack. The game takes no reply above 1 MB.</summary>
    const int LargestText = 512 << 10;

    /// <summary>"older" is one step back, for a wrong choice in the conflict dialog. Only a person reads it.</summary>
    const string Table = """
        CREATE TABLE IF NOT EXISTS slot (
            player TEXT NOT NULL REFERENCES player, key TEXT NOT NULL, updated INTEGER NOT NULL,
            checksum TEXT NOT NULL, data TEXT NOT NULL, older TEXT, PRIMARY KEY (player, key)) STRICT
        """;

    static readonly string[] s_verified = ["time", "updated", "checksum"];

    readonly LocalServices m_services;
    readonly Players m_players;

    internal CloudSlots(LocalServices services)
    {
        m_services = services;
        m_players = services.Get<Players>();
        services.Database.Define(Table);
        services.Switches.Action("cloud.put", "FILE: stores it as this player's save, as another device would", PutFile);
        m_players.Route("/api/data/load/", Load, "key");
        m_players.Route("/api/data/save/", Save, "key");
        m_players.Route("/api/data/delete/", Delete, "key");
    }

    /// <summary>The player wants all their data gone: each feature removes its rows, or throws a <see cref="Refusal"/> and nothing goes.</summary>
    public event Action<SignedCall>? Deleting;

    static Reply Load(SignedCall call)
    {
        Slot slot = Find(call.Sql, call.Player, KeyOf(call)) ?? new Slot(0, "", "");
        bool isKnown = call.Fields.GetValueOrDefault("checksum") == slot.Checksum;
        var record = new JsonObject { ["updated"] = slot.Updated, ["checksum"] = slot.Checksum, ["data"] = isKnown ? "" : slot.Data };
        return call.Answer(record, s_verified);
    }

    static Reply Save(SignedCall call)
    {
        if (Encoding.UTF8.GetByteCount(call["data"]) > LargestText)
            throw new Refusal(Codes.TooLarge);
        Slot slot = Store(call.Sql, call.Player, KeyOf(call), call["data"], call.Now);
        return call.Answer(new JsonObject { ["updated"] = slot.Updated, ["checksum"] = slot.Checksum }, s_verified);
    }

    Reply Delete(SignedCall call)
    {
        call.Sql.Run("DELETE FROM slot WHERE player = ?1 AND key = ?2", call.Player, KeyOf(call));
        Deleting?.Invoke(call);
        var record = new JsonObject { ["updated"] = call.Now, ["checksum"] = "", ["data"] = "", ["playfabId"] = call["pf_player_id"] };
        return call.Answer(record, [.. s_verified, "playfabId"]);
    }

    void PutFile(string file)
    {
        string text = File.Exists(file) ? File.ReadAllText(file) : throw new FormatException($"there is no file {file}");
        string player = m_players.Current ?? throw new FormatException("the game has not connected yet");
        m_services.Database.Post(sql => Store(sql, player, SaveKey, text, m_services.Clock.Now));
    }

    static string KeyOf(SignedCall call)
        => call["key"] is { Length: > 0 and <= LongestKey } key && key.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_')
            ? key
            : throw new Refusal(Codes.BadRequest);

    static Slot? Find(Sql sql, string player, string key) => sql.Row(
        row => new Slot(row.GetInt64(0), row.GetString(1), row.GetString(2)),
        "SELECT updated, checksum, data FROM slot WHERE player = ?1 AND key = ?2",
        player,
        key);

    static Slot Store(Sql sql, string player, string key, string data, long now)
    {
        Slot? older = Find(sql, player, key);
        string checksum = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(data)));
        var slot = new Slot(Math.Max(now, older?.Updated + 1 ?? 0), checksum, data);
        sql.Run("INSERT OR REPLACE INTO slot VALUES (?1, ?2, ?3, ?4, ?5, ?6)", player, key, slot.Updated, checksum, data, older?.Data);
        return slot;
    }

    sealed record Slot(long Updated, string Checksum, string Data);
}
