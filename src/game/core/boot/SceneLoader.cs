namespace Farlane.Game;

/// <summary>Loads scenes over each other, and chooses the water's scene for this machine.</summary>
public sealed class SceneLoader : Component
{
    static WaterConfiguration.WaterType? s_waterType;

    public static bool AllScenesLoaded => SceneIdentifiers.OfTheGame.All(IsLoaded);

    public static bool IsLoaded(string scene) => Scenes.Loaded.Any(loaded => loaded.Name == scene);

    /// <summary>A scene with a mistake is an error in the log, and is not loaded when this ends.</summary>
    public static IEnumerator LoadAdditive(string scene)
    {
        yield return Scenes.LoadSoon(scene);
    }

    public static WaterConfiguration.WaterType GetCurrentWaterType() => s_waterType ??= WaterOfThisMachine();

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnWaterTypeChanged", this);
        if (HasScene(GetCurrentWaterType()))
            Scenes.Load(SceneOf(GetCurrentWaterType()));
    }

    void Event_OnWaterTypeChanged(WaterConfiguration.WaterType waterType)
    {
        // The sea follows the type also where that has no scene of its own.
        WaterConfiguration.WaterType before = GetCurrentWaterType();
        s_waterType = waterType;
        if (!HasScene(waterType))
            return;
        Scenes.Unload(SceneOf(before));
        Scenes.Load(SceneOf(waterType));
    }

    static WaterConfiguration.WaterType WaterOfThisMachine()
    {
        if (FeatureSupport.IsSupported("ForceLowWater") || FeatureSupport.IsLowEndDevice())
            return WaterConfiguration.WaterType.lowEnd;
        bool isMiddling = SupportedDevices.getAndroidDevicePower() == SupportedDevices.android.midEnd;
        return isMiddling ? WaterConfiguration.WaterType.medEnd : WaterConfiguration.WaterType.highEnd;
    }

    static bool HasScene(WaterConfiguration.WaterType waterType) => MPFile.Exists($"scenes/{SceneOf(waterType)}.xml");

    static string SceneOf(WaterConfiguration.WaterType waterType) => waterType switch
    {
        WaterConfiguration.WaterType.lowEnd => "s_water_low",
        WaterConfiguration.WaterType.medEnd => "s_water_med",
        _ => "s_water_high",
    };
}
