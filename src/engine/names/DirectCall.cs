using System.Reflection;

namespace Farlane.Engine;

/// <summary>Calls a method by its address: nothing is boxed, and unlike a delegate made for it, nothing is compiled at its first call.</summary>
public sealed unsafe class DirectCall(MethodInfo method)
{
    readonly Type[] m_parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];
    readonly bool m_isStatic = method.IsStatic;
    readonly nint m_address = method.ReturnType == typeof(void) && !method.IsAbstract ? method.MethodHandle.GetFunctionPointer() : 0;

    public ReadOnlySpan<Type> Parameters => m_parameters;

    /// <summary>
    /// Passes the first <paramref name="count"/> arguments. False, without a call, unless their types alone show that they fit.
    /// The owner must be of a class for which this is the method's last override.
    /// </summary>
    public bool TryCall<T1, T2, T3>(object owner, int count, T1 first, T2 second, T3 third)
    {
        if (m_address == 0 || count != m_parameters.Length || !Passes(typeof(T1), 0) || !Passes(typeof(T2), 1) || !Passes(typeof(T3), 2))
            return false;
        switch (count, m_isStatic)
        {
            case (0, false): ((delegate*<object, void>)m_address)(owner); return true;
            case (1, false): ((delegate*<object, T1, void>)m_address)(owner, first); return true;
            case (2, false): ((delegate*<object, T1, T2, void>)m_address)(owner, first, second); return true;
            case (3, false): ((delegate*<object, T1, T2, T3, void>)m_address)(owner, first, second, third); return true;
            case (0, true): ((delegate*<void>)m_address)(); return true;
            case (1, true): ((delegate*<T1, void>)m_address)(first); return true;
            case (2, true): ((delegate*<T1, T2, void>)m_address)(first, second); return true;
            case (3, true): ((delegate*<T1, T2, T3, void>)m_address)(first, second, third); return true;
            default: return false;
        }
    }

    bool Passes(Type given, int place)
    {
        if (place >= m_parameters.Length || given == m_parameters[place])
            return true;
        Type wanted = m_parameters[place];
        return Methods.Fits(given, wanted) && (!given.IsValueType || Underlying(given) == Underlying(wanted));
    }

    static Type Underlying(Type type) => type.IsEnum ? type.GetEnumUnderlyingType() : type;
}
