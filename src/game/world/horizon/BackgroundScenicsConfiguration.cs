namespace Farlane.Game;

/// <summary>Shows the far backdrop of the zone, the template world/ZONE/backdrop, and keeps it round the camera.</summary>
public sealed class BackgroundScenicsConfiguration : Component, IPreloader
{
    /// <summary>The child that holds the backdrops. It is off under water.</summary>
    [Authored] SceneObject m_skyline = null!;

    readonly Dictionary<string, SceneObject> m_scenics = [];
    SceneObject? m_shown;

    public void SetScenics()
    {
        if (DayNightController.Zone is not { Name: var zone })
            return;
        SceneObject backdrop = BackdropOf(zone);
        if (backdrop == m_shown)
            return;
        m_shown?.Active = false;
        (m_shown = backdrop).Active = true;
    }

    public IEnumerator Preload()
    {
        foreach (TrackDatabase.ZoneInfo zone in TrackDatabaseAccessor.Instance.Database.Zones)
        {
            BackdropOf(zone.Name);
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

    SceneObject BackdropOf(string zone)
    {
        if (m_scenics.TryGetValue(zone, out SceneObject? known))
            return known;
        SceneObject backdrop = m_scenics[zone] = Assets.Load<SceneObject>($"world/{zone}/backdrop").Copy(m_skyline);
        backdrop.Active = false;
        return backdrop;
    }
}
