namespace Farlane.Services;

/// <summary>The account that is signed in on this machine, and its achievements.</summary>
public sealed class GamesService : IGamesService
{
    const double SignInSeconds = .5, AnswerSeconds = .2;
    const double Complete = 100;

    const string Table = """
        CREATE TABLE IF NOT EXISTS achievement (
            account TEXT NOT NULL, id TEXT NOT NULL, percent REAL NOT NULL, PRIMARY KEY (account, id)) STRICT
        """;

    readonly LocalServices m_services;
    readonly AchievementWindows m_windows;
    readonly Setting<GamesUser> m_account;
    readonly Setting<SignIn> m_signIn;
    bool m_isOpeningList;

    internal GamesService(LocalServices services)
    {
        m_services = services;
        m_windows = new AchievementWindows(services);
        services.Database.Define(Table);
        m_account = services.Switches.Field("account", "G-1001 Courier", "ID NAME: the account of the games service and the store", ReadAccount);
        m_signIn = services.Switches.Field("games.signin", "ok", "ok, refuse, ask, silent or late SPAN", ReadSignIn);
        services.Bridge.Provide<IGamesService>(this);
    }

    public GamesUser? LocalUser { get; private set; }

    /// <summary>Whose device this is, whether or not the game has signed in.</summary>
    public GamesUser Account => m_account.Value;

    /// <summary>It needs no network: the device remembers its account.</summary>
    public void Authenticate(Action<bool> done)
    {
        const string Request = "games.authenticate";

        SignIn signIn = m_services.Home.Faults.Take(Request) switch
        {
            null => m_signIn.Value,
            { Kind: Fault.Kinds.Silent } => new SignIn("silent"),
            { Kind: Fault.Kinds.Delay } fault => new SignIn("late", fault.Number / 1000d),
            _ => new SignIn("refuse"),
        };
        m_services.Home.Calls.Note(Request, code: signIn.Answer == "refuse" ? Codes.Refused : 0, answer: signIn.Answer);
        if (signIn.Answer == "ask")
            AskPlayer(Answer);
        else if (signIn.Answer != "silent")
            m_services.Bridge.After(signIn.Seconds, () => Answer(signIn.Answer != "refuse"));

        void Answer(bool isSignedIn)
        {
            LocalUser = isSignedIn ? Account : null;
            done(isSignedIn);
        }
    }

    public void LoadAchievements(Action<GamesAchievement[]> done)
    {
        string? account = LocalUser?.Id;
        m_services.Requests.Ask("games.achievements", AnswerSeconds, sql => Progress(sql, account), done, _ => done([]));
    }

    public void ReportProgress(GamesAchievement achievement, Action<bool> done)
    {
        string? account = LocalUser?.Id;
        double percent = Math.Clamp(achievement.PercentCompleted, 0, Complete);
        m_services.Requests.Ask("games.report", AnswerSeconds, sql => KeepHigher(sql, account, achievement.Id, percent), Stored, _ => done(false));

        void Stored(bool hasRisen)
        {
            achievement.IsCompleted |= percent >= Complete;
            if (hasRisen && percent >= Complete)
                m_windows.Announce(achievement.Id);
            done(true);
        }
    }

    public void ShowAchievements()
    {
        if (m_isOpeningList)
            return;
        m_isOpeningList = true;
        string? account = LocalUser?.Id;
        Task<GamesAchievement[]> progress = m_services.Database.Ask(sql => Progress(sql, account));
        m_services.Bridge.When(() => progress.IsCompleted, () =>
        {
            m_isOpeningList = false;
            m_windows.ShowList(progress.IsCompletedSuccessfully ? progress.Result : []);
        });
    }

    public void LoadUsers(string[] ids, Action<GamesUser[]> done)
        => m_services.Bridge.After(AnswerSeconds, () => done(ids.Contains(Account.Id) ? [Account] : []));

    static GamesAchievement[] Progress(Sql sql, string? account) =>
    [
        .. sql.Rows(
            row => new GamesAchievement(row.GetString(0)) { PercentCompleted = row.GetDouble(1), IsCompleted = row.GetDouble(1) >= Complete },
            "SELECT id, percent FROM achievement WHERE account = ?1",
            account),
    ];

    static bool KeepHigher(Sql sql, string? account, string id, double percent)
    {
        const string Upsert = "INSERT INTO achievement VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET percent = ?3 WHERE percent < ?3";
        return sql.Run(Upsert, account ?? throw new Refusal(Codes.NotAllowed), id, percent) > 0;
    }

    static GamesUser ReadAccount(string text)
        => text.Split(' ', 2) is [var id, var name] ? new GamesUser(id, name) : throw new FormatException("ID NAME is wanted");

    static SignIn ReadSignIn(string text) => text.Split(' ') switch
    {
        ["ok" or "refuse" or "ask" or "silent"] => new SignIn(text),
        ["late", var span] => new SignIn("late", Spans.Read(span).TotalSeconds),
        _ => throw new FormatException("ok, refuse, ask, silent or late SPAN is wanted"),
    };

    void AskPlayer(Action<bool> answer) => m_services.Windows.Open("sign_in", leavingButton: "NotNow")
        .Write("Text", Account.UserName)
        .On("SignIn", () => answer(true))
        .On("NotNow", () => answer(false));

    sealed record SignIn(string Answer, double Seconds = SignInSeconds);
}
