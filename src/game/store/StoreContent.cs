namespace Farlane.Game;

/// <summary>Stands in: the store's catalogue, as a root of the load event.</summary>
public sealed class StoreContent : MonoSingleton<StoreContent>
{
    protected override void Start() => LoadEvent.RegisterInterest(this);
}
