/*
 * Lets a script read, write and call the game's members through reflection. To resolves a path by
 * reading every member but the last, and returns a handle that holds the type, the owner if one is
 * known, and the last name. Value, Set and Call look that name up each time they are used and
 * convert written text with Parse. Where no owner was named, OwnerFor looks for a living component
 * at that moment.
 */
using System.Globalization;
using System.Reflection;

namespace Farlane.Playtest;

/// <summary>
/// A member of the running game as a script names it: <c>Kestro.Tracker.Invulnerable</c>, or <c>Title/Label:Text.Content</c> on an
/// object. A component's class alone stands for its static members and for the first one alive. Private members count.
/// </summary>
sealed class Handle
{
    /// <summary>
    /// DeclaredOnly because Members climbs the base types itself; that way the private members of
    /// base classes are found too.
    /// </summary>
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>
    /// A lookup allows several types with the same simple name, of which To takes the first. For an
    /// unknown name it gives an empty sequence instead of throwing. Nested types cannot be named.
    /// </summary>
    static readonly ILookup<string, Type> s_types = new[] { typeof(FarlaneGame), typeof(Loop) }
        .SelectMany(type => type.Assembly.GetTypes()).Where(type => !type.IsNested).ToLookup(type => type.Name);

    readonly Type m_type;
    readonly object? m_owner;
    readonly string m_name;

    Handle(Type type, object? owner, string name) => (m_type, m_owner, m_name) = (type, owner, name);

    /// <summary>
    /// A method that returns something can be read like a value: it is called without arguments, so
    /// reading may have effects.
    /// </summary>
    public object? Value => Members().FirstOrDefault() switch
    {
        FieldInfo plain => plain.GetValue(OwnerFor(plain.IsStatic)),
        PropertyInfo property => property.GetValue(OwnerFor(property.GetMethod!.IsStatic)),
        MethodInfo method when method.ReturnType != typeof(void) => Call([]),
        _ => throw Missing("value"),
    };

    public static Handle To(string path)
    {
        // In Title/Label:Text.Content the part before the last colon is the object's path, Text
        // the component's class and Content the member. Without a colon the owner stays null.
        int colon = path.LastIndexOf(':');
        string[] names = path[(colon + 1)..].Split('.');
        Type type = s_types[names[0]].FirstOrDefault() ?? throw new ScriptFailure($"there is no class {names[0]}");
        if (names.Length < 2)
            throw new ScriptFailure($"which member of {type.Name}?");
        var handle = new Handle(type, colon < 0 ? null : PartOf(path[..colon], type), names[1]);
        foreach (string name in names[2..])
        {
            // The next name is looked up on the type of the actual value, not on the declared type
            // of the member.
            object owner = handle.Value ?? throw new ScriptFailure($"{handle.m_name} is empty");
            handle = new Handle(owner.GetType(), owner, name);
        }
        return handle;
    }

    /// <summary>
    /// Nullable types are parsed as what they wrap, and the word null gives null for every type,
    /// strings included. A vector is written as numbers with single spaces between them. Enums need
    /// their own step because ChangeType does not turn text into them.
    /// </summary>
    public static object? Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (text == "null")
            return null;
        if (type.IsEnum)
            return Enum.Parse(type, text);
        if (type == typeof(Vector3))
            return new Vector3([.. text.Split(' ').Select(number => float.Parse(number, CultureInfo.InvariantCulture))]);
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    public void Set(string text)
    {
        switch (Members().FirstOrDefault())
        {
            case FieldInfo field:
                field.SetValue(OwnerFor(field.IsStatic), Parse(text, field.FieldType));
                break;
            case PropertyInfo { SetMethod: { } set } property:
                property.SetValue(OwnerFor(set.IsStatic), Parse(text, property.PropertyType));
                break;
            default:
                throw Missing("writable value");
        }
    }

    public object? Call(string[] arguments)
    {
        // Overloads are told apart by the number of arguments, not by their types. The first that
        // fits wins, and the most derived class is searched first. Optional parameters that were
        // left out get their default values.
        MethodInfo method = Members().OfType<MethodInfo>().FirstOrDefault(Fits) ?? throw Missing($"method with {arguments.Length} arguments");
        object?[] values = [.. method.GetParameters().Select((parameter, i) => i < arguments.Length ? Parse(arguments[i], parameter.ParameterType) : parameter.DefaultValue)];
        // Without this flag an exception from the called method would arrive wrapped in a
        // TargetInvocationException.
        return method.Invoke(OwnerFor(method.IsStatic), BindingFlags.DoNotWrapExceptions, null, values, null);

        bool Fits(MethodInfo candidate)
        {
            ParameterInfo[] parameters = candidate.GetParameters();
            return !candidate.IsGenericMethod && arguments.Length <= parameters.Length && parameters[arguments.Length..].All(parameter => parameter.IsOptional);
        }
    }

    /// <summary>
    /// A path can stand for the object itself, when the class is SceneObject, or for its first
    /// component of that class or a derived one.
    /// </summary>
    static object PartOf(string path, Type type)
    {
        SceneObject found = Scenes.Find(path) ?? throw new ScriptFailure($"there is no active object {path}");
        return type == typeof(SceneObject) ? found : found.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new ScriptFailure($"{path} has no {type.Name}");
    }

    IEnumerable<MemberInfo> Members()
    {
        for (Type? at = m_type; at is not null; at = at.BaseType)
            foreach (MemberInfo member in at.GetMember(m_name, Declared))
                yield return member;
    }

    /// <summary>
    /// A static member needs no owner. Otherwise the object named in the path comes first, then an
    /// active component, and an inactive one only when no active one exists.
    /// </summary>
    object? OwnerFor(bool isStatic)
        => isStatic ? null : m_owner ?? Alive(evenInactive: false) ?? Alive(evenInactive: true) ?? throw new ScriptFailure($"no {m_type.Name} is alive");

    Component? Alive(bool evenInactive) => Array.Find(Scenes.FindAll<Component>(evenInactive), m_type.IsInstanceOfType);

    ScriptFailure Missing(string what) => new($"{m_type.Name} has no {what} called {m_name}");
}
