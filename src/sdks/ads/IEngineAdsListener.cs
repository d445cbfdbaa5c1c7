namespace Farlane.Sdks;

/// <summary>Hears <see cref="IEngineAds"/> on the main thread. A show ends in either ShowComplete or ShowFailure.</summary>
public interface IEngineAdsListener
{
    enum Completion
    {
        Skipped,
        Completed,
        Undetermined,
    }

    void OnInitializationComplete();

    void OnInitializationFailed(string error, string message);

    void OnMotraAdsAdLoaded(string adUnitId);

    void OnMotraAdsFailedToLoad(string adUnitId, string error, string message);

    void OnMotraAdsShowFailure(string adUnitId, string error, string message);

    void OnMotraAdsShowStart(string adUnitId);

    void OnMotraAdsShowClick(string adUnitId);

    void OnMotraAdsShowComplete(string adUnitId, Completion completionState);
}
