/*
 * Holds the pushed messages in memory and their unread count in the switch "support.unread", so
 * that a script can set the count too. HandlePush adds a message, raises the count and reports it
 * to the game object named at Install, provided that RegisterCallbacks was called. ShowFaq sets
 * the count back to zero and builds one page from the messages and the "faq" page, which WebPages
 * shows.
 */
namespace Farlane.Services;

/// <summary>Plays the support SDK: its page of questions and answers, above which stand the messages that it has pushed.</summary>
public sealed class SupportDesk : ISupportDesk
{
    readonly LocalServices m_services;
    readonly Setting<int> m_unread;
    readonly List<string> m_messages = [];
    string m_receiver = "";
    bool m_hasCallbacks;

    internal SupportDesk(LocalServices services)
    {
        m_services = services;
        m_unread = services.Switches.Number("support.unread", "0", "Messages of the support desk that are not read yet");
        services.Bridge.Provide<ISupportDesk>(this);
    }

    public void Install(string apiKey, string domainName, string appId, IReadOnlyDictionary<string, object> settings)
    {
        m_services.Home.Calls.Note("support.install", [new("domain", domainName), new("app", appId)]);
        m_receiver = $"{settings[ISupportDesk.ReceiverKey]}";
    }

    public void RegisterCallbacks() => m_hasCallbacks = true;

    public void RequestUnreadCount(bool fromServer)
    {
        m_services.Home.Calls.Note("support.unread", answer: $"{m_unread.Value}");
        // Install has to come before this, as m_receiver is empty until then; without registered
        // callbacks the request is noted and nothing is sent.
        if (m_hasCallbacks)
            m_services.Bridge.Send(m_receiver, "didReceiveUnreadMessagesCount", $"{m_unread.Value}");
    }

    public void RegisterPushToken(string token) => m_services.Home.Calls.Note("support.token", [new("token", token)]);

    public void HandlePush(IReadOnlyDictionary<string, string> message)
    {
        string text = message.GetValueOrDefault("text", "");
        m_messages.Add(text);
        // Comes before RequestUnreadCount, which reads the switch again: from 2 unread, the game
        // is told 3.
        SetUnread(m_unread.Value + 1);
        m_services.Windows.Notice(PlatformWindow.Translate("SUPPORT_TITLE"), text);
        RequestUnreadCount(fromServer: false);
    }

    public void ShowFaq(IReadOnlyDictionary<string, object> options)
    {
        var typed = (IReadOnlyDictionary<string, string[]>)options[ISupportDesk.IssueFieldsKey];
        // The second element of each array is the field's value, so shorter arrays throw here.
        KeyValuePair<string, string>[] fields = [.. typed.Select(field => KeyValuePair.Create(field.Key, field.Value[1]))];
        m_services.Home.Calls.Note("support.faq", fields);
        SetUnread(0);

        var pages = m_services.Get<WebPages>();
        string letters = string.Concat(m_messages.Select(text => $"{PlatformWindow.Translate("SUPPORT_TITLE")}: {text}\n\n"));
        // The first line becomes the panel's title. Reading resets the count but leaves m_messages
        // as it is, so earlier messages stand there again next time, the oldest first.
        string page = $"{PlatformWindow.Translate("SUPPORT_FAQ")}\n{letters}{pages.Find("faq")}";
        pages.Show(page, WhoAsks(typed));
    }

    /// <summary>What the desk is told, in the player's words.</summary>
    static string WhoAsks(IReadOnlyDictionary<string, string[]> fields)
        => $"""
            {fields["player_name"][1]}
            {PlatformWindow.Translate("DIALOG_PLAYER_ID_TITLE")} {fields["account_id"][1]}
            {PlatformWindow.Translate("SETTINGS_AGE", fields["age_id"][1])}
            """;

    /// <summary>
    /// Goes through the switchboard so that its stored text and m_unread change together.
    /// </summary>
    void SetUnread(int count) => m_services.Switches.Set("support.unread", $"{count}");
}
