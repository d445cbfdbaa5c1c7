namespace Farlane.Game;

/// <summary>Stands in: the list of bosses, which is empty.</summary>
public sealed class BossContentManager : MonoSingleton<BossContentManager>
{
    public bool IsAnyActiveBosses() => false;

    public int GetTVType(string? referenceName) => -1;
}
