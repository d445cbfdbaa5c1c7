namespace Farlane.Game;

/// <summary>Stands in: tells of the runner's death.</summary>
public sealed class DeathControl : ApiSingleton<DeathControl>
{
    public event Action<bool>? onCharacterDeath;

    public void NotifyOnCharacterDeath(bool isDeathFall) => onCharacterDeath?.Invoke(isDeathFall);
}
