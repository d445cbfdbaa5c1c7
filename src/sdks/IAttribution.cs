namespace Farlane.Sdks;

/// <summary>The SDK that tells which advert brought a player, and counts what the player does afterwards. Any call may throw.</summary>
public interface IAttribution
{
    void SetDebug(bool isOn);

    /// <param name="receiver">The object that shall get the conversion data, if any.</param>
    void Initialise(string devKey, string appId, string? receiver);

    void Start();

    void Send(string name, IReadOnlyDictionary<string, string> parameters);
}
