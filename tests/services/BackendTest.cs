using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;

namespace Farlane.Tests;

/// <summary>The game's client against the local servers, over a real socket.</summary>
public sealed class BackendTest : CoreWorld, IDisposable
{
    const string Record = """{"MainValue":[{"m_name":"Banked Rings Total","m_value":"1250","m_overrideWhenSaving":false},"""
        + """{"m_name":"Star Rings Total","m_value":"12","m_overrideWhenSaving":false}],"TimeStamp":1767614430}""";

    readonly Backend m_backend;

    /// <summary>The client reads the world's clock, which is there by now.</summary>
    public BackendTest() => m_backend = new();

    public void Dispose() => m_backend.Dispose();

    /// <summary>A server that counts in milliseconds names dates at which the whole game would throw.</summary>
    [Fact]
    public void A_time_beyond_all_clocks_is_refused()
    {
        ((SteppedClock)Loop.Doors.Clock).UtcNow = new DateTime(2200, 1, 1);
        Assert.False(m_backend.Connect().IsConnect);
    }

    [Fact]
    public void A_login_without_a_token_has_failed_and_is_not_repeated_in_every_frame()
    {
        int logins = 0;
        m_backend.Careless = record =>
        {
            logins++;
            ((ResLogin)record).access_token = null;
            return 0;
        };
        API api = m_backend.Connect();
        m_backend.PassTo(1, api);
        m_backend.PassTo(2, api);
        Assert.Equal(1, logins);
    }

    [Fact]
    public void A_token_that_has_run_out_is_dropped_also_when_the_refusal_carries_an_empty_login()
    {
        API api = m_backend.Connect();
        m_backend.Careless = record =>
        {
            ((ResLogin)record).access_token = null;
            return 406;
        };
        api.LoginGameService("G-1001", "Courier", onDone: null);
        Assert.False(api.IsConnect);
    }

    [Fact]
    public void A_refused_claim_hands_out_no_gifts_also_when_the_refusal_carries_the_mail()
    {
        API api = m_backend.Connect();
        m_backend.Careless = _ => 409;
        UserMessageData? claimed = null;
        api.ClaimUserMessage(1, (mail, _) => claimed = mail);
        Assert.Null(claimed);
    }

    [Fact]
    public void Both_sides_sign_as_the_protocols_examples_do()
    {
        API api = m_backend.Connect();
        Signed("1P8/RPa7Q55F459gelw/sbGeoxzlaL22GZwFCvkDhRo=", "TZUnvFgHVsf1CTKoXAUwjhe0WiK5K9dGMG7f7vB3MN4=");
        Assert.Equal(("K7M2Q9TD4XWA", 6), (api.PlayerId, api.AppConfig!.leaderboards[1].rewards.Count));

        m_backend.PassTo(20, api);
        Signed("cElC9E3IBhjnqgNnFctBSa6/XMd331RoH7japtBKyNM=", "xOqtyFzM0ryIfZQBdRdTpQvY0Jty2KzLipXcVDutRvs=");

        m_backend.PassTo(25, api);
        api.LoginGameService("G-1001", "Courier", null);
        Signed("qiGRa0FU2G4Bjcrci45vN6Z6uctNLfkBKDqbGkxrQ/w=", "tXli+3t/aftKowK33PmmrzKgGgTAaMgsG1clGJmKHIA=");

        m_backend.PassTo(30, api);
        api.CloudSave("d", Record, Ignore);
        Signed("5uadJ5w9okA4LraO6anxQP9f3qebpiNPggU/ZRoY7SM=", "+qGUsnoHqGIlkGPU3MPUnYF+7b/6Ri1+URsl9Cf8xyA=");

        m_backend.PassTo(40, api);
        api.CloudLoad("d", Ignore);
        Signed("jlxZ/D2WmzOHraAcEO2aE2j9Vx3ycRoh3tDFo/h4wtY=", "ZCQ+aD2AA0paje3R87Sb8vzXYIWD0DNtF7HOZm5Bokc=");

        m_backend.PassTo(50, api);
        api.CloudDeleteData("d", Ignore);
        const string Profile = "5C1A90E2B7D34F68";
        m_backend.Services.Database.Post(sql => sql.Run("INSERT INTO profile VALUES (?1, ?2, NULL, NULL, '{}')", Profile, api.PlayerId));
        var deletion = new Dictionary<string, string>(m_backend.LastForm) { ["pf_player_id"] = Profile };
        Assert.Equal("wSEK7LG9TgmH4j3synXCuCiZ2ZBT9NSXG1SzzSBmIyg=", deletion["sign"]);
        Assert.Contains("10UVTTzCjcAeh9Q27eTpTefXd5+nZVnrZTBkQGph3+A=", m_backend.Ask("api.farlane.test", "/api/data/delete/", deletion).Body);

        m_backend.PassTo(60, api);
        api.BeginGoogleIAP("farlane.stars_2", Ignore);
        Signed("yUyepcyE9n3PpiMWO5Hd2tO05444lOK8KQfdqXWJ2KQ=", "Auhdr5D8xArmtWk4Bb8e611v+F0hiOjLiNXACa+pKx8=");

        m_backend.PassTo(65, api);
        Purchase paid = m_backend.Charge("farlane.stars_2");
        api.ReportTransactionGoogle("T-000001", paid.Sku!, paid.OrderId!, paid.OriginalJson!, paid.Signature!, Ignore);
        Signed("B3r+3Pdw4JKDqeJEdl3IDlu2IJArhbLFonT4YX+DhBU=", "+/CRgJQAcyy8/EFbqwcMPk5RM1VFsjZUa0iosioax5c=");
    }

