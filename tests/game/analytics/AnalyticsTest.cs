using Farlane.Services;

namespace Farlane.Tests;

/// <summary>From an action of the player to a row in the services' database.</summary>
public class AnalyticsTest
{
    const string TrackCall = "log:/track/event/";

    static GameAnalytics Hub => GameAnalytics.Instance;

    [Fact]
    public void A_newcomer_has_no_session_and_no_state_until_the_age_is_known()
    {
        BootedGame game = BootedGame.ForNewcomer();
        game.StepUntil(() => DialogStack.IsDialogShown);
        game.Happen(new WindowEvent.Paused(true));
        game.Happen(new WindowEvent.Paused(false));
        List<Event> before = Stored(game);
        Assert.DoesNotContain(before, stored => stored.Name is "Login" or "PlayerState");
        Assert.DoesNotContain("player_age", before.Single(stored => stored.Name == "newSessionInfo").Fields.Keys);
        Assert.Equal("1", before.Single(stored => stored.Name == "newAgeGateDialogShown").Fields["DialogDisplayedTimes"]);

        game.Press(Key.D2);
        game.Press(Key.D4);
        game.Pass(.2);
        game.Press(Key.Enter);
        game.StepUntil(() => game.Events.Contains("AgeConfirmed"));
        Event[] after = [.. Stored(game).Skip(before.Count)];
        Assert.Equal(["newAgeGateDataSubmitted", "Login", "PlayerState"], after.Select(stored => stored.Name));
        Assert.Equal("24", after[1].Fields["playerAge"]);
    }

    [Fact]
    public void A_death_is_reported_once_and_the_end_of_the_run_names_its_last_reason()
    {
        BootedGame game = BootedGame.InRun();
        game.Pass(1);
        Hub.PlayerDeath("Fall");
        Hub.PlayerDeath("Wall");
        PlayerStats.SetStat(PlayerStats.StatNames.RevivesFreeUsed_Run, 1);
        Hub.EndRun("retry");

        List<Event> events = Stored(game);
        Assert.Equal("Fall", events.Single(stored => stored.Name == "newPlayerDeath").Fields["Obstacle"]);
        Dictionary<string, string> end = events.Single(stored => stored.Name == "newEndRun").Fields;
        Assert.Equal((49, "PlayerID", "BossScore"), (end.Count, end.Keys.First(), end.Keys.Last()));
        Assert.Equal(("cancelled", "1", "Wall"), (end["RunStatus"], end["Retry"], end["Obstacle"]));
        Assert.Equal(("1", "0"), (end["FreeRevives"], end["RevivesPaidCount"]));
        Assert.Equal((API.Instance.PlayerId, "1", "None|None|None"), (end["PlayerID"], end["PlaysTotal"], end["Boosters"]));
        Assert.Equal(["EventID", "EventItemsCollected", "CollectedTotal", "ColletctedRequired", "ColletctedProgress"],
            end.Where(field => field.Value == "").Select(field => field.Key));
        Assert.Equal("Wall", Stored(game, "attribution").Single(stored => stored.Name == "zq_pve_runend").Fields["endState"]);
    }

    [Fact]
    public void A_run_is_reported_with_the_level_of_each_upgrade_that_the_store_sells()
    {
        BootedGame game = BootedGame.InMenu();
        Hub.RunStart(Characters.Type.Kestro);
        foreach (StoreContent.StoreEntry upgrade in PowerUps.UpgradesOf(Characters.Type.Kestro))
        {
            PowerUpsInventory.ModifyPowerUpLevel(upgrade.m_powerUpType, Characters.Type.Kestro, 1);
            Hub.RunStart(Characters.Type.Kestro);
        }

        // A level that is left out would leave the next record as it was.
        Assert.Distinct(Stored(game).Where(stored => stored.Name == "newRunStart").Select(stored => stored.Fields["UpgradeData"]));
    }

    [Fact]
    public void A_tutorial_section_is_passed_when_the_next_is_the_furthest_reached()
    {
        BootedGame game = BootedGame.InMenu();
        foreach ((int furthest, int left) in new[] { (2, -1), (2, 1), (2, 2), (9, 9), (10, 10) })
            Hub.TutorialProgress([.. Enumerable.Range(0, 11).Select(section => section <= furthest ? 1 : 0)], left, .25f, 0);

        Assert.Equal(["020. Swipe jump Success", "030. Swipe roll Failed", "100. Free Vorn Ring Success"],
            Stored(game).Where(stored => stored.Name == "newFTUEAction").Select(stored => $"{stored.Fields["FTUEstep"]} {stored.Fields["Status"]}"));
        Assert.Equal("110. end", Stored(game, "attribution")[^1].Fields["af_content_id"]);
    }

