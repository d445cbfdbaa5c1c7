namespace Farlane.Game;

/// <summary>A <see cref="RewardFunctionAttribute">reward function</see> leaves the prize that it has chosen here.</summary>
public sealed class RewardArgs
{
    public StoreContent.StoreEntry? storeEntry;
}
