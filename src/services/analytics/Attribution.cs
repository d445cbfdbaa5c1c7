namespace Farlane.Services;

/// <summary>Plays the attribution SDK: its events go to the <see cref="EventLog"/>. A fault makes the call throw.</summary>
public sealed class Attribution : IAttribution
{
    const string Source = "attribution";

    readonly LocalServices m_services;

    internal Attribution(LocalServices services)
    {
        m_services = services;
        services.Bridge.Provide<IAttribution>(this);
    }

    public void SetDebug(bool isOn) => Note("setdebug", [new("on", $"{isOn}")]);

    public void Initialise(string devKey, string appId, string? receiver) => Note("initialise", [new("app", appId), new("receiver", receiver ?? "")]);

    public void Start() => Note("start", []);

    public void Send(string name, IReadOnlyDictionary<string, string> parameters)
    {
        Note("send", [new("key", name), new("data", EventData.Join(parameters))]);
        m_services.Get<EventLog>().Add(Source, name, parameters);
    }

    void Note(string request, KeyValuePair<string, string>[] fields)
    {
        string call = $"{Source}.{request}";
        Fault? fault = m_services.Home.Faults.Take(call);
        bool isRefused = fault is { LetsWorkHappen: false };
        m_services.Home.Calls.Note(call, fields, isRefused ? Codes.Refused : 0, fault?.ToString());
        if (isRefused)
            throw new InvalidOperationException(fault!.Text ?? "Refused");
    }
}
