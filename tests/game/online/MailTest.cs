namespace Farlane.Tests;

public class MailTest
{
    static MailboxManager Mailbox => MailboxManager.Instance;
    static Dialog_MessageGift Letter => Scenes.Find("Open letter")!.Need<Dialog_MessageGift>();

    [Fact]
    public void A_gift_is_granted_once_and_a_claim_that_fails_says_so()
    {
        BootedGame game = WithWelcome();
        UserMessageData welcome = Mailbox.inboxData[0];
        Dialog_MessageGift.Display(welcome);
        Letter.OnMailContentActionButtonClicked();
        Letter.OnMailContentActionButtonClicked();
        game.Pass(1);
        game.Kill();
        game.StepUntil(() => Mailbox.inboxData.Count == 1);
        Assert.Equal((500, 1), (RingStorage.TotalBankedRings, game.Services.Count("api:/api/message/claim-gift/")));

        // As a second device would still have it.
        welcome.claimed = false;
        Dialog_MessageGift.Display(welcome);
        Letter.OnMailContentActionButtonClicked();
        game.Pass(1);
        Assert.Equal((500, "s_dialog_message", false), (RingStorage.TotalBankedRings, DialogStack.ShowingDialog, ScreenBlockController.IsBlocking));
    }

    [Fact]
    public void Enter_opens_a_letter_takes_its_gift_and_then_closes_letter_and_mailbox()
    {
        BootedGame game = WithWelcome();
        DialogStack.ShowDialog("s_dialog_mailbox");
        for (int stroke = 0; stroke < 4; stroke++)
        {
            Assert.True(DialogStack.IsDialogShown);
            game.Pass(1);
            game.Press(Key.Enter);
        }
        game.Pass(1);
        Assert.Equal((500, false), (RingStorage.TotalBankedRings, DialogStack.IsDialogShown));
    }

    [Fact]
    public void A_gift_waits_for_a_player_who_stays_away_for_months()
    {
        BootedGame game = WithWelcome();
        game.SkipTime("60d");
        game.StepUntil(() => Mailbox.inboxData.Exists(mail => mail.title == "###MAIL_WELCOME_TITLE"));
        Dialog_MessageGift.Display(Mailbox.inboxData.Find(mail => mail.title == "###MAIL_WELCOME_TITLE")!);
        Letter.OnMailContentActionButtonClicked();
        game.Pass(1);
        Assert.Equal(500, RingStorage.TotalBankedRings);
    }

    [Fact]
    public void A_gift_is_listed_however_many_letters_came_after_it_and_the_newest_stands_first()
    {
        BootedGame game = WithWelcome();
        for (int letter = 1; letter <= 60; letter++)
            game.Service($"inbox.send 0|{letter}|Text|");
        Mailbox.LoadData();
        game.StepUntil(() => Mailbox.inboxData.Count > 1);
        Assert.Equal(("60", "###MAIL_WELCOME_TITLE"), (Mailbox.inboxData[0].title, Mailbox.inboxData[^1].title));
    }

    [Fact]
    public void An_open_mailbox_that_could_not_be_reached_fills_by_itself()
    {
        BootedGame game = BootedGame.WithServices("fault api:/api/message/inbox/ refuse");
        DialogStack.ShowDialog("s_dialog_mailbox");
        game.Pass(6);
        Assert.True(Mailbox.IsUnreachable);
        game.Service("fault api:/api/message/inbox/ off");
        game.StepUntil(() => !Mailbox.IsUnreachable, seconds: 6);
    }

    [Fact]
    public void An_inbox_that_was_asked_for_before_a_mail_was_read_does_not_make_it_unread_and_its_gift_still_counts()
    {
        BootedGame game = WithWelcome();
        game.Service("fault api:/api/message/inbox/ delay 1000 times 1");
        Mailbox.LoadData();
        game.Pass(.2);
        Mailbox.MakeInboxRead(Mailbox.inboxData[0].id);
        game.Pass(2);
        Assert.Equal((1, true), (Mailbox.UnreadMailCount, Mailbox.inboxData[0].read));
    }

