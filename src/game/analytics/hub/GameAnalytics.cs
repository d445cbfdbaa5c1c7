/*
 * Holds the handles and the path that records take to them. An operation creates a record with the
 * values it knows; Send fills the fields left null from SharedValue and passes the record on.
 * Start subscribes the hub to game events, and the static setters keep the zone, the ad position
 * and the purchase and login locations for later readers. Handles must be added before an
 * operation is called, since Send queues nothing for one that comes later.
 */
using System.Reflection;
using static Farlane.Game.PlayerStats.DistanceNames;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>
/// The one place to which the game reports what the player does. Each operation writes the state of that moment into one record
/// and hands it to every handle. The hub filters nothing: the handles decide what leaves the game.
/// </summary>
public sealed partial class GameAnalytics : MonoSingleton<GameAnalytics>
{
    /// <summary>From a purchase location to its Plus_ form.</summary>
    public const int LocationsTop = PurchaseLocations.Plus_MainMenu - PurchaseLocations.MainMenu;

    static PurchaseLocations s_currentLocation;

    /// <summary>
    /// One handle per type, visited in the order in which they were added.
    /// </summary>
    readonly OrderedDictionary<AnalyticHandleType, IAnalyticHandle> analyticHandles = [];

    public static string DeepLinkType { get; set; } = "";
    public static Zone currentZone { get; private set; }
    public static AdPosition s_currentAdPosition { get; private set; }
    public static FacebookLoginLocations s_facebookLoginLocation { get; private set; }

    static string? PlayerId => API.Instance?.PlayerId;
    static string LeaderboardPosition => $"{Stat(LeaderBoard_Rank)}|{Stat(LeaderBoard_Size)}";
    static string Country => QVLanguage.State.GetISOLocaleStringLowerCase();

    public static void SetCurrentZone(Zone zone) => currentZone = zone;

    public static void SetAdPosition(AdPosition adPosition) => s_currentAdPosition = adPosition;

    public static void SetFacebookLocation(FacebookLoginLocations location) => s_facebookLoginLocation = location;

    public static void SetPurchaseLocation(PurchaseLocations location) => s_currentLocation = location;

    public static PurchaseLocations GetPurchaseLocation() => s_currentLocation;

    public static string GetZoneName(Zone zone) => QVLanguage.Strings.GetString(zone switch
    {
        Zone.Grass => "ZONE_OSKERRA",
        Zone.Temple => "ZONE_TEMPLE",
        Zone.Beach => "ZONE_BEACH",
        Zone.Ombrik => "ZONE_OMBRIK",
        Zone.Pendry_Zone => "ZONE_PENDRY",
        _ => "",
    });

    /// <summary>The first handle of a type stays.</summary>
    public void AddAnalyticHandle(AnalyticHandleType analyticType, IAnalyticHandle analyticHandle)
        => analyticHandles.TryAdd(analyticType, analyticHandle);

    protected override void Wake()
    {
        // A second hub destroys itself before base.Wake, so that the first stays the instance and
        // the boot state is not set again.
        if (Instance.Exists)
        {
            Destroy();
            return;
        }
        base.Wake();
        bootLoadingState = BootLoadingState.boot;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnGameFinished", this, EventDispatch.Priority.Low);
        EventDispatch.RegisterInterests(this,
            "OnContinueGameOk", "OnKestroFall", "FeatureStateReady", "StartGameState", "3rdPartyActive", "3rdPartyInactive",
            "OnAllAssetsLoaded", "AgeConfirmed");
        // SessionInfo, sent once the game data is loaded, reads the player's age from
        // AgeGateController, hence that dependency.
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.AgeGateController, LoadEvent.Dependency.PlayerStats);
    }

    /// <summary>Fills the shared fields that the record has and the operation left unset, then hands it to every handle.</summary>
    void Send<TRecord>(Func<IAnalyticHandle, Action<TRecord>> operationOf, TRecord record) where TRecord : class
    {
        // Only null is filled, so a value set by the operation wins, as the PlayerID of
        // SessionEnded does. The record must be a class: with a struct, SetValue would change a
        // boxed copy. One instance goes to all handles, so a change made by one is seen by the
        // next.
        foreach (FieldInfo field in AnalyticMetaData.FieldsOf(record))
            if (field.GetValue(record) is null)
                field.SetValue(record, SharedValue(field.Name));
        foreach (IAnalyticHandle handle in analyticHandles.Values)
            operationOf(handle)(record);
    }

    /// <summary>
    /// Names must match the record's fields exactly, case included. A renamed field raises no
    /// error; it falls to the last arm and is sent as null.
    /// </summary>
    static string? SharedValue(string fieldName) => fieldName switch
    {
        "PlayerID" => PlayerId,
        "LeaderboardPosition" => LeaderboardPosition,
        "MissionsCompletedTotal" => Stat(MissionsCompleted_Total),
        "TimePlayedTotal" => Text(PlayerStats.GetTimePlayedTotal_Seconds()),
        "PlaysTotal" => Stat(NumberOfRuns_Total),
        "DistanceTravelledTotal" => Stat(DistanceRun_Total),
        "ShopPurchasesTotal" => Stat(ShopPurchases_Total),
        "IAPTotal" => Stat(InAppPurchases_Total),
        _ => null,
    };

    static string Stat(PlayerStats.StatNames name) => $"{PlayerStats.GetStat(name)}";

    static string Stat(PlayerStats.LongStatNames name) => $"{PlayerStats.GetLongStat(name)}";

    static string Stat(PlayerStats.DistanceNames name) => Text(PlayerStats.GetDistance(name));

    /// <summary>
    /// Seven significant digits, beyond which the text turns to an exponent: 12345678 becomes
    /// 1.234568E+07.
    /// </summary>
    static string Text(float number) => $"{number:G7}";

    static string Text(double number) => $"{number:G15}";

    /// <summary>
    /// The cast cuts off and does not round: 0.999 gives 99.
    /// </summary>
    static string Percent(float share) => $"{(int)(share * 100)}";

    static int StockOf(PowerUps.Type powerUp) => PowerUpsInventory.GetPowerUpCount(powerUp, Carousel.FrontCharacter);

    static int LevelOf(PowerUps.Type powerUp) => PowerUpsInventory.GetPowerUpLevel(powerUp, Carousel.FrontCharacter);

    /// <summary>
    /// Without a value from the server the default false applies, and false is passed on as well.
    /// </summary>
    void Event_FeatureStateReady() => ZVAnalytics.EnableMetrics(FeatureState.GetBoolWithDefault(false, "State", "qvmetrics"));
}
