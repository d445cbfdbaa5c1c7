using Farlane.Sdks;
using Farlane.Services;

namespace Farlane;

/// <summary>The local services as scripts and tests have them: the same over all restarts, with every call remembered.</summary>
public sealed class ScriptedServices
{
    readonly List<ServiceCall> m_calls = [];

    /// <param name="folder">Null keeps the database in memory.</param>
    public ScriptedServices(string? folder = null, int seed = 1)
    {
        Home = ServiceHome.ForScript(folder, new Random(seed));
        Home.Calls.Noted += m_calls.Add;
    }

    /// <summary>Where the clock starts: a Monday noon, with no live event for a week.</summary>
    public static DateTime FirstMoment => new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    public ServiceHome Home { get; }

    /// <summary>Each is noted when the server has it, which is 50 ms before the game has its answer.</summary>
    public IReadOnlyList<ServiceCall> Calls => m_calls;

    /// <summary>"NAME VALUE", on the game that is running. A <see cref="FormatException"/> says what would fit.</summary>
    public static void Switch(string line)
    {
        LocalServices services = Startup.Services ?? throw new FormatException("the game runs without services");
        if (services.Switches.Set(line) is { } problem)
            throw new FormatException(problem);
    }

    /// <summary>The calls of that name, which may end with "*", that have all the "field=value" given. "code" counts as a field.</summary>
    public int Count(string name, params string[] fields)
        => m_calls.Count(call => Faults.Fits(name, call.Name) && fields.All(field => Has(call, field)));

    static bool Has(ServiceCall call, string field) => field.Split('=', 2) switch
    {
        ["code", var code] => $"{call.Code}" == code,
        [var name, var value] => call.Fields.GetValueOrDefault(name) == value,
        _ => throw new FormatException($"\"{field}\" is no field=value"),
    };
}
