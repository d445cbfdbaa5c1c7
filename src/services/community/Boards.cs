using System.Globalization;
using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>The all-time and the weekly board, on which this machine's players stand among the <see cref="Rivals"/>, and the weekly prize.</summary>
public sealed class Boards
{
    const string AllTime = "alltime", Weekly = "weekly";
    const long SecondsAWeek = 7 * 86400;

    /// <summary>Monday 2024-01-01 00:00 UTC, where version 0 of the weekly board begins.</summary>
    const long FirstMonday = 1704067200;

    const string Tables = """
        CREATE TABLE IF NOT EXISTS score (
            board TEXT NOT NULL, version INTEGER NOT NULL, player TEXT NOT NULL REFERENCES player,
            value INTEGER NOT NULL, at INTEGER NOT NULL, PRIMARY KEY (board, version, player)) STRICT;
        CREATE TABLE IF NOT EXISTS prize (
            player TEXT NOT NULL REFERENCES player, version INTEGER NOT NULL, place INTEGER NOT NULL,
            PRIMARY KEY (player, version)) STRICT
        """;

    readonly LocalServices m_services;
    readonly Lazy<string[]> m_rivalNames;

    internal Boards(LocalServices services)
    {
        m_services = services;
        m_rivalNames = new(() => services.Files.FindLines("rivals.txt"));
        services.Database.Define(Tables);
        services.Switches.Action("board.score", "NUMBER: as if this player had reported it", ReportBySwitch);
        services.Get<Players>().Route("/api/leaderboard/score/", Report);
        services.Get<Players>().Route("/api/leaderboard/reward/", Reward);
        services.Get<Players>().Connected += SendPrizes;
        services.Get<CloudSlots>().Deleting += Forget;
    }

    long Now => m_services.Clock.Now;

    internal int VersionOf(string board) => board switch
    {
        AllTime => 0,
        Weekly => (int)((Now - FirstMonday) / SecondsAWeek),
        _ => throw new Refusal(Codes.BadRequest),
    };

    internal BoardPage Page(Sql sql, string board, int start, int count)
    {
        int version = VersionOf(board);
        DateTime? nextReset = board == Weekly ? DateTime.UnixEpoch.AddSeconds(StartOf(version + 1)) : null;
        return new BoardPage([.. Standings(sql, board, version).Skip(start).Take(count)], version, nextReset);
    }

    internal BoardRow[] Around(Sql sql, BackendProfile player, string board, int? version, int count)
    {
        int current = VersionOf(board);
        if (version < 0 || version > current)
            throw new Refusal(Codes.NotFound);
        List<BoardRow> rows = Standings(sql, board, version ?? current);
        if (!rows.Exists(row => row.PlayerId == player.PlayerId))
            rows.Add(new BoardRow(player.PlayerId, player.DisplayName, player.AvatarUrl, rows.Count, 0));
        int own = rows.FindIndex(row => row.PlayerId == player.PlayerId);
        int first = Math.Clamp(own - count / 2, 0, Math.Max(0, rows.Count - count));
        return [.. rows.Skip(first).Take(count)];
    }

    internal int ScoreOf(Sql sql, string player, string board)
        => (int)(sql.Number("SELECT value FROM score WHERE board = ?1 AND version = ?2 AND player = ?3", board, VersionOf(board), player) ?? 0);

    /// <summary>The higher score stays. It counts for the week in which it arrives, so a run over Sunday midnight is not lost.</summary>
    internal void Keep(Sql sql, string player, string board, int score)
    {
        const string KeepHigher = """
            INSERT INTO score VALUES (?1, ?2, ?3, ?4, ?5) ON CONFLICT DO UPDATE SET value = ?4, at = ?5 WHERE value < ?4
            """;
        sql.Run(KeepHigher, board, VersionOf(board), player, score, Now);
    }

    static long StartOf(int week) => FirstMonday + week * SecondsAWeek;

    static int ReadNumber(string text)
        => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : throw new Refusal(Codes.BadRequest);

    static void Forget(SignedCall call)
    {
        call.Sql.Run("DELETE FROM score WHERE player = ?1", call.Player);
        call.Sql.Run("DELETE FROM prize WHERE player = ?1", call.Player);
    }

