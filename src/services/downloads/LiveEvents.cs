using System.Globalization;

namespace Farlane.Services;

/// <summary>
/// Serves the events' files. One with "repeat_days" comes round for ever, and "rush.txt" is a short event that a switch starts.
/// </summary>
public sealed class LiveEvents
{
    const string RushPath = "/events/rush.txt", RushSetting = "event.rush", FlagsRoot = "eventconfigfiles";

    readonly LocalServices m_services;

    /// <summary>The last that was started.</summary>
    volatile Rush? m_rush;

    internal LiveEvents(LocalServices services)
    {
        m_services = services;
        services.Database.Post(sql => m_rush = Rush.Read(sql.Text("SELECT value FROM setting WHERE name = ?1", RushSetting)));
        services.Switches.Action(RushSetting, "MINUTES: starts an event now. The game sees it when it next returns to the menu", StartRush);
        services.Get<ConfigFiles>().Composing += ListRush;
        services.Routes.Get(Hosts.Cdn, "/events/*", Serve);
    }

    Reply Serve(Request request)
    {
        if (!request.Path.EndsWith(".txt", StringComparison.Ordinal))
            return m_services.Get<ContentHost>().Serve(request);
        if (m_services.Files.FindText($"cdn{request.Path}") is not { } file)
            return Reply.NotFound;
        return Reply.OfText(request.Path == RushPath ? m_rush?.FillIn(file) : EventRounds.FileAt(m_services.Clock.ServerTime, file));
    }

    void StartRush(string value)
    {
        int minutes = Switchboard.ReadNumber(value);
        m_services.Database.Post(sql =>
        {
            long now = m_services.Clock.Now;
            var rush = new Rush(now, now + minutes * 60L, (m_rush?.Number ?? 0) + 1);
            sql.Run("INSERT OR REPLACE INTO setting VALUES (?1, ?2)", RushSetting, $"{rush.Start} {rush.End} {rush.Number}");
            m_rush = rush;
        });
    }

    void ListRush(FlagText flags)
    {
        if (m_rush is null)
            return;
        int index = 0;
        while (flags.Has(FlagsRoot, $"eventconfig_{index}"))
            index++;
        flags.Set(FlagsRoot, $"eventconfig_{index}", RushPath);
    }

    /// <summary>Its times are Unix seconds.</summary>
    sealed record Rush(long Start, long End, long Number)
    {
        public static Rush? Read(string? stored)
            => stored?.Split(' ').Select(word => long.Parse(word, CultureInfo.InvariantCulture)).ToArray() is [var start, var end, var number]
                ? new Rush(start, end, number)
                : null;

        public string FillIn(string file) => file
            .Replace("{start}", EventRounds.Write(DateTime.UnixEpoch.AddSeconds(Start)))
            .Replace("{end}", EventRounds.Write(DateTime.UnixEpoch.AddSeconds(End)))
            .Replace("{number}", $"{Number}");
    }
}