    [Theory]
    [InlineData("silent")]
    [InlineData("code 500")]
    [InlineData("killed")]
    public void A_gift_whose_claim_was_not_answered_can_be_taken_again_and_once(string fault)
    {
        BootedGame game = WithWelcome();
        if (fault != "killed")
            game.Service($"fault api:/api/message/claim-gift/ {fault} times 1");
        Dialog_MessageGift.Display(Mailbox.inboxData[0]);
        Letter.OnMailContentActionButtonClicked();
        if (fault != "killed")
            game.Pass(8);
        Assert.Equal(0, RingStorage.TotalBankedRings);

        for (int start = 0; start < 2; start++)
        {
            game.Kill();
            game.StepUntil(() => Mailbox.inboxData.Count == 1);
            Assert.Equal(start > 0, Mailbox.inboxData[0].claimed);
            Dialog_MessageGift.Display(Mailbox.inboxData[0]);
            Letter.OnMailContentActionButtonClicked();
            game.Pass(1);
            Assert.Equal(500, RingStorage.TotalBankedRings);
        }
    }

    [Fact]
    public void A_gift_is_not_lost_when_neither_its_claim_nor_the_inbox_is_answered()
    {
        BootedGame game = WithWelcome();
        game.Service("fault api:/api/message/claim-gift/ silent times 1");
        game.Service("fault api:/api/message/inbox/ silent times 1");
        for (int attempt = 0; attempt < 4; attempt++)
        {
            Dialog_MessageGift.Display(Mailbox.inboxData[0]);
            Letter.OnMailContentActionButtonClicked();
            game.Pass(20);
            Shopping.CloseDialogs();
        }
        Assert.Equal((500, 2), (RingStorage.TotalBankedRings, game.Services.Count("api:/api/message/claim-gift/")));
    }

    [Fact]
    public void Another_account_neither_sees_nor_claims_nor_removes_a_players_mail()
    {
        BootedGame game = WithWelcome();
        int id = Mailbox.inboxData[0].id;
        game.Service("account G-2002 Other");
        game.Restart();
        game.Pass(2);
        Assert.NotEqual(id, Assert.Single(Mailbox.inboxData).id);
        Assert.Matches("^Player[0-9]{6}$", PlayFabManager.LoginResult!.DisplayName);
        Mailbox.ClaimGift(id, Assert.Null);
        Mailbox.DeleteInbox(id);
        game.Pass(1);

        game.Service("account G-1001 Courier");
        game.Restart();
        game.Pass(2);
        Assert.True(Assert.Single(Mailbox.inboxData) is { claimed: false } mail && mail.id == id);
    }

    [Fact]
    public void A_code_works_once_and_an_item_that_is_owned_comes_as_star_rings()
    {
        BootedGame game = WithWelcome();
        for (int attempt = 0; attempt < 2; attempt++)
        {
            Redeem(game, "tail wind");
            Shopping.CloseDialogs();
        }
        Assert.Equal((100, 100, true), (RingStorage.TotalStarRings, RingStorage.TotalBankedRings, StoreContent.IsPurchased("Free_Awaken")));

        // He costs 8000 rings.
        StoreContent.StoreEntry courier = StoreContent.GetStoreEntryForCharacter(Characters.Type.Tobbin)!;
        StoreContent.OneShot_MarkPurchased(courier);
        game.Service($"inbox.send 1|Title|Text|{courier.m_identifier}*1");
        Mailbox.LoadData();
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal((100 + 32, false), (RingStorage.TotalStarRings, DialogStack.IsDialogShown));
    }

