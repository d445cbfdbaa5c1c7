namespace Farlane.Game;

/// <summary>Shows the far backdrop of the zone, the template world/ZONE/backdrop, and keeps it round the camera.</summary>
public sealed class BackgroundScenicsConfiguration : Component
{
    readonly Dictionary<string, SceneObject> m_scenics = [];
    SceneObject? m_shown;

    public void SetScenics()
    {
        if (DayNightController.Zone is not { Name: var zone })
            return;
        if (!m_scenics.TryGetValue(zone, out SceneObject? backdrop))
            m_scenics[zone] = backdrop = Assets.Load<SceneObject>($"world/{zone}/backdrop").Copy(Object);
        if (backdrop == m_shown)
            return;
        m_shown?.Active = false;
        (m_shown = backdrop).Active = true;
    }

    protected override void Step() => SetScenics();

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        Transform.Place(camera.Transform.Position with { Y = 0 }, Daylight.Current?.Heading ?? Quaternion.Identity);
        Transform.LocalScale = new Vector3(Heights.Farsight);
    }
}
