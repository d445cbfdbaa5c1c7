namespace Farlane.Game;

/// <summary>Tells sound and camera that the runner has died, and whether by a fall.</summary>
public sealed class DeathControl : ApiSingleton<DeathControl>
{
    public event Action<bool>? onCharacterDeath;

    public void NotifyOnCharacterDeath(bool isDeathFall) => onCharacterDeath?.Invoke(isDeathFall);
}
