using System.Text.Json;

namespace Farlane.Game;

/// <summary>Hands the messages of the publisher's SDK to its delegate.</summary>
public sealed class NuvariKitComponent : Component
{
    static INuvariKitDelegate? Delegate => NuvariKit.INSTANCE.getDelegate();

    public static bool hasDelegate() => Delegate is not null;

    protected override void Start() => NuvariKit.INSTANCE.initNuvariKit(Object.Name);

    void handleAdsCompletedWithReward(string message)
    {
        if (hasDelegate() && ReadReward(message) is { } reward)
            Delegate!.didCompleteRewardedAd(reward.rewardId ?? "DEFAULT", reward.rewardQuantity ?? -1);
    }

    void handleMenuOpened(string message) => Delegate?.onMenuOpened();

    void handleMenuClosed(string message) => Delegate?.onMenuClosed();

    void handleOnCustomUrl(string url) => Delegate?.onCustomUrl(url);

    void handleOnOffersAvailable(string message) => Delegate?.onOffersAvailable();

    static Reward? ReadReward(string message)
    {
        try
        {
            return JsonSerializer.Deserialize<Reward>(message);
        }
        catch (JsonException fault)
        {
            Log.Warning($"A reward of the publisher's SDK cannot be read: {fault.Message}");
            return null;
        }
    }

    sealed record Reward(string? rewardId, int? rewardQuantity);
}
