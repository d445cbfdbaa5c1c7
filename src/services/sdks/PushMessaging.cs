/*
 * Turns switches and dice into the answers and events that a push SDK would give. A subscription
 * that succeeds raises TokenReceived, while "push.send" turns a typed line into the dictionary for
 * MessageReceived. Availability and permission are looked up when the answer is given, not when it
 * is asked for.
 */
namespace Farlane.Services;

/// <summary>Plays the push SDK. The only sender is the switch "push.send".</summary>
public sealed class PushMessaging : IPushMessaging
{
    const double AnswerSeconds = .1;

    readonly LocalServices m_services;
    readonly Setting<bool> m_isAvailable;

    internal PushMessaging(LocalServices services)
    {
        m_services = services;
        m_isAvailable = services.Switches.Toggle("push.available", isOn: true, "The push SDK can start");
        services.Switches.Action("push.send", "A push message: origin=helpshift text=Hello there", Send);
        services.Bridge.Provide<IPushMessaging>(this);
    }

    public event Action<string>? TokenReceived;
    public event Action<IReadOnlyDictionary<string, string>>? MessageReceived;

    public bool TokenRegistrationOnInit { get; set; } = true;

    public void CheckDependencies(Action<string> answer)
        => m_services.Bridge.After(0, () => answer(m_isAvailable.Value ? IPushMessaging.Available : "UnavailableDisabled"));

    public void Subscribe(string topic, Action<string?> ended)
    {
        m_services.Home.Calls.Note("push.topic", [new("name", topic)]);
        m_services.Requests.Ask("push.subscribe", AnswerSeconds, _ => topic, _ => Subscribed(), ended);

        void Subscribed()
        {
            // Sixteen random bytes make 32 hex digits, drawn anew for each subscription. Listeners
            // have the token before the caller hears that it ended well.
            TokenReceived?.Invoke(Convert.ToHexStringLower(m_services.Home.Dice.Bytes(16)));
            ended(null);
        }
    }

    /// <summary>The question itself is the plug-in's, so that the player is not asked twice.</summary>
    public void RequestPermission(Action<string?> ended)
        => m_services.Bridge.After(0, () => ended(m_services.Get<Permissions>().AllowsNotifications ? null : "Refused"));

    /// <summary>A word without "=" goes on with the value before it.</summary>
    void Send(string pairs)
    {
        Dictionary<string, string> message = [];
        string? name = null;
        foreach (string word in pairs.Split(' '))
        {
            // Only the first "=" cuts, so "text=a=b" gives "a=b". In "text=Hello there" the second
            // word has no "=" and joins the first to "Hello there". A line that starts with such a
            // word has no name yet and throws, which Switchboard.Set returns as a message.
            if (word.Split('=', 2) is [var left, var value])
                message[name = left] = value;
            else
                message[name ?? throw new FormatException("NAME=VALUE pairs are wanted")] += $" {word}";
        }
        m_services.Bridge.After(0, () => MessageReceived?.Invoke(message));
    }
}
