namespace Farlane.Game;

/// <summary>
/// Shows what belongs above the water or what belongs below it, whichever side the camera is on. It takes its turn after the
/// camera has moved, so that no picture shows the wrong side.
/// </summary>
public sealed class SceneryToggles : Component
{
    SceneObject? m_toggleOnAboveObject;
    SceneObject? m_toggleOnAboveWater;
    SceneObject? m_toggleOnBelowObject;
    SceneObject? m_toggleOnBelowWater;

    /// <summary>The camera is under water. Light, mist and reef follow this.</summary>
    public static bool ShowsBelow { get; private set; }

    static TrackGenerationParameters Parameters => TrackGenerator.Instance.GenerationParams;

    public void SetToggleObjectsActive()
    {
        Camera? camera = Camera.Main;
        ShowsBelow = camera?.Transform.Position.Y <= Parameters.SetPieceHeightToggleTrigger;
        m_toggleOnAboveObject?.Active = !ShowsBelow;
        m_toggleOnAboveWater?.Active = !ShowsBelow;
        m_toggleOnBelowObject?.Active = ShowsBelow;
        m_toggleOnBelowWater?.Active = ShowsBelow;
        const uint Underwater = 1u << GameLayers.Underwater;
        camera?.Mask = ShowsBelow ? camera.Mask | Underwater : camera.Mask & ~Underwater;
    }

    /// <summary>Searched among its own children, because what lies below the water sleeps at first.</summary>
    protected override void Wake()
    {
        m_toggleOnAboveWater = Find(thing => thing.Tag == Tags.WaterTopMap);
        m_toggleOnBelowWater = Find(thing => thing.Tag == Tags.WaterBottom);
    }

    protected override void Start()
    {
        m_toggleOnAboveObject = FindNamed(Parameters.SetPieceHeightToggleOnAbove);
        m_toggleOnBelowObject = FindNamed(Parameters.SetPieceHeightToggleOnBelow);
    }

    protected override void LateStep() => SetToggleObjectsActive();

    protected override void OnDestroyed() => ShowsBelow = false;

    static SceneObject? Find(SceneObject parent, Func<SceneObject, bool> fits)
        => parent.Children.Select(child => fits(child) ? child : Find(child, fits)).FirstOrDefault(found => found is not null);

    SceneObject? Find(Func<SceneObject, bool> fits) => Find(Object, fits);

    SceneObject? FindNamed(string name) => name == "" ? null : Find(thing => thing.Name == name);
}
