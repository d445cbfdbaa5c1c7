namespace Farlane.Game;

/// <summary>One line of the <see cref="EventCatalogue"/>.</summary>
public sealed class BusEvent
{
    internal BusEvent(string name, string arguments, bool isFlow)
    {
        Name = name;
        HandlerName = "Event_" + name;
        Signature = $"\"{name}\"({arguments})";
        IsFlow = isFlow;
        Arguments = [.. arguments.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(TypeOf)];
    }

    public string Name { get; }
    public string HandlerName { get; }
    public string Signature { get; }

    /// <summary>Raised from routines that an exception would end for good: a faulty handler is logged and the next one runs.</summary>
    public bool IsFlow { get; }

    /// <summary>Null where the game has no type of that name; anything fits there.</summary>
    public IReadOnlyList<Type?> Arguments { get; }

    /// <summary>Whether values or parameters of these types can stand for the arguments.</summary>
    public bool Fits(ReadOnlySpan<Type?> types)
    {
        if (types.Length != Arguments.Count)
            return false;
        for (int i = 0; i < types.Length; i++)
            if (types[i] is { } given && Arguments[i] is { } wanted && !CanStandFor(given, wanted) && !CanStandFor(wanted, given))
                return false;
        return true;
    }

    static bool CanStandFor(Type given, Type wanted)
        => wanted.IsAssignableFrom(given) || wanted.IsEnum && given == typeof(int) || wanted == typeof(int) && given.IsEnum;

    static Type? TypeOf(string argument) => argument.Split(' ')[0] switch
    {
        "bool" => typeof(bool),
        "bool[]" => typeof(bool[]),
        "int" => typeof(int),
        "float" => typeof(float),
        "string" => typeof(string),
        nameof(IList) => typeof(IList),
        nameof(Colour) => typeof(Colour),
        string name => typeof(BusEvent).Assembly.GetType($"{typeof(BusEvent).Namespace}.{name.Replace('.', '+')}"),
    };
}
