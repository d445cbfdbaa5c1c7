namespace Farlane.Game;

/// <summary>Gives a scene without <see cref="Daylight"/> a sky of its own.</summary>
public sealed class SkyboxConfig : Component
{
    [Authored] Material? m_skyboxMaterial;

    protected override void Start() => Atmosphere.Sky = m_skyboxMaterial;
}
