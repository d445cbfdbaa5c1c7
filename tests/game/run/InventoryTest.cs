using static Farlane.Game.PowerUps.Type;

namespace Farlane.Tests;

public class InventoryTest
{
    const Characters.Type First = Characters.Type.Kestro, Second = Characters.Type.Brannoc, Last = Characters.Type.Pim_NewYear;
    const string Shared = "AddPowerupsFromAllCharactersFlag", Averaged = "AverageDashPowerupsFlag", Stretched = "PowerupsXPAwardedFlag";

    readonly BootedGame m_game = BootedGame.ForNewcomer();

    [Fact]
    public void Stock_and_levels_stay_within_their_bounds_and_outlive_the_program()
    {
        Assert.Equal(3, Of(Booster_ScoreMultiplier, Last).Count - Of(Booster_GoldenEnemy, Last).Count);
        Assert.Equal((0, 5), Of(DashLength, Last));
        Assert.Equal((0, -1), Of(RollBoost, First));

        foreach (PowerUps.Type kind in (PowerUps.Type[])[HeadStart, Magnet, DashLength, PowerUps.Type.Zestule])
            PowerUpsInventory.ModifyPowerUpStock(kind, First, 2, replaceInsteadOfAdding: false);
        PowerUpsInventory.ModifyPowerUpStock(SuperHeadStart, First, -5, replaceInsteadOfAdding: false);
        PowerUpsInventory.ModifyPowerUpLevel(Magnet, First, 50);
        PowerUpsInventory.ModifyPowerUpLevel(Magnet, First, 1);
        Assert.Single(m_game.Events, "PowerUpLeveledUp(Magnet)");

        m_game.Restart();
        Assert.Equal([(2, 12), (0, 0), (2, 0), (0, 0)], [Of(Magnet, First), Of(Magnet, Second), Of(HeadStart, Last), Of(DashLength, First)]);
        Assert.Equal((0, 1), (Of(SuperHeadStart, First).Count, PlayerStats.GetStat(PlayerStats.StatNames.MaxedPowerUps_Total)));
    }

    [Fact]
    public void Older_and_damaged_saves_lose_nothing_that_can_be_read()
    {
        Load("Magnet", "3,2");
        Assert.Equal([(3, 2), (0, 0)], [Of(Magnet, First), Of(Magnet, Last)]);

        Load("Magnet", "1,x,-4,99,7");
        Assert.Equal([(1, 0), (0, 12)], [Of(Magnet, First), Of(Magnet, Second)]);

        Load("HeadStart", "4,1,4,2");
        Assert.Equal([(4, 2), (4, 0)], [Of(HeadStart, Second), Of(HeadStart, Last)]);

        Load("HeadStart", "1,0,2,0", lacking: Shared);
        Assert.Equal((3, 0), Of(HeadStart, Last));

        Load("DashIncrease", "0,5", lacking: Averaged);
        Assert.Equal([(0, 2), (0, 5)], [Of(DashLength, Second), Of(X2Multiplier, Second)]);

        Load("Shield", "0,3,0,6", lacking: Stretched);
        Assert.Equal([(0, 6), (0, 12)], [Of(Shield, First), Of(Shield, Second)]);
        Assert.True(PropertyStore.ActiveProperties.GetBool(Stretched));
    }

    static (int Count, int Level) Of(PowerUps.Type kind, Characters.Type courier)
        => (PowerUpsInventory.GetPowerUpCount(kind, courier), PowerUpsInventory.GetPowerUpLevel(kind, courier));

    static void Load(string property, string text, string? lacking = null)
    {
        PropertyStore.Store(property, text);
        PropertyStore.Store(lacking, false);
        PowerUpsInventory.Instance.Object.Send("Event_OnGameDataLoaded", PropertyStore.ActiveProperties);
    }
}
