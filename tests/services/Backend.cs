using System.Text.Json;
using Farlane.Services;

namespace Farlane.Tests;

/// <summary>The local servers alone, with the keys and ids of the protocol's examples, and a client that talks to them at once.</summary>
sealed class Backend : IAPIClient, IDisposable
{
    public const long Noon = 1767614400;

    static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    readonly SteppedClock m_clock = (SteppedClock)Loop.Doors.Clock;
    readonly HttpClient m_http = new(new SocketsHttpHandler { UseProxy = false });

    public Backend(string? folder = null, int port = 0)
    {
        m_clock.UtcNow = ScriptedServices.FirstMoment;
        Services = new LocalServices(ServiceHome.ForScript(folder, new ExampleChance()), new ServiceOptions
        {
            Desktop = new NoPlatform(),
            Clock = m_clock,
            Content = new ProfileOverContent(new MemoryFiles()),
            ClientSecret = ClientSecret,
            ServerSecret = ServerSecret,
            StoreSecret = "ZmFybGFuZSBkb2NzIHN0b3JlIGtleSwgMzIgYnl0ZXM=",
            Port = port,
        });
        Services.Start();
        Port = Services.Port.Result;
    }

    public LocalServices Services { get; }
    public int? Port { get; }
    public string ClientSecret => "ZmFybGFuZSBkb2NzIGNsaWVudCBrZXksIDMyIGJ5dGU=";
    public string ServerSecret => "ZmFybGFuZSBkb2NzIHNlcnZlciBrZXksIDMyIGJ5dGU=";
    public string DeviceId => "6885fd5270e78871eba0012dcf35111e2554ca78e958ca6ec31badebcf20d760";

    public Dictionary<string, string> Stored { get; } = [];
    public int Wipes { get; private set; }
    public IReadOnlyDictionary<string, string> LastForm { get; private set; } = new Dictionary<string, string>();
    public string LastReply { get; private set; } = "";

    /// <summary>A connected client on that device.</summary>
    public API Connect(string? device = null)
    {
        var api = new API(this);
        api.Activate(10113000, device ?? DeviceId, "Desktop | Linux 6.12 | x64 | RAM 15.62GB | OpenGLCore", fcmToken: null);
        api.Update(0);
        return api;
    }

    /// <summary>Moves both clocks to so many seconds after noon.</summary>
    public void PassTo(int seconds, API api)
    {
        m_clock.UtcNow = ScriptedServices.FirstMoment.AddSeconds(seconds);
        api.Update(seconds);
    }

    /// <summary>Turns the answers into those of a server that is written with less care, but signs them. Gives the code that goes with one.</summary>
    public Func<ISecureRes, int>? Careless { get; set; }

    public List<Order> Orders => Services.Database.Ask(Services.Get<Orders>().All).Result;

    /// <summary>What the store hands out for a payment.</summary>
    public Purchase Charge(string productId)
    {
        Orders orders = Services.Get<Orders>();
        var product = new StoreProduct(new ProductDefinition(productId, ProductKind.Consumable));
        return Purchase.FromReceipt(orders.ReceiptOf(Services.Database.Ask(sql => orders.Charge(sql, product)).Result))!;
    }

    public (int Status, string Body) Ask(string host, string path, IReadOnlyDictionary<string, string>? form = null)
    {
        var asWritten = new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true };
        using var request = new HttpRequestMessage(form is null ? HttpMethod.Get : HttpMethod.Post, new Uri($"http://127.0.0.1:{Port}{path}", asWritten));
        request.Headers.Host = host;
        request.Content = form is null ? null : new FormUrlEncodedContent(form);
        using HttpResponseMessage response = m_http.Send(request);
        return ((int)response.StatusCode, new StreamReader(response.Content.ReadAsStream()).ReadToEnd());
    }

    public void Send<T>(string url, IReadOnlyDictionary<string, string> data, OnAPIResponse<T> onResponse) where T : ResponseData
    {
        var address = new Uri(url);
        (int status, string body) = Ask(address.Host, address.AbsolutePath, data);
        LastForm = data;
        LastReply = body;
        BaseMessage<T> reply = status == 200 ? JsonSerializer.Deserialize<BaseMessage<T>>(body, s_json)! : new(API.NO_CONNECTION_CODE, $"HTTP {status}");
        if (Careless is not null && reply.data is ISecureRes record)
        {
            reply = reply with { code = Careless(record) };
            record.sign = Signature.Of(ServerSecret, record.ToVerifiedString());
        }
        onResponse(reply);
    }

    public void SaveData(string? key, string? value)
    {
        if (value is not null)
            Stored[key!] = value;
    }

    public string? LoadData(string key) => Stored.GetValueOrDefault(key);

    public void DeleteData(string? key) => Wipes++;

    public void Invoke(Action action, bool delay) => action();

    public void Wait(float delay, Action callback) => callback();

    public void Log(string message) => Assert.DoesNotContain("AAECAwQF", message);

    public void LogWarning(string message) => Log(message);

    public void LogError(string message) => Assert.Fail(message);

    public void Dispose()
    {
        m_http.Dispose();
        Services.Stop();
    }

    /// <summary>Tokens are the bytes 0 to 31, 32 to 63 and so on; the first player is K7M2Q9TD4XWA.</summary>
    sealed class ExampleChance : Random
    {
        readonly byte[] m_player = [19, 7, 20, 2, 23, 9, 26, 13, 4, 29, 28, 10];
        byte m_next;

        public override void NextBytes(byte[] buffer)
        {
            if (buffer.Length == m_player.Length)
            {
                m_player.CopyTo(buffer, 0);
                m_player[^1]++;
                return;
            }
            for (int i = 0; i < buffer.Length; i++)
                buffer[i] = m_next++;
        }
    }
}
