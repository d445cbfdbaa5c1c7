using System.Reflection;

namespace Farlane.Game;

/// <summary>The method by which one class answers one event. Calling it boxes nothing.</summary>
sealed class BusHandler
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Kept] static readonly Dictionary<(Type, BusEvent), BusHandler?> s_handlers = [];

    readonly MethodInfo m_method;
    readonly DirectCall m_direct;

    BusHandler(MethodInfo method) => (m_method, m_direct) = (method, new DirectCall(method));

    public ReadOnlySpan<Type> Parameters => m_direct.Parameters;

    public static BusHandler? Of(Type type, BusEvent busEvent)
    {
        if (!s_handlers.TryGetValue((type, busEvent), out BusHandler? handler))
            s_handlers[(type, busEvent)] = handler = Find(type, busEvent);
        return handler;
    }

    /// <summary>False when the values do not fit the parameters.</summary>
    public bool TryCall<T1, T2, T3>(object owner, in BusValues<T1, T2, T3> values)
        => !values.IsList && m_direct.TryCall(owner, values.Count, values.First, values.Second, values.Third)
            || Method.Of(owner.GetType(), m_method.Name, values.Count)!.TryCall(owner, values.Boxed());

    public override string ToString() => $"{m_method.DeclaringType!.Name}.{m_method.Name}";

    static BusHandler? Find(Type type, BusEvent busEvent)
    {
        var named = new List<MethodInfo>();
        for (Type? at = type; at is not null; at = at.BaseType)
            named.AddRange(at.GetMember(busEvent.HandlerName, MemberTypes.Method, Own).Cast<MethodInfo>());
        MethodInfo? method = named.Find(candidate => candidate.GetParameters().Length == busEvent.Arguments.Count) ?? named.FirstOrDefault();
        return method is null ? null : new BusHandler(method);
    }
}