    [Fact]
    public void A_logout_is_signed_as_its_example_is()
    {
        API api = m_backend.Connect();
        m_backend.PassTo(25, api);
        api.Logout(null);
        Signed("caHD532UZJ+whPsAxSGcyRMldCvibcADbJHi4jqoBF0=", "tXli+3t/aftKowK33PmmrzKgGgTAaMgsG1clGJmKHIA=");
    }

    [Theory]
    [InlineData("evil.example", "/config/1.13.0/state_default.lson", 421)]
    [InlineData("127.0.0.1", "/config/1.13.0/state_default.lson", 421)]
    [InlineData("api.farlane.test", "/config/1.13.0/state_default.lson", 200)]
    [InlineData("cdn.farlane.test", "/../leaderboards.json", 404)]
    [InlineData("cdn.farlane.test", "/..%2Fleaderboards.json", 404)]
    [InlineData("cdn.farlane.test", "/bundles/..%5C..%5Cleaderboards.json", 404)]
    [InlineData("cdn.farlane.test", "//bundles.lson", 404)]
    [InlineData("cdn.farlane.test", "/bundles.lson", 200)]
    public void Only_our_hosts_and_their_own_files_are_served(string host, string path, int status)
        => Assert.Equal(status, m_backend.Ask(host, path).Status);

    [Fact]
    public void A_request_that_was_changed_after_signing_is_refused()
    {
        m_backend.Connect();
        var changed = new Dictionary<string, string>(m_backend.LastForm) { ["device_id"] = "another" };
        Assert.Equal("""{"code":401,"message":"Invalid signature"}""", m_backend.Ask("api.farlane.test", "/api/device/", changed).Body);
    }

    [Fact]
    public void A_replaced_token_holds_for_a_minute_and_is_then_dropped()
    {
        API first = m_backend.Connect();
        m_backend.Connect();

        m_backend.PassTo(60, first);
        Assert.True(first.IsConnect);
        m_backend.PassTo(80, first);
        Assert.Contains("407", m_backend.LastReply);
        Assert.False(first.IsConnect);
    }

    [Theory]
    [InlineData("token.drop", "K7M2Q9TD4XWA", 0)]
    [InlineData("token.drop", "another", 405)]
    [InlineData("fault api:/api/transaction/begin/google/ code 406", "K7M2Q9TD4XWA", 406)]
    [InlineData("fault api:/api/* code 407", "K7M2Q9TD4XWA", 407)]
    public void A_call_that_is_refused_for_its_token_alone_is_sent_once_more_with_the_same_players_next(string trouble, string player, int answer)
    {
        API api = m_backend.Connect();
        api.PlayerId = player;
        Assert.Null(m_backend.Services.Switches.Set(trouble));
        List<int> codes = [];
        api.BeginGoogleIAP("farlane.stars_2", (code, _, _) => codes.Add(code));
        for (int second = 1; second < 5; second++)
            m_backend.PassTo(second, api);

        Assert.Equal([answer], codes);
    }

