/*
 * Extends IMobileAd with loading by unit id and a Rewarded event that carries no amount or kind.
 */
namespace Farlane.Engine;

public interface IMobileRewardedAd : IMobileAd
{
    event Action? Rewarded;

    void Load(AdRequest request, string unitId);
}
