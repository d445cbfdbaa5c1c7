/*
 * Names the settings with which a caller switches each kind of advert off, on or to its restricted
 * slots, and reads them back for the managers.
 */
namespace Farlane.Game;

/// <summary>Keys and values of the dictionary that <see cref="JXAds.Initialise"/> takes.</summary>
public static class JXAdsConfig
{
    public const string KEY_BANNER_AD = "banner_ad";
    public const string KEY_INTERSTITIAL = "interstitial";
    public const string KEY_REWARDED_VIDEO = "rewarded_video";
    public const string KEY_CROSS_PROMOTION = "cross_promotion";
    public const string KEY_OFFERWALL = "offerwall";
    public const string KEY_NATIVE_ADS = "native_ads";
    public const string KEY_MOPUB_USE_COPPA = "mopub_use_coppa";
    public const string KEY_IRONSOURCE_USE_COPPA = "ironsource_use_coppa";
    public const string KEY_ADMOB_USE_COPPA = "admob_use_coppa";
    public const string KEY_USER_ID = "user_id";

    public const string VALUE_OFF = "off";
    public const string VALUE_RESTRICTED = "restricted";
    public const string VALUE_NOT_RESTRICTED = "not_restricted";
    public const string VALUE_YES = "true";
    public const string VALUE_NO = "false";

    /// <summary>
    /// A missing key counts as off, and a value other than the exact text "off" counts as on.
    /// </summary>
    public static bool IsOff(Dictionary<string, string> config, string key) => config.GetValueOrDefault(key, VALUE_OFF) == VALUE_OFF;

    /// <summary>
    /// A missing key gives null and so false. An unknown value such as "on" is neither off nor
    /// restricted, and is served as not restricted.
    /// </summary>
    public static bool IsRestricted(Dictionary<string, string> config, string key) => config.GetValueOrDefault(key) == VALUE_RESTRICTED;
}