    [Fact]
    public void Rings_from_a_letter_show_at_once_which_upgrades_are_within_reach()
    {
        BootedGame game = WithWelcome();
        Shopping.CloseDialogs();
        game.Pass(1);
        Assert.Equal("0", MenuMainMenu.Instance.m_availableCharacterUpgrades);

        game.Service("fault api:/api/message/claim-gift/ delay 1000");
        game.Service($"inbox.send 1|Title|Text|{StoreContent.CoinStoreId}*400");
        Mailbox.LoadData();
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.Equal((400, $"{PowerUps.NumberOfUpgradables}"), (RingStorage.TotalBankedRings, MenuMainMenu.Instance.m_availableCharacterUpgrades));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_code_whose_answer_was_lost_still_brings_its_rewards_and_once(bool isKilled)
    {
        BootedGame game = WithWelcome();
        game.Service("fault api:/api/redeem/check/ silent times 1");
        Send(game, "lantern");
        game.Pass(isKilled ? .5 : 20);
        if (isKilled)
            game.Kill();
        foreach ((string code, int starRings) in new[] { ("lantren", 0), ("lantern", 100), ("lantern", 100) })
        {
            game.StepUntil(() => API.Instance.IsConnect);
            Shopping.CloseDialogs();
            Redeem(game, code);
            Assert.Equal(starRings, RingStorage.TotalStarRings);
        }
        Assert.Equal(4, game.Services.Count("api:/api/redeem/check/"));
    }

    [Theory]
    [InlineData("code 404", "SETTINGS_REDEEM_INVALID_CODE_BODY", "TAIL")]
    [InlineData("silent", "NO_INTERNET_CONNECTION", "LANTERNTAIL")]
    public void Only_the_server_calls_a_code_invalid_and_the_player_then_types_another(string answer, string told, string typed)
    {
        BootedGame game = WithWelcome();
        game.Service($"fault api:/api/redeem/check/ {answer}");
        Redeem(game, "lantern");
        Assert.Contains(Scenes.FindAll<Text>(), text => text.Content == QVLanguage.Strings.GetString(told));

        game.Press(Key.Enter);
        game.Pass(1);
        game.Happen(new WindowEvent.TextTyped("tail"));
        game.Step(2);
        Assert.Equal(typed, Scenes.Find("Redeem/SafeZone/Frame/Body/Code")?.Need<TextField>().Content);
    }

    [Fact]
    public void A_gift_beyond_what_a_purse_holds_fills_it()
    {
        BootedGame game = WithWelcome();
        RingStorage.TotalBankedRings = 5;
        RingStorage.TotalStarRings = 5;
        game.Service($"inbox.send 1|Title|Text|Wumcoin*{int.MaxValue},Wumcash*{int.MaxValue}");
        Mailbox.LoadData();
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal((int.MaxValue, int.MaxValue), (RingStorage.TotalBankedRings, RingStorage.TotalStarRings));
    }

    [Fact]
    public void Texts_of_a_server_are_looked_up_filled_in_and_cut_without_a_fault()
    {
        WithWelcome();
        Assert.Equal("3 x Tom", MailboxManager.CheckLocalizableString("###REWARD_MULTIPLE_POWERUP_NEW|3|Tom"));
        Assert.Contains("{1}", MailboxManager.CheckLocalizableString("###REWARD_MULTIPLE_POWERUP_NEW|3"));
        Assert.Contains("{0,999999}", MailboxManager.CheckLocalizableString("###{0,999999}|wide"));
        Assert.Equal("a b c…", ForeignText.Line("\ta\nb\0c😀😀", 7));
    }

    static void Send(BootedGame game, string code)
    {
        DialogStack.ShowDialog("s_dialog_redeem");
        game.Pass(.5);
        game.Happen(new WindowEvent.TextTyped(code));
        game.Step(2);
        game.Press(Key.Enter);
    }

    /// <summary>Until the player is told what became of it.</summary>
    static void Redeem(BootedGame game, string code)
    {
        Send(game, code);
        game.StepUntil(() => DialogStack.ShowingDialog == "s_dialog_message");
    }

    static BootedGame WithWelcome()
    {
        BootedGame game = BootedGame.InMenu();
        game.StepUntil(() => Mailbox.inboxData.Count == 1 && Community.Instance.currentCloudSaveState == Community.CloudSaveState.Complete);
        return game;
    }
}