    [Fact]
    public void A_silent_host_gets_one_post_at_a_time_and_the_queue_stays_bounded()
    {
        BootedGame game = BootedGame.InMenu();
        int before = Stored(game).Count;
        game.Service($"fault {TrackCall} silent");
        for (int i = 1; i <= 10_000; i++)
        {
            Analytics.Track("flood", new() { ["number"] = $"{i}" });
            Assert.Equal(i <= 100 ? i : 91 + (i - 101) % 10, Analytics.Instance!.PendingCount);
        }
        game.Pass(4);
        Assert.Equal(1, game.Services.Count(TrackCall, "key=flood"));

        game.Service($"fault {TrackCall} forged");
        Assert.Equal(Enumerable.Range(9901, 100).Select(number => $"{number}"), Stored(game).Skip(before).Select(stored => stored.Fields["number"]));
    }

    [Fact]
    public void An_SDK_that_throws_keeps_no_record_from_the_other_handles()
    {
        BootedGame game = BootedGame.WithServices("fault attribution.* refuse");
        Hub.SpentWumCash("revive", "2");

        Assert.Contains(Stored(game), stored => stored.Name == "wumcash_spent");
        Assert.Empty(Stored(game, "attribution"));
        Assert.Equal(1, game.Services.Count("attribution.send", "key=kld_WumCash_Spent"));
    }

    [Fact]
    public void The_proofs_of_a_purchase_reach_no_list_and_no_log()
    {
        const string Proof = "proof-of-payment";
        BootedGame game = BootedGame.InMenu();
        List<string> logged = [];
        Log.Written += line => logged.Add(line.Text);
        NuvariKit.INSTANCE.nuvariKit = new NuvariKit_MotraEditor();
        var purchase = new AnalyticMetaData.ShopPurchaseSuccessData
        {
            sku = "stars",
            currency_code = "USD",
            numerical_price = "0.99",
            token = Proof,
            receipt = Proof,
            signature = Proof,
        };
        foreach (AnalyticHandlle handle in Scenes.FindAll<AnalyticHandlle>())
            handle.ShopPurchaseSuccess(purchase);

        Event[] purchases = [Stored(game)[^1], Stored(game, "attribution")[^1]];
        Assert.Equal(("stars", "USD0.99"), (purchases[0].Fields["sku"], purchases[1].Fields["af_price"]));
        Assert.Contains(logged, line => line.Contains("trackPurchase(productId=stars"));
        Assert.DoesNotContain(
            [.. logged, .. purchases.SelectMany(stored => stored.Fields.Values), .. game.Services.Calls.SelectMany(call => call.Fields.Values)],
            text => text.Contains(Proof));
    }

    [Fact]
    public void The_log_host_stores_nothing_that_is_not_signed()
    {
        BootedGame game = BootedGame.InMenu();
        var form = new OrderedDictionary<string, string> { ["time"] = "1", ["key"] = "intruder", ["data"] = "", ["player"] = "x", ["sign"] = "AAAA" };
        WebRequest request = new WebRequest($"{UrlConfig.GetLogHost()}/track/event/") { Form = form }.Send();
        game.StepUntil(() => request.IsDone);

        Assert.Equal(1, game.Services.Count(TrackCall, "key=intruder", $"code={Codes.InvalidSignature}"));
        Assert.DoesNotContain(Stored(game), stored => stored.Name == "intruder");
    }

    /// <summary>Once all that waits has been posted.</summary>
    static List<Event> Stored(BootedGame game, string source = "log")
    {
        game.StepUntil(() => Analytics.Instance!.PendingCount == 0);
        const string Query = "SELECT name, data FROM event WHERE source = ?1 ORDER BY n";
        return Startup.Services!.Database.Ask(sql => sql.Rows(row => new Event(row.GetString(0), row.GetString(1)), Query, source)).Result;
    }

    sealed record Event(string Name, string Data)
    {
        public Dictionary<string, string> Fields => Data.Split("^|").Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]);
    }
}
