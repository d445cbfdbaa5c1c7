namespace Farlane.Sdks;

/// <summary>The advert network whose adverts are named by the ids of their units.</summary>
public interface IEngineAds
{
    bool IsInitialised { get; }
    bool IsSupported { get; }

    void Initialise(string gameId, bool testMode, IEngineAdsListener listener);

    void Load(string unitId, IEngineAdsListener listener);

    void Show(string unitId, IEngineAdsListener listener);
}
