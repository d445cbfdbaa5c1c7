/*
 * Keeps the context of reports, such as the zone, the purchase location and the advert position,
 * in static members that outlast a single call. The game sets a value when the player moves on,
 * and later readers get whatever was set last. Nothing here clears a value, so an old one stays
 * until it is replaced.
 */
namespace Farlane.Game;

/// <summary>The one place to which the game reports what the player does, and the context that several reports share.</summary>
public sealed partial class GameAnalytics : MonoSingleton<GameAnalytics>
{
    /// <summary>From a purchase location to its Plus_ form.</summary>
    public const int LocationsTop = PurchaseLocations.Plus_MainMenu - PurchaseLocations.MainMenu;

    static PurchaseLocations s_currentLocation;
    /// <summary>
    /// Static despite its prefix, and raised only by StartSession; 0 means that no session has
    /// started.
    /// </summary>
    static int m_sessionNumber;

    public static bool HaveDoneBootSessionStart { get; set; }
    public static bool s_playerDeath { get; set; }
    public static string DeepLinkType { get; set; } = "";
    public static Zone currentZone { get; private set; }
    public static AdPosition s_currentAdPosition { get; private set; }
    public static FacebookLoginLocations s_facebookLoginLocation { get; private set; }

    public static int GetSessionNumber() => m_sessionNumber;

    public static void SetCurrentZone(Zone zone) => currentZone = zone;

    public static void SetAdPosition(AdPosition adPosition) => s_currentAdPosition = adPosition;

    public static void SetFacebookLocation(FacebookLoginLocations location) => s_facebookLoginLocation = location;

    public static void SetPurchaseLocation(PurchaseLocations location) => s_currentLocation = location;

    public static PurchaseLocations GetPurchaseLocation() => s_currentLocation;

    /// <summary>
    /// The switch picks a key for the language table, not the name itself, and the key need not
    /// resemble the zone: Zone.Grass uses ZONE_OSKERRA. A zone without an arm is looked up with an
    /// empty key.
    /// </summary>
    public static string GetZoneName(Zone zone) => QVLanguage.Strings.GetString(zone switch
    {
        Zone.Grass => "ZONE_OSKERRA",
        Zone.Temple => "ZONE_TEMPLE",
        Zone.Beach => "ZONE_BEACH",
        Zone.Ombrik => "ZONE_OMBRIK",
        Zone.Pendry_Zone => "ZONE_PENDRY",
        _ => "",
    });
}