    /// <summary>Of equal scores the rival's comes first, then the one that was reached earlier.</summary>
    List<BoardRow> Standings(Sql sql, string board, int version)
    {
        const string PlayersQuery = """
            SELECT profile.id, name, avatar, value FROM score JOIN profile USING (player)
            WHERE board = ?1 AND version = ?2 ORDER BY at, profile.id
            """;

        List<BoardRow> players = sql.Rows(
            row => new BoardRow(row.GetString(0), row[1] as string, row[2] as string, 0, row.GetInt32(3)), PlayersQuery, board, version);
        return
        [
            .. m_rivalNames.Value.Take(Rivals.Count)
                .Select((name, rival) => RivalRow(name, rival, board, version))
                .Concat(players)
                .Where(row => row.Value > 0)
                .OrderByDescending(row => row.Value)
                .Select((row, position) => row with { Position = position }),
        ];
    }

    BoardRow RivalRow(string name, int rival, string board, int version)
    {
        long score = board == Weekly ? Rivals.Weekly(version, Now - StartOf(version), rival) : Rivals.AllTime(rival);
        return new BoardRow($"RIVAL-{rival}", name, Profiles.AvatarUrl(5 * rival % Profiles.Avatars), 0, (int)score);
    }

    Reply Report(SignedCall call)
    {
        string[] boards = call["board_name"].Split(',');
        string[] scores = call["score"].Split(',');
        if (scores.Length != boards.Length || call["board_version"].Split(',').Length != boards.Length)
            throw new Refusal(Codes.BadRequest);
        Profiles.DemandOwn(call);
        foreach ((string board, string score) in boards.Zip(scores))
            Keep(call.Sql, call.Player, board, ReadNumber(score));
        return call.Answer();
    }

    void ReportBySwitch(string value)
    {
        int score = Switchboard.ReadNumber(value);
        string player = m_services.Get<Players>().Current ?? throw new FormatException("the game has not connected yet");
        m_services.Database.Post(sql =>
        {
            Keep(sql, player, AllTime, score);
            Keep(sql, player, Weekly, score);
        });
    }

    Reply Reward(SignedCall call)
    {
        Profiles.DemandOwn(call);
        int week = ReadNumber(call["board_version"]);
        if (call["board_name"] == Weekly && week < VersionOf(Weekly))
            Award(call, week);
        return call.Answer();
    }

    /// <summary>The game asks for last week's prize only, and for one player of a device. Whoever was away gets his when he comes back.</summary>
    void SendPrizes(SignedCall call)
    {
        const string Unsettled = """
            SELECT version FROM score WHERE board = ?1 AND player = ?2 AND version < ?3
            AND version NOT IN (SELECT version FROM prize WHERE player = ?2)
            """;
        foreach (int week in call.Sql.Rows(row => row.GetInt32(0), Unsettled, Weekly, call.Player, VersionOf(Weekly)))
            Award(call, week);
    }

    /// <summary>Once a week. The place is worked out here: the rank that the game sends is not trusted.</summary>
    void Award(SignedCall call, int week)
    {
        string? profile = call.Sql.Text("SELECT id FROM profile WHERE player = ?1", call.Player);
        int place = Standings(call.Sql, Weekly, week).FindIndex(row => row.PlayerId == profile) + 1;
        if (call.Sql.Run("INSERT OR IGNORE INTO prize VALUES (?1, ?2, ?3)", call.Player, week, place) > 0 && PrizeFor(place) is { } gifts)
            Inbox.Send(call.Sql, call.Player, call.Now, new Mail(Mail.Letter, "###MAIL_PRIZE_TITLE", $"###MAIL_PRIZE_BODY|{place}", gifts));
    }

    JsonArray? PrizeFor(int place)
    {
        JsonNode weekly = JsonNode.Parse(m_services.Files.Find("leaderboards.json"))!.AsArray().Single(board => (string?)board!["name"] == Weekly)!;
        JsonNode? band = weekly["rewards"]!.AsArray().FirstOrDefault(band => (int)band!["from_rank"]! <= place && place <= (int)band["to_rank"]!);
        return band?["items"]!.AsArray();
    }
}
