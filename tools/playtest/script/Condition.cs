using System.Globalization;
using Farlane.Services;

namespace Farlane.Playtest;

/// <summary>What a script can wait for and expect.</summary>
static class Condition
{
    /// <summary>
    /// <c>page NAME</c>, <c>event NAME</c>, <c>button NAME</c>, <c>call NAME</c>, <c>orders granted</c>, <c>no</c> before one of these,
    /// or <c>MEMBER == VALUE</c> with ==, !=, &lt;, &lt;=, &gt;, &gt;=.
    /// </summary>
    public static bool Holds(string[] words, Session session) => words switch
    {
        ["no", .. var rest] => !Holds(rest, session),
        ["event", var name] => session.Events.Has(name),
        ["page", var name] => GameState.IsSettled && MenuStack.GetMenuStackCount() > 0 && !MenuStack.IsMoving && MenuStack.GetCurrentPageEnum() == Enum.Parse<MenuEnums>(name),
        ["button", var name] => Buttons.Find(name) is not null,
        ["orders", "granted"] => AreOrdersGranted(),
        ["call", var name, .. var fields, "times", var count] => session.Services.Count(name, fields) == int.Parse(count),
        ["call", var name, .. var fields] => session.Services.Count(name, fields) > 0,
        [var path, var sign, var value] => Compare(Handle.To(path).Value, sign, value),
        _ => throw new ScriptFailure("this is no condition"),
    };

    /// <summary>What was there in its place, for the message of a failure.</summary>
    public static string Found(string[] words, Session session) => words switch
    {
        ["page", _] => $"; it is {(GameState.IsSettled ? MenuStack.GetCurrentPageEnum() : "loading")}, with {DialogStack.ShowingDialog ?? "no dialog"}",
        ["call", var name, ..] => $"; there were {session.Services.Count(name)} calls of that name",
        [not "no" and var path, _, _] => $"; it is {Handle.To(path).Value ?? "null"}",
        _ => "",
    };

    /// <summary>Each payment of this player has reached the save exactly once, and the store knows it.</summary>
    static bool AreOrdersGranted()
    {
        LocalServices services = Startup.Services!;
        List<Order> orders = services.Database.Ask(services.Get<Orders>().All).Result;
        return orders.Count == PlayerStats.GetStat(PlayerStats.StatNames.InAppPurchases_Total) && orders.TrueForAll(order => order.IsAcknowledged);
    }

    static bool Compare(object? actual, string sign, string written)
    {
        object? wanted = actual is null ? (written == "null" ? null : written) : written == "null" ? null : Handle.Parse(written, actual.GetType());
        return sign switch
        {
            "==" => Equals(actual, wanted),
            "!=" => !Equals(actual, wanted),
            "<" => Number(actual) < Number(written),
            "<=" => Number(actual) <= Number(written),
            ">" => Number(actual) > Number(written),
            ">=" => Number(actual) >= Number(written),
            _ => throw new ScriptFailure($"{sign} is no comparison"),
        };
    }

    static double Number(object? value) => Convert.ToDouble(value, CultureInfo.InvariantCulture);
}
