using System.Runtime.CompilerServices;

namespace Farlane.Services;

/// <summary>The present value of one switch, for any thread.</summary>
public sealed class Setting<T>(T first)
{
    volatile StrongBox<T> m_value = new(first);

    /// <summary>On the main thread.</summary>
    public event Action? Changed;

    public T Value => m_value.Value!;

    internal void Change(T value)
    {
        m_value = new StrongBox<T>(value);
        Changed?.Invoke();
    }
}
