namespace Farlane.Game;

/// <summary>The door through which <see cref="API"/> reaches the network and the device's storage.</summary>
public interface IAPIClient
{
    string ClientSecret { get; }
    string ServerSecret { get; }
    string DeviceId { get; }

    void Log(string message);
    void LogError(string message);
    void LogWarning(string message);

    void SaveData(string? key, string? value);
    string? LoadData(string key);

    /// <summary>Wipes the whole local game, not only that key.</summary>
    void DeleteData(string? key);

    /// <summary>Now, or in the next frame. What the action throws is logged and goes no further.</summary>
    void Invoke(Action action, bool delay);

    /// <summary>After so many seconds of game time.</summary>
    void Wait(float delay, Action callback);

    /// <summary>Posts the form and calls back exactly once.</summary>
    void Send<T>(string url, IReadOnlyDictionary<string, string> data, OnAPIResponse<T> onResponse) where T : ResponseData;
}
