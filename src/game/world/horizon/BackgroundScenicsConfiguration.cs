namespace Farlane.Game;

/// <summary>Shows the far backdrop of the zone and keeps it round the camera.</summary>
public sealed class BackgroundScenicsConfiguration : Component, IPreloader
{
    /// <summary>The child that holds the backdrops. It is off under water.</summary>
    [Authored] SceneObject m_skyline = null!;

    /// <summary>Of the templates world/NAME/backdrop, by the ScenicsType of a zone.</summary>
    [Authored] List<string> scenicsNames = [];

    readonly Dictionary<int, SceneObject> m_scenics = [];
    SceneObject? m_shown;

    public void SetScenics()
    {
        if (DayNightController.Zone is not { ScenicsType: var type })
            return;
        SceneObject backdrop = BackdropOf(type);
        if (backdrop == m_shown)
            return;
        m_shown?.Active = false;
        (m_shown = backdrop).Active = true;
    }

    public IEnumerator Preload()
    {
        foreach (TrackDatabase.ZoneInfo zone in TrackDatabaseAccessor.Instance.Database.Zones)
        {
            BackdropOf(zone.ScenicsType);
            yield return null;
        }
    }

    protected override void Step() => SetScenics();

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        Transform.Place(camera.Transform.Position with { Y = 0 }, Daylight.Current?.Heading ?? Quaternion.Identity);
        Transform.LocalScale = new Vector3(Heights.Farsight);
    }

    SceneObject BackdropOf(int type)
    {
        if (m_scenics.TryGetValue(type, out SceneObject? known))
            return known;
        SceneObject backdrop = m_scenics[type] = Assets.Load<SceneObject>($"world/{scenicsNames[type]}/backdrop").Copy(m_skyline);
        backdrop.Active = false;
        return backdrop;
    }
}
