namespace Farlane.Game;

/// <summary>Stands in: the store's catalogue, as a root of the load event.</summary>
public sealed partial class StoreContent : MonoSingleton<StoreContent>
{
    public enum EntryType
    {
        Currency,
        PowerUp,
        Upgrade,
        Event,
        Character,
        Wallpaper,
        Meta,
    }

    protected override void Start() => LoadEvent.RegisterInterest(this);
}
