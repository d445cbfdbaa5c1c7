using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>Players, the devices they connect from, and the access tokens by which every other call knows them.</summary>
public sealed class Players
{
    const string IdLetters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
    const int IdLength = 12, TokenBytes = 32;

    /// <summary>A replaced token stays good so long, or a call under way would make the game drop the new one.</summary>
    const int GraceSeconds = 60;

    /// <summary>A token that has been over for so long is forgotten.</summary>
    const int KeptSeconds = 30 * 86400;

    const string Tables = """
        CREATE TABLE IF NOT EXISTS player (id TEXT PRIMARY KEY, created INTEGER NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS account (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, player TEXT NOT NULL UNIQUE REFERENCES player) STRICT;
        CREATE TABLE IF NOT EXISTS device (
            id TEXT PRIMARY KEY, own TEXT NOT NULL REFERENCES player, player TEXT NOT NULL REFERENCES player,
            release INTEGER NOT NULL, info TEXT NOT NULL, push TEXT, seen INTEGER NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS token (
            hash BLOB PRIMARY KEY, device TEXT NOT NULL REFERENCES device, player TEXT NOT NULL REFERENCES player,
            expires INTEGER NOT NULL, replaced INTEGER) STRICT
        """;

    readonly Routes m_routes;
    readonly Dice m_dice;
    readonly Setting<TimeSpan> m_tokenLife;

    internal Players(LocalServices services)
    {
        m_routes = services.Routes;
        m_dice = services.Home.Dice;
        services.Database.Define(Tables);
        m_tokenLife = services.Switches.Span("token.life", "24h", "How long a new access token is good");
        services.Switches.Action("token.drop", "Forgets all access tokens", _ => services.Database.Post(sql => sql.Run("DELETE FROM token")));
        m_routes.Signed(Hosts.Api, "/api/device/", ["device_id", "release_id", "info"], Connect);
        Route("/api/time/", call => call.Answer());
    }

    /// <summary>The call's player is new. Inside its transaction, like the next.</summary>
    public event Action<SignedCall>? Created;

    /// <summary>A device has connected as the call's player, or has changed to that player.</summary>
    public event Action<SignedCall>? Connected;

    /// <summary>Whom this start of the game last got a token for; null before. For faces and switches, inside database work.</summary>
    public string? Current { get; private set; }

    /// <summary>A path of the API that needs a token. "access_token" and "time" are signed, then the fields named.</summary>
    public void Route(string path, Func<SignedCall, Reply> handle, params string[] alsoSigned)
        => m_routes.Signed(Hosts.Api, path, ["access_token", "time", .. alsoSigned], call => handle(Authorise(call)));

    internal string Create(SignedCall call)
    {
        string player;
        do
            player = m_dice.Text(IdLetters, IdLength);
        while (call.Sql.Run("INSERT OR IGNORE INTO player VALUES (?1, ?2)", player, call.Now) == 0);
        Created?.Invoke(call with { Player = player });
        return player;
    }

    /// <summary>Makes the player the device's, and answers with a new token for both.</summary>
    internal Reply LogIn(SignedCall call, string player, string? account)
    {
        string token = Base64Url.EncodeToString(m_dice.Bytes(TokenBytes));
        long expires = call.Now + (long)m_tokenLife.Value.TotalSeconds;
        call.Sql.Run("UPDATE device SET player = ?2 WHERE id = ?1", call.Device, player);
        call.Sql.Run("DELETE FROM token WHERE expires < ?1", call.Now - KeptSeconds);
        call.Sql.Run("UPDATE token SET replaced = ?2 WHERE device = ?1 AND replaced IS NULL", call.Device, call.Now);
        call.Sql.Run("INSERT OR REPLACE INTO token VALUES (?1, ?2, ?3, ?4, NULL)", HashOf(token), call.Device, player, expires);
        Current = player;
        Connected?.Invoke(call with { Player = player });
        var login = new JsonObject
        {
            ["access_token"] = token,
            ["player_id"] = player,
            ["player_type"] = account is null ? 0 : 1,
            ["scope_id"] = account ?? "",
        };
        return call.Answer(login, "access_token", "time", "player_id");
    }

    internal static string? AccountOf(Sql sql, string player) => sql.Text("SELECT id FROM account WHERE player = ?1", player);

    static byte[] HashOf(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    Reply Connect(SignedCall call)
    {
        const string Remember = """
            INSERT INTO device VALUES (?1, ?2, ?2, ?3, ?4, ?5, ?6)
            ON CONFLICT DO UPDATE SET release = ?3, info = ?4, push = coalesce(?5, push), seen = ?6
            """;

        string device = call["device_id"];
        if (device.Length == 0 || !int.TryParse(call["release_id"], out int release))
            throw new Refusal(Codes.BadRequest);
        string player = call.Sql.Text("SELECT player FROM device WHERE id = ?1", device) ?? Create(call);
        call.Sql.Run(Remember, device, player, release, call["info"], call.Fields.GetValueOrDefault("token"), call.Now);
        return LogIn(call with { Device = device }, player, AccountOf(call.Sql, player));
    }

    static SignedCall Authorise(SignedCall call)
    {
        Token token = call.Sql.Row(
            row => new Token(row.GetString(0), row.GetString(1), row.GetInt64(2), row.IsDBNull(3) ? null : row.GetInt64(3)),
            "SELECT device, player, expires, replaced FROM token WHERE hash = ?1",
            HashOf(call["access_token"])) ?? throw new Refusal(Codes.InvalidToken);
        if (call.Now > token.Expires)
            throw new Refusal(Codes.TokenExpired);
        if (call.Now > token.Replaced + GraceSeconds)
            throw new Refusal(Codes.TokenReplaced);
        return call with { Device = token.Device, Player = token.Player };
    }

    sealed record Token(string Device, string Player, long Expires, long? Replaced);
}
