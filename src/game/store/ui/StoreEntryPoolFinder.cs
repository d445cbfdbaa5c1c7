namespace Farlane.Game;

/// <summary>Holds the cards that the store's pages share, since only one page shows at a time.</summary>
public sealed class StoreEntryPoolFinder : MonoSingleton<StoreEntryPoolFinder>
{
    public ObjectPool Pool => Need<ObjectPool>();
}
