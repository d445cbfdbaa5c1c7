using static Farlane.Game.PowerUps.Type;
using static Farlane.Tests.Shopping;

namespace Farlane.Tests;

public class BoostersPageTest
{
    readonly BootedGame m_game = Begin();

    static PowerUps.Type[] Packed => Filled(Boosters.GetSelectedBoosters);

    [Fact]
    public void Packed_boosters_are_paid_for_when_the_run_starts_and_those_in_stock_stay_packed_after_it()
    {
        Fill(625);
        Pack("Ring Streak", "Spring Bonus", "Golden Enemies", "Enemy Combo");
        Assert.Equal(625, Wallet.Rings);

        m_game.Press("Play");
        m_game.WaitForRun();
        Assert.Equal([Booster_RingStreakBonus, Booster_SpringBonus, Booster_GoldenEnemy], Filled(Boosters.GetActiveBoosters));
        Assert.Equal((0, 2), (Wallet.Rings, MenuBoosters.StockOf(Booster_SpringBonus)));

        GameState.RequestGameOver(bAllowRespawn: false);
        m_game.WaitFor(MenuEnums.menu_game_over);
        Assert.Equal([Booster_SpringBonus], Packed);
    }

    [Fact]
    public void A_booster_whose_rings_are_gone_stays_behind_without_a_question()
    {
        Fill(400);
        Pack("Golden Enemies");
        Fill(399);
        m_game.Press("Play");
        m_game.WaitForRun();

        Assert.Equal((399, 0, false), (Wallet.Rings, Boosters.GetNumberOfActiveBoosters(), DialogStack.IsDialogShown));
    }

    [Fact]
    public void What_is_packed_after_a_purchase_is_what_the_run_takes_along()
    {
        Fill(640);
        Pack("Golden Enemies", "Spring Bonus", "Ring Streak");
        m_game.Open(MenuEnums.menu_main);
        m_game.Buy("Kestro Magnet");
        m_game.Pass(.2);
        Assert.Equal((390, "2/3"), (Wallet.Rings, Reads("Boosters/Badge/Count")));

        m_game.Press("Play");
        m_game.WaitForRun();
        Assert.Equal(165, Wallet.Rings);
        Assert.Equal([Booster_SpringBonus, Booster_RingStreakBonus], Filled(Boosters.GetActiveBoosters));
    }

    [Fact]
    public void A_booster_that_has_become_dearer_since_it_was_packed_is_not_charged()
    {
        Fill(9999);
        Pack("Golden Enemies");
        ModifyStock("[global settings]\ncost modifier = 2");
        m_game.Press("Play");
        m_game.WaitForRun();

        Assert.Equal(9999, Wallet.Rings);
    }

    [Fact]
    public void A_packed_booster_tells_what_it_will_cost_and_how_much_it_pays_today()
    {
        m_game.Service("flag events/Booster_GoldenEnemy_Multiplier 2");
        FeatureState.Restart();
        m_game.StepUntil(() => FeatureState.Ready);
        Fill(9999);
        Pack("Golden Enemies");
        Assert.Equal(("400", "x2"), (Reads("Golden Enemies/Toggle/Face/Label"), Reads("Slots/Factor/Count")));

        Pack("Ring Streak");
        Assert.Null(Reads("Slots/Factor/Count"));
        m_game.Tap("Factor", "Tell");
        Assert.Equal("x2", Reads("Slots/Factor/Count"));

        // Nobody has agreed to the new price.
        ModifyStock("[global settings]\ncost modifier = 2");
        m_game.Pass(.2);
        Assert.Equal(("800", false), (Reads("Golden Enemies/Toggle/Face/Label"), Boosters.IsBoosterSelected(PowerUps.Type.Booster_GoldenEnemy)));
    }

    [Theory]
    [InlineData("Buy", 2)]
    [InlineData("Other", 1)]
    public void Two_prices_together_may_need_more_rings_than_those_that_are_left(string answer, int packed)
    {
        Fill(500);
        Pack("Golden Enemies", "Ring Streak");
        Assert.Equal("100", Reads("Balance/Count"));
        m_game.Tap("Buttons", answer);
        m_game.WhenIdle();

        Assert.Equal(packed, Packed.Length);
    }

