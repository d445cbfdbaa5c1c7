namespace Farlane.Tests;

public class RingBarTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    static TopRingBarOverlay Bar => TopRingBarOverlay.Instance;

    [Fact]
    public void Balances_count_to_their_amounts_while_experience_waits_for_a_dialog_to_close()
    {
        Assert.Equal(("0", "0", "0/15", .05f), (Bar.numGoldRings, Bar.numVornRings, Bar.progressSummary, Bar.progressFillAmount));
        Dialog_QuitConfirmation.Display();
        (RingStorage.TotalBankedRings, RingStorage.TotalStarRings) = (1000, 3);
        XpSystem.AwardXp(25, true);
        m_game.Pass(1);
        Assert.InRange(int.Parse(Bar.numGoldRings), 480, 520);
        Assert.Equal(("3", "0/15"), (Bar.numVornRings, Bar.progressSummary));

        DialogStack.HideDialog();
        m_game.Pass(1.1);
        Assert.Equal(("1,000", 2, "10/20", .5f, "750"), (Bar.numGoldRings, Bar.multiplier, Bar.progressSummary, Bar.progressFillAmount, Bar.xpAwardAmount));

        XpSystem.AwardXp(1_000_000, true);
        Bar.UpdateBindingSources(allowAnimation: false, force: true);
        Assert.Equal(("MAX", "0", true), (Bar.progressSummary, Bar.xpAwardAmount, Bar.tooltipShowMax));
    }

    [Theory]
    [InlineData("Gold", "ring_bundle_1")]
    [InlineData("Stars", "star_bundle_1")]
    public void Each_balance_leads_to_its_own_packs(string balance, string pack)
    {
        m_game.Press(balance);
        m_game.WaitFor(MenuEnums.menu_store_rings);
        m_game.Pass(1);
        Vector2 card = Scenes.FindAll<StoreEntryController>().Single(card => card.StoreEntry?.m_identifier == pack).Need<RectTransform>().OnScreen.Centre;
        Assert.True(Scenes.Find("menu_store_rings/SafeZone/Shelf/List")!.Need<RectTransform>().OnScreen.Contains(card));
    }

    [Fact]
    public void The_note_on_real_money_waits_for_a_visit_that_begins_with_it()
    {
        foreach (string balance in (string[])["Stars", "Gold"])
        {
            m_game.Press(balance);
            m_game.WaitFor(MenuEnums.menu_store_rings);
            Assert.NotNull(Scenes.Find("Real money"));
            m_game.Open(MenuEnums.menu_main);
        }
        m_game.Press("Gold");
        m_game.WaitFor(MenuEnums.menu_store_rings);
        Assert.Null(Scenes.Find("Real money"));
    }

    [Fact]
    public void A_count_ends_with_its_page()
    {
        RingStorage.TotalBankedRings = 1000;
        m_game.Pass(.2);
        m_game.Open(MenuEnums.menu_support);
        Assert.Equal("1,000", Bar.numGoldRings);
    }

    [Fact]
    public void Experience_rises_when_its_chips_land_and_a_new_level_fills_the_old_one_first()
    {
        Bar.AnimateXPChips(0, Vector3.Zero);
        XpSystem.AwardXp(2, true);
        m_game.Pass(.2);
        Assert.Equal("2/15", Bar.progressSummary);

        Bar.isLevelingUp = true;
        Bar.AnimateXPChips(20, new Vector3(500, 500, 0));
        XpSystem.AwardXp(20, true);
        m_game.Pass(.6);
        Assert.Equal("2/15", Bar.progressSummary);
        m_game.StepUntil(() => !Bar.isLevelingUp, seconds: 2);
        m_game.Pass(1);
        Assert.Equal((1, "15/15", 1f), (Bar.multiplier, Bar.progressSummary, Bar.progressFillAmount));

        Bar.UpdateBindingSources(allowAnimation: false, force: true);
        Assert.Equal((2, "7/20"), (Bar.multiplier, Bar.progressSummary));
    }

    [Fact]
    public void The_level_s_explanation_leaves_with_its_page()
    {
        m_game.Open(MenuEnums.menu_store_power_ups);
        Bar.Trigger_ShowTooltip();
        Assert.True(Bar.showTooltip);
        MenuStack.MoveToPage(MenuEnums.menu_main, false);
        m_game.Step(2);
        Assert.False(Bar.showTooltip);
    }

    [Fact]
    public void Escape_closes_the_level_s_explanation_before_it_asks_whether_to_quit()
    {
        Bar.Trigger_ShowTooltip();
        m_game.Press(Key.Escape);
        Assert.Equal((false, false), (Bar.showTooltip, DialogStack.IsDialogShown));
        m_game.Press(Key.Escape);
        Assert.True(DialogStack.IsDialogShown);
    }

    [Fact]
    public void Viewed_badges_outlive_a_restart_and_come_back_when_a_balance_grows()
    {
        NotificationManager.MarkNotificationAsViewed(StoreContent.EntryType.PowerUp);
        NotificationManager.MarkNotificationAsViewed(StoreContent.EntryType.Upgrade);
        NotificationManager.MarkNotificationAsViewed("A hint");
        NotificationManager.Instance.ExternalmarkNotificationAsViewed();
        Assert.Equal("1,4", PropertyStore.ActiveProperties!.GetString("Notification Manager State StoreContent"));
        PropertyStore.Store("Notification Manager State StoreContent", "1,x,4");
        m_game.Restart();
        Assert.Equal((true, true, true), Marks());

        Carousel.FrontCharacter = Characters.Type.Zumbo;
        Assert.Equal((true, false, true), Marks());

        RingStorage.TotalBankedRings++;
        m_game.Restart();
        Assert.Equal((false, false, false), Marks());

        static (bool, bool, bool) Marks() => (NotificationManager.IsNotificationMarked(StoreContent.EntryType.Character),
            NotificationManager.IsNotificationMarked(StoreContent.EntryType.Upgrade), NotificationManager.IsNotificationMarked("A hint"));
    }
}
