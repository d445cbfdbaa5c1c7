namespace Farlane.Game;

/// <summary>Stands in: the player's level, which stays the first.</summary>
public static class XpSystem
{
    public static int GetCurrentLevel() => 1;

    public static int GetXPRewardForUpgrade(int level) => 0;

    public static void AwardXp(int xpToAward, bool skipLevelUpSequence) { }
}
