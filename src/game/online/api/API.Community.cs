namespace Farlane.Game;

// Mail, boards and codes. A callback gets null or false when the call has failed.
public sealed partial class API
{
    public void GetUserInboxes(Action<List<UserMessageData>?> onDone)
        => SendRequest<ResUserMessageList>("/api/message/inbox/", reply => onDone(reply?.messages));

    public void GetUserNotifications(Action<List<UserMessageData>?> onDone)
        => SendRequest<ResUserMessageList>("/api/message/notification/", reply => onDone(reply?.messages));

    public void MarkUserMessageRead(int messageId) => SendForMessage("/api/message/mark-as-read/", messageId, null);

    /// <param name="onDone">The second argument is false when a claim was sent and no usable answer came: the server may have carried it out.</param>
    public void ClaimUserMessage(int messageId, Action<UserMessageData?, bool> onDone)
    {
        if (TryAwaitConnect(() => ClaimUserMessage(messageId, onDone)))
            return;
        if (!IsConnect)
        {
            onDone(null, true);
            return;
        }
        SendWithToken<ResUserMessage>("/api/message/claim-gift/", WithToken(new() { ["message_id"] = $"{messageId}" }), alsoSigned: null,
            reply => onDone(reply.code == 0 ? reply.data!.message : null, reply.code is not (NO_CONNECTION_CODE or INVALID_REPLY_CODE)));
    }

    public void DeleteUserMessage(int messageId) => SendForMessage("/api/message/remove/", messageId, null);

    /// <summary>The three lists belong together, place by place.</summary>
    public void ReportLeaderboardScore(
        string playfabID, List<string> leaderboardNames, List<int> leaderboardScores, List<int> leaderboardVersions, Action<bool> onDone)
    {
        if (leaderboardScores.Count != leaderboardNames.Count || leaderboardVersions.Count != leaderboardNames.Count)
        {
            client.LogError("Leaderboard params are not same length");
            return;
        }
        SendRequest<ResLeaderboard>("/api/leaderboard/score/", reply => onDone(reply is not null),
            ("pf_player_id", playfabID),
            ("board_name", string.Join(',', leaderboardNames)),
            ("board_version", string.Join(',', leaderboardVersions)),
            ("score", string.Join(',', leaderboardScores)));
    }

    /// <summary>The server decides whether there is a prize, and sends it by mail.</summary>
    public void CheckLeaderboardWeeklyReward(string playfabID, string leaderboardName, int leaderboardVersion, int position, Action<bool> onDone)
        => SendRequest<ResLeaderboard>("/api/leaderboard/reward/", reply => onDone(reply is not null),
            ("pf_player_id", playfabID),
            ("board_name", leaderboardName),
            ("board_version", $"{leaderboardVersion}"),
            ("rank", $"{position}"));

    /// <summary>
    /// A code that is accepted is used up, but for the same claim. Null says that no usable answer came, and so nothing about the code.
    /// </summary>
    public void CheckRedeemCode(string code, string claim, Action<bool?> onDone)
        => SendWithToken<ResTime>("/api/redeem/check/", WithToken(new() { ["code"] = code, ["claim"] = claim }), alsoSigned: null,
            reply => onDone(reply.code is NO_CONNECTION_CODE or INVALID_REPLY_CODE || IsTokenRefusal(reply.code) ? null : reply.code == 0));

    void SendForMessage(string endpoint, int messageId, Action<UserMessageData?>? onDone)
        => SendRequest<ResUserMessage>(endpoint, reply => onDone?.Invoke(reply?.message), ("message_id", $"{messageId}"));
}
