namespace Farlane.Services;

/// <summary>Links a device to the player of an account of the games service, and back to its own.</summary>
public sealed class Accounts
{
    readonly Players m_players;

    internal Accounts(LocalServices services)
    {
        m_players = services.Get<Players>();
        m_players.Route("/api/account/google-play/", Link, "account_id");
        m_players.Route("/api/account/logout/", LogOut);
    }

    Reply Link(SignedCall call)
    {
        string account = call["account_id"];
        if (account.Length == 0)
            throw new Refusal(Codes.BadRequest);
        string player = call.Sql.Text("SELECT player FROM account WHERE id = ?1", account) ?? PlayerForNewAccount(call);
        call.Sql.Run("INSERT INTO account VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET name = ?2", account, call["account_name"], player);
        return m_players.LogIn(call, player, account);
    }

    string PlayerForNewAccount(SignedCall call) => Players.AccountOf(call.Sql, call.Player) is null ? call.Player : m_players.Create(call);

    Reply LogOut(SignedCall call) => m_players.LogIn(call, call.Sql.Text("SELECT own FROM device WHERE id = ?1", call.Device)!, account: null);
}
