namespace Farlane.Game;

/// <summary>The arguments of one raise, unboxed: up to three values, or any number as a list in the first place.</summary>
readonly record struct BusValues<T1, T2, T3>(int Count, T1 First, T2 Second, T3 Third)
{
    public bool IsList => typeof(T1) == typeof(object[]);

    public object?[] Boxed() => IsList ? (object?[])(object)First! : ((object?[])[First, Second, Third])[..Count];

    public bool Fit(BusEvent busEvent)
    {
        if (IsList)
            return busEvent.Fits([.. Boxed().Select(value => value?.GetType())]);
        ReadOnlySpan<Type?> types = [typeof(T1), typeof(T2), typeof(T3)];
        return busEvent.Fits(types[..Count]);
    }
}
