namespace Farlane.Game;

/// <summary>Which costly features are on for which tiers of machines.</summary>
public sealed class FeatureSupport : MonoSingleton<FeatureSupport>
{
    [Authored] List<Feature> m_features = [];

    /// <summary>False without the table, and for an id that it does not hold.</summary>
    public static bool IsSupported(string supportID)
    {
        if (!Instance.Exists)
            return false;
        foreach (Feature feature in Instance.m_features)
            if (feature.Id == supportID)
                return (feature.Tiers & SupportedDevices.getAndroidDevicePower()) != 0;
        return false;
    }

    public static bool IsLowEndDevice() => SupportedDevices.getAndroidDevicePower() <= SupportedDevices.android.ultraLowEnd;

    public sealed class Feature
    {
        [Authored] public string Id { get; set; } = "";
        [Authored] public SupportedDevices.android Tiers { get; set; }
    }
}