    [Fact]
    public void A_server_that_refuses_every_token_is_not_asked_for_one_after_another()
    {
        API api = m_backend.Connect();
        Assert.Null(m_backend.Services.Switches.Set("fault api:/api/transaction/* code 405"));
        HashSet<string> tokens = [];
        for (int second = 1; second < 10; second++)
        {
            api.BeginGoogleIAP("farlane.stars_2", Ignore);
            tokens.Add(m_backend.LastForm["access_token"]);
            m_backend.PassTo(second, api);
        }

        Assert.Equal(2, tokens.Count);
    }

    [Theory]
    [InlineData("network on")]
    [InlineData("fault api:/api/release/* http 500")]
    public void A_payment_during_a_connect_waits_for_it(string trouble)
    {
        API api = m_backend.Connect();
        Assert.Null(m_backend.Services.Switches.Set(trouble));
        api.Disconnect();
        List<int> codes = [];
        api.BeginGoogleIAP("farlane.stars_2", (code, _, _) => codes.Add(code));
        m_backend.PassTo(1, api);

        Assert.Equal([0], codes);
    }

    [Fact]
    public void A_second_device_follows_the_account_to_its_save_and_has_its_own_player_again_after_a_logout()
    {
        API first = m_backend.Connect();
        first.LoginGameService("G-1001", "Courier", (_, _, changed) => Assert.False(changed));
        first.CloudSave("d", "a|b", Ignore);
        m_backend.Stored.Clear();

        API second = m_backend.Connect("second device");
        string? own = second.PlayerId;
        Assert.Null(Load(second));
        second.LoginGameService("G-1001", "Courier", (_, _, changed) => Assert.True(changed));
        Assert.Equal("a|b", Load(second)?.Data);
        Assert.Equal(first.PlayerId, m_backend.Connect("second device").PlayerId);

        second.Logout(null);
        Assert.Equal((own, null), (second.PlayerId, Load(second)));
    }

    [Fact]
    public void Without_a_token_a_load_answers_the_mirror_and_nothing_else_claims_success()
    {
        m_backend.Connect().CloudSave("d", "a|b", Ignore);
        API api = m_backend.Connect();
        api.Disconnect();
        List<int> codes = [];

        api.CloudSave("d", "c", (code, _, _) => codes.Add(code));
        api.CloudDeleteData("d", (code, _, _) => codes.Add(code));
        api.BeginGoogleIAP("farlane.stars_2", (code, _, _) => codes.Add(code));
        Assert.Null(m_backend.Services.Switches.Set("fault api:/api/device/ refuse"));
        m_backend.PassTo(1, api);

        Assert.Equal([99, 99, 99], codes);
        Assert.Equal(("a|b", 0), (Load(api)?.Data, m_backend.Wipes));
    }

    /// <summary>The device would else send its own save, and so replace what it has not seen.</summary>
    [Fact]
    public void A_server_that_dates_no_save_still_has_one()
    {
        m_backend.Connect().CloudSave("d", "a|b", Ignore);
        m_backend.Services.Database.Post(sql => sql.Run("UPDATE slot SET updated = 0"));
        m_backend.Stored.Clear();
        Assert.Equal("a|b", Load(m_backend.Connect())?.Data);
    }

    [Fact]
    public void A_deleted_save_is_gone_from_server_and_device()
    {
        API api = m_backend.Connect();
        api.CloudSave("d", "a", Ignore);
        api.CloudDeleteData("d", Ignore);
        Assert.Equal((1, null), (m_backend.Wipes, Load(api)));
    }

    [Fact]
    public void The_calls_of_the_other_platform_are_answered_too()
    {
        API api = m_backend.Connect();
        List<UserMessageData>? notifications = null;
        api.GetUserNotifications(found => notifications = found);
        Assert.Empty(notifications!);

        TopUpTransaction? payment = null;
        api.BeginAppleIAP("farlane.stars_2", (_, _, opened) => payment = opened);
        Purchase paid = m_backend.Charge("farlane.stars_2");
        api.ReportTransactionApple(payment!.Id, paid.Sku!, paid.OrderId!, paid.Receipt!, (_, _, settled) => payment = settled);
        Assert.Equal((1, true), (payment.Result, payment.Acknowledge));
    }

