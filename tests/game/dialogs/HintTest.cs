using static Farlane.Game.DialogContent_Hints;

namespace Farlane.Tests;

public class HintTest
{
    [Fact]
    public void Every_third_hint_is_an_important_one_and_no_other_comes_again_at_once()
    {
        BootedGame.InMenu();
        EventDispatch.GenerateEvent("ABTestingReady");
        Hint[] hints = Take(300);
        Assert.All(hints.Chunk(3), cycle => Assert.Contains(cycle, hint => hint.m_reason == Reason.Important));
        Hint[] ordinary = [.. hints.Where(hint => hint.m_reason != Reason.Important)];
        Assert.All(ordinary.Zip(ordinary.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    [Fact]
    public void An_upgrade_is_recommended_until_the_courier_has_all_of_it()
    {
        BootedGame.InMenu();
        Hint magnet = HintList.Single(hint => hint.m_description == "HINT_16");
        Hint plain = HintList.Single(hint => hint.m_description == "HINT_01");
        Hint[] hints = Take(1000);
        Assert.True(hints.Count(magnet.Equals) > 2 * hints.Count(plain.Equals));

        PowerUpsInventory.ModifyPowerUpLevel(PowerUps.Type.Magnet, Carousel.FrontCharacter, 99);
        Assert.DoesNotContain(magnet, Take(300));
    }

    [Fact]
    public void Whoever_has_lost_all_rings_of_a_run_reads_why_but_not_after_every_such_run()
    {
        BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.RingsCollected_Run, 34);
        Hint[] hints = Take(6);
        Assert.Equal("HINT_02", hints[0].m_description);
        Assert.DoesNotContain(hints[0], hints[1..]);
    }

    [Fact]
    public void A_special_hint_keeps_to_its_run_its_pace_and_its_total_across_a_restart()
    {
        var game = BootedGame.InMenu();
        Assert.Empty(PlacesOfTheAchievementsHint(40));

        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 12);
        Assert.Equal(2, PlacesOfTheAchievementsHint(40).Length);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        game.Restart();
        Assert.Single(PlacesOfTheAchievementsHint(200));
    }

    [Fact]
    public void The_starter_pack_is_recommended_while_it_is_on_sale()
    {
        var game = BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 8);
        Assert.Contains(Take(1), IsStarterPack);

        game.SkipTime("5d");
        game.Step(2);
        Assert.DoesNotContain(Take(40), IsStarterPack);

        static bool IsStarterPack(Hint hint) => hint.m_description == "HINT_SPECIAL_STARTER";
    }

    [Fact]
    public void A_courier_is_recommended_as_soon_as_the_player_has_the_rings()
    {
        BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 1);
        Assert.DoesNotContain(Take(10), IsCourier);

        RingStorage.TotalBankedRings = 2500;
        Assert.Contains(Take(1), IsCourier);

        static bool IsCourier(Hint hint) => hint.EntryAt(0)?.m_type == StoreContent.EntryType.Character;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_results_no_longer_recommend_a_courier_who_was_bought_there_or_on_another_page(bool isOnAnotherPage)
    {
        var game = BootedGame.InMenu();
        PlayerStats.SetStat(PlayerStats.StatNames.NumberOfRuns_Total, 3);
        RingStorage.TotalBankedRings = 2500;
        game.Press("Play");
        game.WaitForRun();
        game.DieForGood();
        game.StepUntil(() => Scenes.Find<ResultsHint>() is not null);
        SceneObject tip = Scenes.Find<ResultsHint>()!.Object;
        Text text = tip.Need<Text>(Reach.AllChildren);
        Assert.Equal("MENU_NEW_COURIER_CALLOUT", text.Id);

        tip.Active = !isOnAnotherPage;
        StorePurchases.RequestPurchase("Character Zumbo", StorePurchases.LowCurrencyResponse.Fail);
        game.Step(5);
        tip.Active = true;
        Assert.NotEqual("MENU_NEW_COURIER_CALLOUT", text.Id);
    }

    [Fact]
    public void Every_hint_has_its_texts_and_finds_what_it_offers_which_the_player_may_turn_down()
    {
        BootedGame game = BootedGame.InMenu();
        foreach (Hint hint in HintList.Concat(SpecialPriorityHintList.Select(special => special.MyHint)))
        {
            Assert.Equal(hint.m_storeEntry.Length, hint.StoreSlots.Count());
            int offer = GetStoreEntry(hint);
            Dialog_Hint.Display(hint, offer);
            game.Step(2);
            Assert.Equal(offer >= 0 || hint.CallsFunction, RunPages.Button("Other") is not null);
            DialogStack.HideDialog();
        }
    }

    [Fact]
    public void By_keys_the_first_arrow_marks_the_price_in_a_hint_and_after_the_purchase_Enter_closes_it()
    {
        BootedGame game = BootedGame.InMenu();
        RingStorage.TotalBankedRings = 2500;
        Dialog_Hint.Display(SpecialPriorityHintList[0].MyHint, 0);
        game.Pass(1);
        game.Press(Key.Down);
        game.Press(Key.Enter);
        game.Pass(1);
        Assert.Equal((0, "Main"), (RingStorage.TotalBankedRings, Focus.Selected?.Name));
        game.Press(Key.Enter);
        game.StepUntil(() => !DialogStack.IsDialogShown);
    }

    static Hint[] Take(int count) => [.. Enumerable.Range(0, count).Select(_ => GetHint())];

    static int[] PlacesOfTheAchievementsHint(int among) => [.. Take(among).Index().Where(hint => hint.Item.CallsFunction).Select(hint => hint.Index)];
}
