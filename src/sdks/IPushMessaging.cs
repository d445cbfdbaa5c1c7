namespace Farlane.Sdks;

/// <summary>The SDK that brings messages from the publisher's servers. A request ends with null, or with the reason of its failure.</summary>
public interface IPushMessaging
{
    const string Available = "Available";

    /// <summary>The token is a secret.</summary>
    event Action<string>? TokenReceived;

    event Action<IReadOnlyDictionary<string, string>>? MessageReceived;

    bool TokenRegistrationOnInit { get; set; }

    /// <summary>Answers <see cref="Available"/>, or the name of what is wrong.</summary>
    void CheckDependencies(Action<string> answer);

    void Subscribe(string topic, Action<string?> ended);

    void RequestPermission(Action<string?> ended);
}
