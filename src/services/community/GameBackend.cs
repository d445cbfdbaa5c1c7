namespace Farlane.Services;

/// <summary>The face through which the game reaches <see cref="Profiles"/> and <see cref="Boards"/>.</summary>
public sealed class GameBackend : IGameBackend
{
    const string KnownTitle = "LOCAL";
    const double AnswerSeconds = .2;
    const int MostRows = 100, UsualRowsAround = 10;
    const int ShortestName = 3, LongestName = 25;

    readonly LocalServices m_services;
    readonly Boards m_boards;
    string? m_player;

    internal GameBackend(LocalServices services)
    {
        m_services = services;
        m_boards = services.Get<Boards>();
        services.Bridge.Provide<IGameBackend>(this);
    }

    public string? TitleId { get; set; }
    public bool CollectFocusTime { get; set; }
    public bool CollectDeviceInfo { get; set; }

    public void Login(string customId, Action<BackendProfile> done, Action<BackendError> failed)
    {
        m_player = customId;
        Ask("login", m_services.Get<Profiles>().FindOrCreate, done, failed);
    }

    public void SetDisplayName(string name, Action<string> done, Action<BackendError> failed)
    {
        if (FaultOfName(name) is { } fault)
            FailSoon(new BackendError("name", "Invalid input parameters", new Dictionary<string, string[]> { ["DisplayName"] = [fault] }), failed);
        else
            Change("name", (sql, player) => Profiles.SetName(sql, player, name), () => done(name), failed);
    }

    public void SetAvatar(string url, Action done, Action<BackendError> failed)
        => Change("avatar", (sql, player) => Profiles.SetAvatar(sql, player, url), done, failed);

    public void SetPlayerData(IReadOnlyDictionary<string, string> data, Action done, Action<BackendError> failed)
        => Change("setdata", (sql, player) => Profiles.AddData(sql, player, data), done, failed);

    public void GetPlayerData(string playerId, string[] keys, Action<Dictionary<string, string>> done, Action<BackendError> failed)
    {
        Ask("data", Read, done, failed);

        Dictionary<string, string> Read(Sql sql, string player)
            => Profiles.Of(sql, player).PlayerId == playerId
                ? Profiles.DataOf(sql, player).Where(pair => keys.Contains(pair.Key)).ToDictionary()
                : throw new Refusal(Codes.NotAllowed);
    }

    public void GetProfile(string playerId, Action<BackendProfile> done, Action<BackendError> failed)
        => Ask("profile", (sql, _) => Profiles.WithId(sql, playerId), done, failed);

    public void GetBoard(string name, int start, int max, Action<BoardPage> done, Action<BackendError> failed)
        => Ask("board", (sql, _) => m_boards.Page(sql, name, start, Math.Min(max, MostRows)), done, failed);

    public void GetBoardAround(string name, int? version, int? max, Action<BoardRow[]> done, Action<BackendError> failed)
    {
        int count = Math.Clamp(max ?? UsualRowsAround, 1, MostRows);
        Ask("around", (sql, player) => m_boards.Around(sql, Profiles.Of(sql, player), name, version, count), done, failed);
    }

    public void GetStatistics(string[] names, Action<int[]> done, Action<BackendError> failed)
        => Ask("statistics", (sql, player) => names.Select(name => m_boards.ScoreOf(sql, player, name)).ToArray(), done, failed);

    public void SetStatistics(string[] names, int[] values, Action done, Action<BackendError> failed)
    {
        Change("setstatistics", Write, done, failed);

        void Write(Sql sql, string player)
        {
            foreach ((string name, int value) in names.Zip(values))
                m_boards.Keep(sql, player, name, value);
        }
    }

    public void RunScript(string name, Dictionary<string, string> parameters, Action<Dictionary<string, string>> done, Action<BackendError> failed)
        => Ask("script", (_, _) => name == "helloWorld" ? parameters : throw new Refusal(Codes.NotFound), done, failed);

    public void GetTime(Action<DateTime> done, Action<BackendError> failed) => Ask("time", (_, _) => m_services.Clock.ServerTime, done, failed);

    string? FaultOfName(string name)
    {
        if (name.Trim().Length < ShortestName || name.Length > LongestName)
            return $"The name must have {ShortestName} to {LongestName} characters";
        return name.Split().Any(m_services.Get<WordFilter>().IsOffensive) ? "The name holds an offensive word" : null;
    }

    void Ask<T>(string request, Func<Sql, string, T> work, Action<T> done, Action<BackendError> failed)
    {
        if (TitleId != KnownTitle)
            FailSoon(new BackendError(request, "Unknown title"), failed);
        else if (m_player is not { } player)
            FailSoon(new BackendError(request, "Not logged in"), failed);
        else
            m_services.Requests.Ask($"gamebackend.{request}", AnswerSeconds, sql => work(sql, player), done, Fail);

        void Fail(string message) => failed(new BackendError(request, message));
    }

    void Change(string request, Action<Sql, string> work, Action done, Action<BackendError> failed)
    {
        Ask(request, Work, _ => done(), failed);

        bool Work(Sql sql, string player)
        {
            work(sql, player);
            return true;
        }
    }

    void FailSoon(BackendError error, Action<BackendError> failed) => m_services.Bridge.After(AnswerSeconds, () => failed(error));
}
