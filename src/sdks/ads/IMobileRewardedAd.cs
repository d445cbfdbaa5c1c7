/*
 * Lets a load name its unit, since one object serves the whole game.
 */
namespace Farlane.Sdks;

public interface IMobileRewardedAd : IMobileAd
{
    event Action? Rewarded;

    void Load(AdRequest request, string unitId);
}