    [Fact]
    public void The_first_run_after_the_lessons_starts_from_here_with_three_boosters()
    {
        MenuBoosters.FirstTimeHandHoldingDone = false;
        m_game.Press("Play");
        m_game.WaitFor(MenuEnums.menu_boosters);
        m_game.Pass(.2);
        Assert.NotNull(RunPages.Button("Play"));

        Pack("Spring Bonus", "Enemy Combo");
        Assert.Equal(("1 booster left to pick,\nthen off you go!", null), (Reads("Pick more/Label"), RunPages.Button("Play")));

        Pack("Score Bonus");
        m_game.Tap("Slot 1", "Remove");
        Pack("Spring Bonus");
        m_game.Press("Play");
        m_game.WaitForRun();
        Assert.Equal([Booster_EnemyComboBonus, Booster_ScoreMultiplier, Booster_SpringBonus], Filled(Boosters.GetActiveBoosters));

        m_game.Restart();
        Assert.True(MenuBoosters.FirstTimeHandHoldingDone);
    }

    [Fact]
    public void The_last_pick_by_key_leads_to_Play_which_the_second_half_of_a_double_press_does_not_start()
    {
        Pack("Spring Bonus", "Enemy Combo");
        m_game.Pass(1);
        m_game.Press(Key.Tab);
        Focus.Select(Scenes.Find("Boosters/Score Bonus"));
        m_game.Press(Key.Enter);
        m_game.Press(Key.Enter);
        m_game.Pass(1);
        Assert.Equal(("Play", 3, GameState.Mode.Menu), (Focus.Selected?.Name, Packed.Length, GameState.GetMode()));
        m_game.Press(Key.Enter);
        m_game.WaitForRun();
    }

    [Fact]
    public void A_card_explains_itself_while_it_is_held_and_only_a_short_press_packs_it()
    {
        m_game.Open(MenuEnums.menu_boosters);
        foreach ((double seconds, bool isPacked) in ((double, bool)[])[(.1, true), (1, true), (.1, false)])
        {
            Touch("Spring Bonus", Engine.Touch.Phase.Began);
            m_game.Step();
            Assert.NotNull(Reads("Explanation/Panel/Title"));
            m_game.Pass(seconds);
            Touch("Spring Bonus", Engine.Touch.Phase.Ended);
            m_game.Step(2);
            Assert.Equal((null, isPacked), (Reads("Explanation/Panel/Title"), Boosters.IsBoosterSelected(Booster_SpringBonus)));
        }
    }

    [Fact]
    public void A_double_press_packs_or_removes_one_booster()
    {
        Pack("Spring Bonus", "Enemy Combo");
        PressTwice("Boosters/Score Bonus");
        Assert.Equal([Booster_SpringBonus, Booster_EnemyComboBonus, Booster_ScoreMultiplier], Packed);

        PressTwice("Slot 1/Remove");
        Assert.Equal([Booster_EnemyComboBonus, Booster_ScoreMultiplier], Packed);
    }

    void PressTwice(string button)
    {
        m_game.Pass(.6);
        Scenes.Find(button)!.Need<QVButton>().Submit();
        m_game.Pass(.2);
        Scenes.Find(button)!.Need<QVButton>().Submit();
    }

    void Touch(string card, Touch.Phase how)
        => m_game.Happen(new WindowEvent.Touched(new Touch(0, how, Scenes.Find(card)!.Transform.Position.AsVector2())));

    static string? Reads(string path) => Scenes.Find(path)?.Need<Text>().Content;

    static PowerUps.Type[] Filled(int[] slots) => [.. slots.Where(kind => kind != Boosters.None).Select(kind => (PowerUps.Type)kind)];

    void Pack(params string[] cards)
    {
        m_game.Open(MenuEnums.menu_boosters);
        foreach (string card in cards)
            m_game.Tap("Boosters", card);
    }
}
