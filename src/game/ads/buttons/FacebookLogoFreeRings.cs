namespace Farlane.Game;

/// <summary>Swaps the picture of the free-rings button once the reward for logging in has been taken.</summary>
public sealed class FacebookLogoFreeRings : Component
{
    [Authored] SceneObject freeRingsTexture = null!;
    [Authored] SceneObject facebookTexture = null!;

    protected override void Step()
    {
        facebookTexture.Active = PlayerStats.GetStat(PlayerStats.StatNames.RegisteredFacebook) == 1;
        freeRingsTexture.Active = !facebookTexture.Active;
    }
}
