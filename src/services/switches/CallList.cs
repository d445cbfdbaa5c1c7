using System.Collections.Frozen;

namespace Farlane.Services;

/// <summary>What the services were asked. No secret gets in.</summary>
public sealed class CallList
{
    public const string Masked = "***";

    const int MostKept = 200;

    static readonly FrozenSet<string> s_secrets =
        ["access_token", "token", "signature", "receipt", "purchase_data", "purchaseToken", "purchase_token", "sign"];

    readonly Queue<ServiceCall> m_latest = [];

    /// <summary>On the thread that served the call. In a script the main thread is waiting for that one.</summary>
    public event Action<ServiceCall>? Noted;

    public IReadOnlyList<ServiceCall> Latest
    {
        get
        {
            lock (m_latest)
                return [.. m_latest];
        }
    }

    public static bool IsSecret(string name) => s_secrets.Contains(name);

    /// <summary>Also hides the secrets among the parameters of an analytics event.</summary>
    public static string Mask(string name, string value) => IsSecret(name) ? Masked : EventData.Mask(value);

    public void Note(string name, IEnumerable<KeyValuePair<string, string>>? fields = null, int code = 0, string? answer = null)
    {
        var shown = new OrderedDictionary<string, string>();
        foreach ((string field, string value) in fields ?? [])
            shown[field] = Mask(field, value);
        var call = new ServiceCall(name, shown, code, answer);
        lock (m_latest)
        {
            if (m_latest.Count == MostKept)
                m_latest.Dequeue();
            m_latest.Enqueue(call);
        }
        Noted?.Invoke(call);
    }
}
