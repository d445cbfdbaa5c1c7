/*
 * Builds the records for adverts, rewarded videos and promotions and sends them to the handles.
 * AdStarted raises a view count for the advert's kind and reports it; AdEnd only reads that count,
 * so it should follow its AdStarted. AdvertShown keeps a separate total that ignores the kind. The
 * counts are static, so they belong to the game as a whole and not to one hub object.
 */
using static Farlane.Game.AnalyticMetaData;

namespace Farlane.Game;

// Adverts, rewarded videos and promotions.
public sealed partial class GameAnalytics
{
    // An advert counts under the first of these words that its type contains.
    static readonly string[] s_countedAdKinds = ["interstitial", "incent", "banner"];
    /// <summary>
    /// Keyed by the word that matched, not by the full advert type, so two types that contain
    /// "banner" share one count.
    /// </summary>
    static readonly Dictionary<string, int> s_sessionViewCounts = [];

    /// <summary>
    /// Raised by AdvertShown only; ResetSessionViewCounts leaves it alone.
    /// </summary>
    static int AdsShownPerBootSession;

    public static void ResetSessionViewCounts() => s_sessionViewCounts.Clear();

    public static void UpdateSessionViewCount(string adType)
    {
        // A type with none of the counted words is ignored. For "incent_video" the kind is
        // "incent", and its count goes from 0 to 1 on the first call.
        if (CountedKindOf(adType) is { } kind)
            s_sessionViewCounts[kind] = GetAdSessionViewCount(adType) + 1;
    }

    /// <summary>
    /// Gives 0 both for a kind not yet seen and for a type that is not counted.
    /// </summary>
    public static int GetAdSessionViewCount(string adType) => CountedKindOf(adType) is { } kind ? s_sessionViewCounts.GetValueOrDefault(kind) : 0;

    public void WatchAdsFreeCoin() => Send(to => to.WatchAdsFreeCoin, new WatchAds());

    public void WatchAdsFreeSpin() => Send(to => to.WatchAdsFreeSpin, new WatchAds());

    public void WatchAdsFreeRevive() => Send(to => to.WatchAdsFreeRevive, new WatchAds());

    public void WatchAdsDoubleCoin() => Send(to => to.WatchAdsDoubleCoin, new WatchAds());

    public void AdStarted(string adProvider, string adType)
    {
        // Must come before the record is built, so that the first advert of a kind reports 1 and
        // not 0.
        UpdateSessionViewCount(adType);
        Send(to => to.AdStarted, new AdStartedData
        {
            AdProvider = adProvider,
            AdType = adType,
            AdLocation = $"{s_currentAdPosition}",
            SessionViewCount = $"{GetAdSessionViewCount(adType)}",
            AdInitialize = "true",
        });
    }

    public void AdEnd(string adProvider, string adType, string success) => Send(to => to.AdEnd, new AdEndData
    {
        AdProvider = adProvider,
        AdType = adType,
        AdLocation = $"{s_currentAdPosition}",
        SessionViewCount = $"{GetAdSessionViewCount(adType)}",
        Success = success,
    });

    /// <summary>Both counts of the record run from the launch; a new session resets neither.</summary>
    public void AdvertShown(string adProvider, string adType)
    {
        AdsShownPerBootSession++;
        Send(to => to.AdvertShow, new AdvertShowData
        {
            AdProvider = adProvider,
            AdType = adType,
            AdsShownPerSession = $"{AdsShownPerBootSession}",
            AdsShownPerBootSession = $"{AdsShownPerBootSession}",
            Location = $"{s_currentAdPosition}",
        });
    }

    public void newNativeAdsEvent(string adstatus, string eventType)
        => Send(to => to.NativeAds, new NativeAdsData { AdStatus = adstatus, EventType = eventType });

    /// <summary>
    /// The first match wins, so a value with both words counts as a revive. The two special cases
    /// replace the caller's currency and amount with fixed ones; other values pass unchanged.
    /// rewardValue must not be null, because Contains is called on it.
    /// </summary>
    public void WatchVideo(string adProvider, string rewardCurrency, string rewardValue) => Send(to => to.WatchVideoReward, rewardValue switch
    {
        _ when rewardValue.Contains("revive") => VideoReward(adProvider, "Revive", "1"),
        _ when rewardValue.Contains("currency") => VideoReward(adProvider, RingsId, "100"),
        _ => VideoReward(adProvider, rewardCurrency, rewardValue),
    });

    /// <summary>
    /// The value is passed on untouched, because the AppsFlyer handle searches it for the kind of
    /// reward.
    /// </summary>
    public void WatchVideoForRewardCashCoin(string adProvider, string rewardCurrency, string rewardValue)
        => Send(to => to.WatchVideoFreeWumCashReward, VideoReward(adProvider, rewardCurrency, rewardValue));

    public void NewPromoDialogActionDaily(string actionType, string promoId)
        => Send(to => to.PromoDialogAction, new PromoDialogActionData { PromoDialogType = promoId, ActionType = actionType });

    /// <summary>The full-screen promotion of another game is shown.</summary>
    public void TrackZimbad() => Send(to => to.TrackZimbad, new TrackZimbadData
    {
        deviceID = API.Instance?.DeviceId,
        userID = PlayerId,
        deviceModel = Machine.Model,
        deviceTime = $"{Time.UtcNow}",
        deviceOS = Machine.System,
        gameVersion = VersionIdentifiers.Current,
        countryID = Country,
    });

    /// <summary>
    /// Tries the words in the array's order and respects case: "banner_interstitial" counts as
    /// "interstitial", while "Banner" matches nothing and gives null.
    /// </summary>
    static string? CountedKindOf(string adType) => Array.Find(s_countedAdKinds, adType.Contains);

    static WatchVideoData VideoReward(string adProvider, string rewardCurrency, string rewardValue)
        => new() { AdProvider = adProvider, RewardCurrency = rewardCurrency, RewardValue = rewardValue };
}
