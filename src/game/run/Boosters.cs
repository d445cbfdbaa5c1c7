namespace Farlane.Game;

/// <summary>Stands in: the boosters of the run.</summary>
public sealed class Boosters : Component
{
    public static bool IsNextEnemyGolden => false;

    public static bool IsBoosterActive(PowerUps.Type booster) => false;

    public static void ClearSelectedBoosterSlot(int slot) { }

    public static void ClearActiveBoosters()
    {
    }
}
