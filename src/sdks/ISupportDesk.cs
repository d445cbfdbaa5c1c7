namespace Farlane.Sdks;

/// <summary>The SDK of customer support. It answers with messages to the object that its settings name.</summary>
public interface ISupportDesk
{
    /// <summary>The setting that names the receiving object.</summary>
    const string ReceiverKey = "receiver";

    /// <summary>The option of <see cref="ShowFaq"/> that holds, by name, a type code and a value for each field.</summary>
    const string IssueFieldsKey = "hs-custom-issue-field";

    void Install(string apiKey, string domainName, string appId, IReadOnlyDictionary<string, object> settings);

    void RegisterCallbacks();

    /// <summary>The answer is the message "didReceiveUnreadMessagesCount".</summary>
    void RequestUnreadCount(bool fromServer);

    void RegisterPushToken(string token);

    void HandlePush(IReadOnlyDictionary<string, string> message);

    void ShowFaq(IReadOnlyDictionary<string, object> options);
}
