namespace Farlane.Playtest;

/// <summary>Every minute or so something goes wrong around the game: a server, the network, a clock, or the game itself ends.</summary>
sealed class Troubles : IPassenger
{
    const double ShortestPeace = 5, LongestPeace = 90;
    const int MostCalls = 8;

    static readonly string[] s_calls = ["*", "api:*", "cdn:*", "log:*", "api:/api/data/*", "cdn:config/*"];

    static readonly string[] s_switches =
    [
        "network off", "network off", "network on", "network on", "network on", "cdn.speed 20000", "cdn.speed 0", "token.drop",
        "clock.offset +1h", "clock.offset -1h", "clock.offset +30h", "clock.next day", "clock.next week",
        "clock.device +2h", "clock.device -2h", "clock.device +3d", "clock.device -3d", "clock.device 0",
        "purchase.answer cancel", "purchase.answer decline", "purchase.answer silent", "purchase.answer pay", "purchase.answer pay",
    ];

    /// <summary>What a server can say in place of the truth.</summary>
    public static readonly string[] Answers =
    [
        "refuse", "code 9999", "forged", "unsigned", "silent", "delay 8000", "http 500", "http 404", "garbage", "empty", "cut", "wrong", "short 0",
    ];

    readonly Random m_chance;
    double m_next;

    public Troubles(ulong seed) => m_chance = new Random((int)seed);

    public void BeforeFrame(Session session)
    {
        if (session.Seconds < m_next)
            return;
        m_next = session.Seconds + ShortestPeace + m_chance.NextDouble() * (LongestPeace - ShortestPeace);
        switch (m_chance.Next(10))
        {
            case 0:
                session.Report.Value("trouble", "restart");
                session.Restart();
                break;
            case 1:
                session.Report.Value("trouble", "kill");
                session.Boot(isNewcomer: true);
                break;
            case < 6:
                Switch(session, $"fault {Any(s_calls)} {Any(Answers)} times {m_chance.Next(1, MostCalls)}");
                break;
            default:
                Switch(session, Any(s_switches));
                break;
        }
    }

    static void Switch(Session session, string line)
    {
        session.Report.Value("trouble", line);
        ScriptedServices.Switch(line);
    }

    string Any(string[] choices) => choices[m_chance.Next(choices.Length)];
}
