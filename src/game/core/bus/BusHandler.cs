using System.Reflection;
using System.Reflection.Emit;

namespace Farlane.Game;

/// <summary>The method by which one class answers one event. Calling it boxes nothing.</summary>
sealed class BusHandler
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Kept] static readonly Dictionary<(Type, BusEvent), BusHandler?> s_handlers = [];

    readonly MethodInfo m_method;
    readonly Type[] m_parameters;
    readonly Dictionary<Type, Delegate?> m_calls = [];
    Delegate? m_lastCall;

    BusHandler(MethodInfo method)
    {
        m_method = method;
        m_parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];
    }

    delegate void Call<T1, T2, T3>(object owner, T1 first, T2 second, T3 third);

    public ReadOnlySpan<Type> Parameters => m_parameters;

    public static BusHandler? Of(Type type, BusEvent busEvent)
    {
        if (!s_handlers.TryGetValue((type, busEvent), out BusHandler? handler))
            s_handlers[(type, busEvent)] = handler = Find(type, busEvent);
        return handler;
    }

    /// <summary>False when the values do not fit the parameters.</summary>
    public bool TryCall<T1, T2, T3>(object owner, in BusValues<T1, T2, T3> values)
    {
        if ((m_lastCall as Call<T1, T2, T3> ?? CallFor(values)) is not { } call)
            return Method.Of(owner.GetType(), m_method.Name, values.Count)!.TryCall(owner, values.Boxed());
        call(owner, values.First, values.Second, values.Third);
        return true;
    }

    public override string ToString() => $"{m_method.DeclaringType!.Name}.{m_method.Name}";

    static BusHandler? Find(Type type, BusEvent busEvent)
    {
        var named = new List<MethodInfo>();
        for (Type? at = type; at is not null; at = at.BaseType)
            named.AddRange(at.GetMember(busEvent.HandlerName, MemberTypes.Method, Own).Cast<MethodInfo>());
        MethodInfo? method = named.Find(candidate => candidate.GetParameters().Length == busEvent.Arguments.Count) ?? named.FirstOrDefault();
        return method is null ? null : new BusHandler(method);
    }

    Call<T1, T2, T3>? CallFor<T1, T2, T3>(in BusValues<T1, T2, T3> values)
    {
        if (!m_calls.TryGetValue(typeof(Call<T1, T2, T3>), out m_lastCall))
            m_calls[typeof(Call<T1, T2, T3>)] = m_lastCall = values.IsList ? null : Compile<T1, T2, T3>(values.Count);
        return (Call<T1, T2, T3>?)m_lastCall;
    }

    /// <summary>Null when only the values themselves can tell whether they fit.</summary>
    Call<T1, T2, T3>? Compile<T1, T2, T3>(int count)
    {
        Type[] given = [typeof(T1), typeof(T2), typeof(T3)];
        if (count != m_parameters.Length || m_parameters.Where((wanted, i) => !PassesAsItIs(given[i], wanted)).Any())
            return null;

        var call = new DynamicMethod(m_method.Name, null, [typeof(object), .. given], m_method.DeclaringType!, skipVisibility: true);
        ILGenerator code = call.GetILGenerator();
        for (int i = m_method.IsStatic ? 1 : 0; i <= count; i++)
            code.Emit(OpCodes.Ldarg_S, (byte)i);
        code.Emit(m_method.IsVirtual ? OpCodes.Callvirt : OpCodes.Call, m_method);
        if (m_method.ReturnType != typeof(void))
            code.Emit(OpCodes.Pop);
        code.Emit(OpCodes.Ret);
        return call.CreateDelegate<Call<T1, T2, T3>>();
    }

    static bool PassesAsItIs(Type given, Type wanted)
        => BusEvent.CanStandFor(given, wanted) && (!given.IsValueType || Underlying(given) == Underlying(wanted));

    static Type Underlying(Type type) => type.IsEnum ? type.GetEnumUnderlyingType() : type;
}
