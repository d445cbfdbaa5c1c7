namespace Farlane.Sdks;

/// <summary>One advert of <see cref="IMobileAds"/>. Every load ends in Loaded or FailedToLoad, in a later frame.</summary>
public interface IMobileAd
{
    event Action? Loaded;
    event Action<string>? FailedToLoad;
    event Action? Opening;
    event Action? Closed;

    bool IsLoaded { get; }

    /// <summary>Tells which network behind this one has delivered the advert.</summary>
    string AdapterClassName { get; }

    void Load(AdRequest request);

    void Show();
}
