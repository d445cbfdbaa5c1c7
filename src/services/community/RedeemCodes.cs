using System.Security.Cryptography;
using System.Text;

namespace Farlane.Services;

/// <summary>
/// Codes that work once, for whoever comes first. Under the same claim he is told so again, in case the answer was lost.
/// "codes.txt" holds their SHA-256 values, so it gives none away.
/// </summary>
public sealed class RedeemCodes
{
    const string Tables = """
        CREATE TABLE IF NOT EXISTS redeemed (code TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES player, at INTEGER NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS redeem_claim (code TEXT PRIMARY KEY REFERENCES redeemed, id TEXT NOT NULL) STRICT
        """;

    readonly ServerFiles m_files;

    internal RedeemCodes(LocalServices services)
    {
        m_files = services.Files;
        services.Database.Define(Tables);
        services.Get<Players>().Route("/api/redeem/check/", Redeem);
    }

    Reply Redeem(SignedCall call)
    {
        string hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(call["code"])));
        if (!m_files.FindLines("codes.txt").Contains(hash))
            throw new Refusal(Codes.NotFound);
        if (call.Sql.Run("INSERT OR IGNORE INTO redeemed VALUES (?1, ?2, ?3)", hash, call.Player, call.Now) > 0)
            call.Sql.Run("INSERT INTO redeem_claim VALUES (?1, ?2)", hash, call["claim"]);
        else if (call.Sql.Text("SELECT id FROM redeem_claim WHERE code = ?1", hash) != call["claim"])
            throw new Refusal(Codes.AlreadyDone);
        return call.Answer();
    }
}
