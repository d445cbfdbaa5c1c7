namespace Farlane.Sdks;

/// <summary>The hosted service that keeps profiles and leaderboards. Every request ends in exactly one of its two callbacks.</summary>
public interface IGameBackend
{
    string? TitleId { get; set; }
    bool CollectFocusTime { get; set; }
    bool CollectDeviceInfo { get; set; }

    /// <summary>Creates the profile when there is none. All later requests are this player's.</summary>
    void Login(string customId, Action<BackendProfile> done, Action<BackendError> failed);

    void SetDisplayName(string name, Action<string> done, Action<BackendError> failed);

    void SetAvatar(string url, Action done, Action<BackendError> failed);

    void SetPlayerData(IReadOnlyDictionary<string, string> data, Action done, Action<BackendError> failed);

    void GetPlayerData(string playerId, string[] keys, Action<Dictionary<string, string>> done, Action<BackendError> failed);

    void GetProfile(string playerId, Action<BackendProfile> done, Action<BackendError> failed);

    void GetBoard(string name, int start, int max, Action<BoardPage> done, Action<BackendError> failed);

    /// <summary>The player's own row is always among them: without a score, in the last place.</summary>
    /// <param name="version">Null is the current one.</param>
    void GetBoardAround(string name, int? version, int? max, Action<BoardRow[]> done, Action<BackendError> failed);

    void GetStatistics(string[] names, Action<int[]> done, Action<BackendError> failed);

    void SetStatistics(string[] names, int[] values, Action done, Action<BackendError> failed);

    void RunScript(string name, Dictionary<string, string> parameters, Action<Dictionary<string, string>> done, Action<BackendError> failed);

    void GetTime(Action<DateTime> done, Action<BackendError> failed);
}
