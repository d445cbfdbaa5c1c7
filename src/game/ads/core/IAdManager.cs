namespace Farlane.Game;

/// <summary>Serves one kind of advert for <see cref="JXAds"/>.</summary>
interface IAdManager
{
    /// <summary>Chooses and starts its providers.</summary>
    void Initialise(Dictionary<string, string> config, string? userID);

    /// <summary>Listens to its providers; a second call adds nothing.</summary>
    void AddCallbacks();

    void RemoveCallbacks();
}
