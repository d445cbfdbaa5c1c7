namespace Farlane.Game;

/// <summary>A belt of foam round something that stands in the water. Weak machines do without.</summary>
public sealed class ShoreLine : Component
{
    /// <summary>Scenes without the table of features show everything.</summary>
    public static bool IsSupported => !FeatureSupport.Instance.Exists || FeatureSupport.IsSupported("Shore Line");

    protected override void Start()
    {
        Object.Layer = GameLayers.Shoreline;
        if (!IsSupported)
            Object.Destroy();
    }
}
