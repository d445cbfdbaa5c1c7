namespace Farlane.Game;

/// <summary>The queue of events for the log host. Each is posted once, in order and one at a time; what fails is not tried again.</summary>
public sealed class Analytics
{
    const string Endpoint = "/track/event/";
    const string Separator = "^|";
    const int MostPending = 100;
    const int DroppedAtOnce = 10;

    readonly IAPIClient client;
    readonly API api;
    readonly Queue<LogItem> pendingItems = [];
    bool sending;

    public Analytics(IAPIClient client, API api)
    {
        this.client = client;
        this.api = api;
        Instance = this;
    }

    public static Analytics? Instance { get; private set; }

    public int PendingCount => pendingItems.Count;

    /// <summary>Does nothing until the backend client exists.</summary>
    public static void Track(string? key, Dictionary<string, string>? data) => Instance?.TrackEvent(key, data);

    /// <summary>Names and values in turn: a^|1^|b^|2.</summary>
    public static string FlatData(Dictionary<string, string> data) => string.Join(Separator, data.Select(pair => pair.Key + Separator + pair.Value));

    public void TrackEvent(string? eventName, Dictionary<string, string>? eventData)
    {
        if (string.IsNullOrEmpty(eventName) || eventData is null)
            return;
        pendingItems.Enqueue(new LogItem(API.Time, eventName, FlatData(eventData)));
        if (pendingItems.Count <= MostPending)
            return;
        for (int i = 0; i < DroppedAtOnce; i++)
            pendingItems.Dequeue();
    }

    /// <summary>Once a frame: takes an answered event off the queue, or starts one post.</summary>
    public void Update()
    {
        if (!pendingItems.TryPeek(out LogItem? head))
            return;
        if (head.sent)
            pendingItems.Dequeue();
        else if (!sending)
            SendLog(head);
    }

    void SendLog(LogItem item)
    {
        sending = true;
        var form = new OrderedDictionary<string, string>
        {
            ["time"] = $"{item.time}",
            ["key"] = item.key,
            ["data"] = item.data,
            ["player"] = string.IsNullOrEmpty(api.PlayerId) ? client.DeviceId : api.PlayerId,
            ["platform"] = Platform.Name,
        };
        api.Send<ResTracking>(Endpoint, form, ["time", "key"], Finish, UrlConfig.GetLogHost());
        client.Log("Nuvari Analytics RUn");

        void Finish(BaseMessage<ResTracking> reply)
        {
            sending = false;
            item.sent = true;
        }
    }

    /// <param name="time">Seconds since 1970 at which it happened.</param>
    sealed record LogItem(long time, string key, string data)
    {
        /// <summary>The post has come back, with whatever answer.</summary>
        public bool sent { get; set; }
    }
}
