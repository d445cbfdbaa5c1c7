namespace Farlane.Game;

/// <summary>The sky material of a scene. A <see cref="DayNightSkydomeMaterialSwitch"/> beside it leaves it only for the stars.</summary>
public sealed class SkyboxConfig : Component
{
    [Authored] public Material? SkyboxMaterial { get; private set; }

    protected override void Start() => Atmosphere.Sky = SkyboxMaterial;
}
