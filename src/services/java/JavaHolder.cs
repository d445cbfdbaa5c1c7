/*
 * One type plays boxes, lists and maps: a box or list keeps its values in m_items, a map its pairs
 * in Entries. DefineClasses has to run before the game constructs any of them; PublisherKit does
 * so and later reads Entries from the maps it is handed.
 */
namespace Farlane.Services;

/// <summary>A boxed value, a list or a map of Java's own library.</summary>
sealed class JavaHolder(object? value = null) : JavaObject
{
    static readonly string[] s_boxes = ["Boolean", "Double", "Float", "Integer", "Long", "Short", "String"];

    readonly List<object?> m_items = value is null ? [] : [value];

    /// <summary>Of a map.</summary>
    public OrderedDictionary<string, string> Entries { get; } = [];

    public static void DefineClasses(LocalBridge bridge)
    {
        foreach (string box in s_boxes)
            bridge.Class($"java.lang.{box}").Answers(JavaClass.Constructor, arguments => new JavaHolder(arguments[0]), isSecret: true);
        bridge.Class("java.util.ArrayList").Answers(JavaClass.Constructor, _ => new JavaHolder());
        bridge.Class("java.util.HashMap").Answers(JavaClass.Constructor, _ => new JavaHolder());
    }

    /// <summary>
    /// Knows only "add" and "put". A second put under the same key replaces the value.
    /// </summary>
    public override object? Call(string method, params object?[] arguments)
    {
        if (method == "add")
            m_items.Add(arguments[0]);
        else if (method == "put")
            Entries[$"{arguments[0]}"] = $"{arguments[1]}";
        else
            throw new JavaException($"No method {method} in {nameof(JavaHolder)}");
        return null;
    }

    /// <summary>
    /// A box of 5 reads "5", a list of 1 and 2 reads "1,2", and an empty list or map reads "".
    /// </summary>
    public override string ToString() => Entries.Count > 0 ? EventData.Join(Entries) : string.Join(',', m_items);
}
