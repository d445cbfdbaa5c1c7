using System.Text.Json;

namespace Farlane.Services;

/// <summary>What the game backend keeps of a player: an id of its own, name, avatar and a little data.</summary>
public sealed class Profiles
{
    internal const int Avatars = 16;

    const int IdLength = 16, LargestData = 10 << 10;

    const string Table = """
        CREATE TABLE IF NOT EXISTS profile (
            id TEXT PRIMARY KEY, player TEXT NOT NULL UNIQUE REFERENCES player, name TEXT, avatar TEXT, data TEXT NOT NULL) STRICT
        """;

    readonly Dice m_dice;

    internal Profiles(LocalServices services)
    {
        m_dice = services.Home.Dice;
        services.Database.Define(Table);
        services.Get<CloudSlots>().Deleting += Forget;
    }

    internal static string AvatarUrl(int index) => $"local/{index}";

    /// <summary>Refuses a call whose "pf_player_id" is not the profile of the token's player.</summary>
    internal static void DemandOwn(SignedCall call)
    {
        if (call.Sql.Text("SELECT id FROM profile WHERE player = ?1", call.Player) != call["pf_player_id"])
            throw new Refusal(Codes.NotAllowed);
    }

    internal static BackendProfile Of(Sql sql, string player) => Find(sql, "SELECT id, name, avatar FROM profile WHERE player = ?1", player);

    internal static BackendProfile WithId(Sql sql, string id) => Find(sql, "SELECT id, name, avatar FROM profile WHERE id = ?1", id);

    internal static void SetName(Sql sql, string player, string name) => sql.Run("UPDATE profile SET name = ?2 WHERE player = ?1", player, name);

    internal static void SetAvatar(Sql sql, string player, string url)
    {
        if (!Enumerable.Range(0, Avatars).Select(AvatarUrl).Contains(url))
            throw new Refusal(Codes.BadRequest);
        sql.Run("UPDATE profile SET avatar = ?2 WHERE player = ?1", player, url);
    }

    internal static Dictionary<string, string> DataOf(Sql sql, string player)
        => JsonSerializer.Deserialize<Dictionary<string, string>>(sql.Text("SELECT data FROM profile WHERE player = ?1", player) ?? "{}")!;

    internal static void AddData(Sql sql, string player, IReadOnlyDictionary<string, string> added)
    {
        Dictionary<string, string> data = DataOf(sql, player);
        foreach ((string key, string value) in added)
            data[key] = value;
        string json = JsonSerializer.Serialize(data);
        if (json.Length > LargestData)
            throw new Refusal(Codes.TooLarge);
        sql.Run("UPDATE profile SET data = ?2 WHERE player = ?1", player, json);
    }

    internal BackendProfile FindOrCreate(Sql sql, string player)
    {
        const string Create = "INSERT OR IGNORE INTO profile SELECT ?1, id, NULL, NULL, '{}' FROM player WHERE id = ?2";
        sql.Run(Create, m_dice.Text("0123456789ABCDEF", IdLength), player);
        return Of(sql, player);
    }

    static BackendProfile Find(Sql sql, string query, string key)
        => sql.Row(row => new BackendProfile(row.GetString(0), row[1] as string, row[2] as string), query, key) ?? throw new Refusal(Codes.NotFound);

    /// <summary>A game that is not logged in to the game backend sends no id, and its player's profile is emptied all the same.</summary>
    static void Forget(SignedCall call)
    {
        if (call["pf_player_id"] != "")
            DemandOwn(call);
        call.Sql.Run("UPDATE profile SET name = NULL, avatar = NULL, data = '{}' WHERE player = ?1", call.Player);
    }
}
