namespace Farlane.Game;

/// <summary>Stands in: the player's stock of power-ups, which is not saved yet.</summary>
public sealed class PowerUpsInventory : MonoSingleton<PowerUpsInventory>
{
    static readonly Dictionary<(PowerUps.Type, Characters.Type), int> s_stock = [];

    public static int RingPickupChance => 30;

    public static int GetRingsForRingsPickup() => 10;

    public static int GetPowerUpCount(PowerUps.Type powerUp, Characters.Type character) => s_stock.GetValueOrDefault((powerUp, character));

    public static void ModifyPowerUpStock(PowerUps.Type powerUp, Characters.Type character, int modifyValue, bool replaceInsteadOfAdding)
        => s_stock[(powerUp, character)] = modifyValue + (replaceInsteadOfAdding ? 0 : GetPowerUpCount(powerUp, character));

    protected override void Start() => LoadEvent.RegisterInterest(this, LoadEvent.Dependency.CharacterState);
}