    [Fact]
    public void A_damaged_database_is_set_aside_and_the_clock_outlasts_a_restart()
    {
        string folder = Directory.CreateTempSubdirectory("farlane-").FullName;
        File.WriteAllText(Path.Combine(folder, "services.db"), new string('x', 5000));
        using (var damaged = new Backend(folder))
        {
            Assert.Null(damaged.Services.Switches.Set("clock.offset +2h"));
            Assert.True(damaged.Connect().IsConnect);
        }
        using (var again = new Backend(folder))
            Assert.Equal(Backend.Noon + 7200, again.Connect().ServerTime);

        Assert.True(File.Exists(Path.Combine(folder, "services.db.bad")));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_damaged_database_costs_no_purchase_and_is_for_its_owner_only()
    {
        string folder = Directory.CreateTempSubdirectory("farlane-").FullName, file = Path.Combine(folder, "services.db");
        using (var sound = new Backend(folder))
        {
            // What is deleted leaves gaps in the file, which the copy does not have.
            sound.Services.Database.Post(sql => sql.Run("CREATE TABLE old AS SELECT zeroblob(100000)"));
            sound.Charge("farlane.pass");
            sound.Services.Database.Post(sql => sql.Run("DROP TABLE old"));
        }
        using (var killed = new Backend(folder))
        {
            killed.Services.Database.Post(sql =>
            {
                // More than SQLite keeps in memory, so that its log is on the disk before the end.
                sql.Run("CREATE TABLE large AS SELECT zeroblob(3000000)");
                File.Copy(file + "-journal", file + ".log");
            });
        }
        foreach (string damage in (string[])["", new string('x', 5000)])
        {
            // As a power cut leaves them.
            File.WriteAllText(file, damage);
            File.Copy(file + ".log", file + "-journal", overwrite: true);
            using var again = new Backend(folder);
            Assert.Single(again.Orders);
        }
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_database_whose_last_change_lies_in_the_log_of_an_older_version_opens_with_all_it_holds()
    {
        string folder = Directory.CreateTempSubdirectory("farlane-").FullName, file = Path.Combine(folder, "services.db");
        using (var old = new Backend(folder))
            old.Charge("farlane.pass");
        using (var connection = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            connection.Open();
            using SqliteCommand change = connection.CreateCommand();
            change.CommandText = "PRAGMA journal_mode = WAL; UPDATE purchase SET acknowledged = 1";
            change.ExecuteNonQuery();
            File.Copy(file, file + ".killed");
            File.Copy(file + "-wal", file + ".log");
        }
        File.Move(file + ".killed", file, overwrite: true);
        File.Move(file + ".log", file + "-wal");

        using (var again = new Backend(folder))
        {
            Assert.True(Assert.Single(again.Orders).IsAcknowledged);

            // On a full disk that file would end the game.
            Assert.False(File.Exists(file + "-shm"));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Servers_that_could_not_open_their_database_open_it_when_they_are_next_needed()
    {
        string folder = Path.GetTempFileName();
        using (var late = new Backend(folder))
        {
            Assert.False(late.Connect().IsConnect);
            File.Delete(folder);
            Assert.True(late.Connect().IsConnect);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_taken_port_is_one_error_and_no_server()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        using var late = new Backend(port: ((IPEndPoint)other.LocalEndpoint).Port);
        Loop.Step();
        Assert.Null(late.Port);
        Assert.Single(Errors);
    }

    void Signed(string request, string reply)
    {
        Assert.Equal(request, m_backend.LastForm["sign"]);
        Assert.EndsWith($"\"sign\":\"{reply}\"}}}}", m_backend.LastReply);
    }

    static CloudData? Load(API api)
    {
        CloudData? loaded = null;
        api.CloudLoad("d", (_, _, data) => loaded = data);
        return loaded;
    }

    static void Ignore(int code, string message, object? data)
    {
    }
}
