namespace Farlane.Game;

/// <summary>Loads scenes over each other, and knows which kind of sea this machine draws.</summary>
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

    protected override void Start() => EventDispatch.RegisterInterest("OnWaterTypeChanged", this);

    void Event_OnWaterTypeChanged(WaterConfiguration.WaterType waterType) => s_waterType = waterType;

    static WaterConfiguration.WaterType WaterOfThisMachine()
    {
        if (FeatureSupport.IsSupported("ForceLowWater") || FeatureSupport.IsLowEndDevice())
            return WaterConfiguration.WaterType.lowEnd;
        bool isMiddling = SupportedDevices.getAndroidDevicePower() == SupportedDevices.android.midEnd;
        return isMiddling ? WaterConfiguration.WaterType.medEnd : WaterConfiguration.WaterType.highEnd;
    }
}
