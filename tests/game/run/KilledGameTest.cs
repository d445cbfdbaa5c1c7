using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

/// <summary>Wherever between two writes the process dies, the next start finds all of a deed or none of it.</summary>
public class KilledGameTest
{
    [Fact]
    public void The_end_of_a_run_is_saved_whole_or_not_at_all()
    {
        var run = new CountedRun();

        // Forgetting a viewed badge asks for a save of its own, in the midst of the pay-out.
        NotificationManager.MarkNotificationAsViewed("A hint");
        run.Pass(1);
        RingStorage.HeldRings = 7;
        RingStorage.BankRingsAndIncreaseMult();
        long score = ScoreTracker.CurrentScore;

        var found = FoundAfterKills(run.Game, run.Finish,
            () => (ScoreTracker.HighScore, PlayerStats.GetLongStat(PlayerStats.LongStatNames.Score_Run_Best), RingStorage.TotalBankedRings, PlayerStats.GetStat(RingsBanked_Run_Best)));
        Assert.Equal([(0, 0, 0, 0), (score, score, 7, 7)], found);
    }

    [Fact]
    public void Rings_that_a_spring_has_banked_outlast_the_run_but_not_its_giving_up()
    {
        var run = new CountedRun();
        RingStorage.HeldRings = 7;
        EventDispatch.GenerateEvent("OnRingBankRequest");
        EventDispatch.GenerateEvent("OnRingsBanking");
        run.Game.Kill();
        Assert.Equal(7, RingStorage.TotalBankedRings);
        run.Game.Restart();
        Assert.Equal(7, RingStorage.TotalBankedRings);

        run = new CountedRun();
        RingStorage.HeldRings = 7;
        EventDispatch.GenerateEvent("OnRingBankRequest");
        EventDispatch.GenerateEvent("OnRingsBanking");
        MenuTriggers.Instance.Trigger_QuitMidGame();
        run.Game.Kill();
        Assert.Equal(0, RingStorage.TotalBankedRings);
    }

    [Fact]
    public void The_ring_doubler_also_doubles_a_run_in_which_the_game_was_closed()
    {
        var run = new CountedRun();
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.DoubleRing, Carousel.FrontCharacter, 1, replaceInsteadOfAdding: false);
        RingStorage.HeldRings = 7;
        EventDispatch.GenerateEvent("OnRingBankRequest");
        run.Game.Restart();
        Assert.Equal(14, RingStorage.TotalBankedRings);
    }

    [Fact]
    public void Rings_that_a_save_owes_are_paid_once_however_often_it_is_read_and_not_on_top_of_the_clouds()
    {
        var run = new CountedRun();
        RingStorage.HeldRings = 7;
        EventDispatch.GenerateEvent("OnRingBankRequest");
        EventDispatch.GenerateEvent("OnRingsBanking");

        // From here on nothing can be saved, so the files go on owing them.
        ((ProfileOverContent)Loop.Doors.Files).IsFull = _ => true;
        PropertyStore.Load(loadDelegates: false);
        PropertyStore.Load(loadDelegates: false);
        Assert.Equal(7, RingStorage.TotalBankedRings);

        CloudStore.CurrentCloudData = new CloudStore.CloudData([new("Banked Rings Total", "900")]);
        PropertyStore.Load(loadDelegates: true);
        Assert.Equal(900, RingStorage.TotalBankedRings);
    }

    [Theory]
    [InlineData("OnGamePause")]
    [InlineData("OnKestroDeath")]
    public void A_star_ring_from_the_road_is_safe_as_soon_as_the_run_stands_still(string moment)
    {
        var run = new CountedRun();
        CountedRun.Raise("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(1, GameAnalytics.RingsRecievedReason.CollectedInRun, ""));
        CountedRun.Raise(moment);
        run.Game.Kill();
        Assert.Equal(1, RingStorage.TotalStarRings);
    }

    [Fact]
    public void A_courier_is_never_paid_for_and_missing_nor_there_for_nothing()
    {
        var game = BootedGame.InMenu();
        PropertyStore.SaveAfter(() => RingStorage.TotalBankedRings = 3000);
        string entry = StoreContent.GetStoreEntryForCharacter(Characters.Type.Zumbo)!.m_identifier;

        var found = FoundAfterKills(game, () => StorePurchases.RequestPurchase(entry, StorePurchases.LowCurrencyResponse.Fail),
            () => (RingStorage.TotalBankedRings, CharacterState.CharacterUnlocked(Characters.Type.Zumbo)));
        Assert.Equal([(3000, false), (500, true)], found);
    }

    static List<T> FoundAfterKills<T>(BootedGame game, Action deed, Func<T> look)
    {
        List<T> found = [];
        foreach (Dictionary<string, byte[]> profile in game.ProfilesDuring(deed))
        {
            BootedGame.On(profile);
            found.Add(look());
        }
        return [.. found.Distinct()];
    }
}
