using System.Text;
using System.Text.Json;
using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>
/// Damages one file of the profile, or one reply of the servers, starts the game on it and expects all progress to be there. Then
/// everything is put back for the next case. What only concerns the save is tried on the save alone, which is a hundred times faster.
/// </summary>
sealed class Wrecker(Session session)
{
    const int CasesAWholeGame = 10, CasesARun = 2;
    const double PatienceForTheMenu = 90, SecondsInTheMenu = 3;
    const int LargestGarbage = 4096;

    static readonly JsonSerializerOptions s_whole = new() { IncludeFields = true };

    readonly Random m_chance = new((int)session.Options.Seed);
    readonly Dictionary<string, byte[]> m_sound = [];
    readonly SortedDictionary<string, int> m_tried = [];

    public void Play(int cases)
    {
        string[] calls = [.. session.Services.Calls.Select(call => call.Name).Where(name => name.Contains(':')).Distinct().Order()];
        App.Quit();

        // The last save is written on another thread.
        Loop.Doors.Files.Finish();
        Startup.End();
        foreach (string file in Directory.EnumerateFiles(session.Profile, "*", SearchOption.AllDirectories))
            m_sound[Path.GetRelativePath(session.Profile, file).Replace('\\', '/')] = File.ReadAllBytes(file);
        string[] files = [.. m_sound.Keys.Order()];
        string[] saves = [.. files.Where(IsOfSave)];
        string progress = OpenSave();
        (Holdings holdings, string deeds) = OpenGame("");
        Restore();

        for (int i = 1; i <= cases; i++)
        {
            if (i % CasesAWholeGame != 0)
                TrySave(Any(saves), progress);
            else if (m_chance.Next(3) == 0)
                TryGame($"fault {Any(calls)} {Any(Troubles.Answers)}", holdings, deeds);
            else
                TryGame(Damage(Any(files)), holdings, deeds);
            Restore();
        }
        session.Report.Value("damaged", string.Join(", ", m_tried.Select(kind => $"{kind.Value} {kind.Key}")));
        session.Boot(isNewcomer: true);
    }

    static bool IsOfSave(string file)
        => Path.GetFileName(file) is "save.txt" or "charactersave.data" or "cssfn.lib" or "secrets.json" or "save.journal"
            || file is "user/settings.json" or "user/backup/settings.json";

    void TrySave(string file, string progress)
    {
        string damage = Damage(file);
        string[] found = OpenSave().Split('\n'), wanted = progress.Split('\n');
        if (!found.SequenceEqual(wanted))
            session.Report.Flaw($"{damage}: {string.Join(", ", wanted.Except(found).Take(3))} became {string.Join(", ", found.Except(wanted).Take(3))}");
    }

    void TryGame(string damage, Holdings holdings, string deeds)
    {
        int errors = session.Report.Errors;
        (Holdings found, string foundDeeds) = OpenGame(damage);
        if (found.Since(holdings).Any() || foundDeeds != deeds)
            session.Report.Flaw($"{damage}: {string.Join(", ", found.Since(holdings))}; {deeds} -> {foundDeeds}");
        if (m_chance.Next(CasesARun) == 0)
            TryRun(damage);
        if (session.Report.Errors > errors)
            session.Report.Flaw($"{damage}: the errors above");
    }

    void TryRun(string damage)
    {
        Wayfinder.GetTo(session, "Play");
        session.Hands.Tap(Buttons.Find("Play")!.Value);
        if (!session.PassUntil(() => GameState.GetMode() == GameState.Mode.Game || DialogStack.IsDialogShown, PatienceForTheMenu))
            session.Report.Flaw($"{damage}: Play leads neither to a run nor to a message");
    }

    /// <summary>Everything that the save holds, read by those alone who read it at a start.</summary>
    string OpenSave()
    {
        Startup.End();
        using var files = new BackgroundFiles(new DiskFiles(session.Profile, Installation.Content));
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Platform = DesktopPlatform.Make(new SystemLocale("en", "US")), Log = Told }));
        _ = GameSettings.Text("language");
        PropertyStore.Load(loadDelegates: false);
        return $"{string.Join('\n', PropertyStore.ActiveProperties.All)}\n{JsonSerializer.Serialize(PropertyStore.characterSave, s_whole)}";
    }

    (Holdings Holdings, string Deeds) OpenGame(string damage)
    {
        Loop.Reset();
        session.Ledger.ChangeProfile();
        session.Boot(isNewcomer: true, prepare: () =>
        {
            ScriptedServices.Switch("fault * off");
            if (damage.StartsWith("fault"))
                ScriptedServices.Switch(damage);
        });
        if (!session.PassUntil(() => GameState.IsSettled, PatienceForTheMenu))
            throw new ScriptFailure("the game does not reach its menu");
        session.Pass(SecondsInTheMenu);
        return (Holdings.Now(), $"level {XpSystem.GetCurrentLevel()}, {PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total)} runs, best {ScoreTracker.HighScore}");
    }

    void Told(LogLine line)
    {
        if (line.How == LogLine.Weight.Error)
            session.Report.Error(line.Text);
    }

    /// <summary>Answers what it has done to the file.</summary>
    string Damage(string file)
    {
        string place = Path.Combine(session.Profile, file);
        byte[] bytes = [.. m_sound[file]];
        string kind = Any(["truncated", "flipped", "emptied", "swapped", "garbage", "missing", "zeroed"]);
        m_tried[kind] = m_tried.GetValueOrDefault(kind) + 1;
        switch (kind)
        {
            case "missing":
                File.Delete(place);
                return $"{file} {kind}";
            case "flipped" when bytes.Length > 0:
                bytes[m_chance.Next(bytes.Length)] ^= (byte)(1 << m_chance.Next(8));
                break;
            case "zeroed":
                bytes.AsSpan(m_chance.Next(bytes.Length + 1)).Clear();
                break;
            case "truncated":
                bytes = bytes[..m_chance.Next(bytes.Length)];
                break;
            case "swapped":
                bytes = m_sound[Any([.. m_sound.Keys.Order()])];
                break;
            case "garbage":
                m_chance.NextBytes(bytes = new byte[m_chance.Next(LargestGarbage)]);
                break;
            default:
                bytes = [];
                break;
        }
        File.WriteAllBytes(place, bytes);
        return $"{file} {kind}, {Encoding.ASCII.GetString(bytes.AsSpan(0, Math.Min(bytes.Length, 20))).ReplaceLineEndings(" ")}";
    }

    void Restore()
    {
        Startup.End();
        foreach (string file in Directory.EnumerateFiles(session.Profile, "*", SearchOption.AllDirectories))
            if (!m_sound.ContainsKey(Path.GetRelativePath(session.Profile, file).Replace('\\', '/')))
                File.Delete(file);
        foreach ((string file, byte[] bytes) in m_sound)
            File.WriteAllBytes(Path.Combine(session.Profile, file), bytes);
    }

    T Any<T>(IReadOnlyList<T> choices) => choices[m_chance.Next(choices.Count)];
}
