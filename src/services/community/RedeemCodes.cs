using System.Security.Cryptography;
using System.Text;

namespace Farlane.Services;

/// <summary>
/// Codes for whoever comes first. He is told the same again, since an answer may be lost; his save knows which codes it has had.
/// "codes.txt" holds their SHA-256 values, so it gives none away.
/// </summary>
public sealed class RedeemCodes
{
    const string Table = """
        CREATE TABLE IF NOT EXISTS redeemed (code TEXT PRIMARY KEY, player TEXT NOT NULL REFERENCES player, at INTEGER NOT NULL) STRICT
        """;

    readonly ServerFiles m_files;

    internal RedeemCodes(LocalServices services)
    {
        m_files = services.Files;
        services.Database.Define(Table);
        services.Get<Players>().Route("/api/redeem/check/", Redeem);
    }

    Reply Redeem(SignedCall call)
    {
        string hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(call["code"])));
        if (!m_files.FindLines("codes.txt").Contains(hash))
            throw new Refusal(Codes.NotFound);
        call.Sql.Run("INSERT OR IGNORE INTO redeemed VALUES (?1, ?2, ?3)", hash, call.Player, call.Now);
        if (call.Sql.Text("SELECT player FROM redeemed WHERE code = ?1", hash) != call.Player)
            throw new Refusal(Codes.AlreadyDone);
        return call.Answer();
    }
}
