using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Farlane.Playtest;

/// <summary>Plays a script many times without pictures, each time in a process of its own, and tells only what goes wrong.</summary>
sealed class Batch(Options options, Report report)
{
    readonly Lock m_telling = new();
    int m_played, m_clean;
    double m_hours;

    /// <summary>With one seed after the other.</summary>
    public void PlaySeeds() => InTurns(SeedsFor(options.Seeds), (_, seeds) =>
    {
        foreach (ulong seed in seeds)
            Play($"seed {seed}", seed);
    });

    /// <summary>In one language after the other.</summary>
    public void Proofread() => InTurns(options.Proofread, (_, languages) =>
    {
        foreach (QVLanguageState.Language language in languages)
            Play($"{language}", options.Seed, "--proofread", $"{language}");
    });

    /// <summary>Each worker has a profile, on which it starts the game again after every kill.</summary>
    public void Kill() => InTurns(SeedsFor(options.Kills), (worker, seeds) =>
    {
        DirectoryInfo profile = Directory.CreateTempSubdirectory("farlane-kills-");
        string ledger = Path.Combine(profile.FullName, "ledger.txt");
        string[] onProfile = ["--profile", profile.FullName, "--ledger", ledger];
        var chance = new Random(worker + (int)options.Seed);
        TimeSpan whole = PlayToTheEnd();
        foreach (ulong seed in seeds)
        {
            using var game = new Game(options, seed, onProfile);
            game.KillAfter(chance.NextDouble() * whole);
            SavedStates.NoteKill(ledger);
            Tell(game, $"seed {seed}");
        }
        PlayToTheEnd();
        profile.Delete(recursive: true);

        TimeSpan PlayToTheEnd()
        {
            using var game = new Game(options, options.Seed, onProfile);
            TimeSpan time = game.WaitForEnd();
            Tell(game, $"seed {options.Seed}");
            return time;
        }
    });

    ulong[] SeedsFor(int games) => [.. Enumerable.Range(0, games).Select(index => options.Seed + (ulong)index)];

    void Play(string name, ulong seed, params string[] more)
    {
        using var game = new Game(options, seed, more);
        game.WaitForEnd();
        Tell(game, name);
    }

    void InTurns<T>(T[] games, Action<int, IEnumerable<T>> play)
    {
        Task[] workers = [.. Enumerable.Range(0, options.AtOnce).Select(worker => Task.Run(() => play(worker, games.Where((_, i) => i % options.AtOnce == worker))))];
        Task.WaitAll(workers);
        report.Value("batch", new { played = m_played, clean = m_clean, hours = Math.Round(m_hours, 2) });
    }

    void Tell(Game game, string name)
    {
        lock (m_telling)
        {
            m_played++;
            m_hours += game.Seconds / 3600;
            if (game.Faults.Count == 0)
                m_clean++;
            foreach (string fault in game.Faults)
                report.Error($"{name}: {fault}");
        }
    }

    /// <summary>The same program on one seed.</summary>
    sealed class Game : IDisposable
    {
        readonly Process m_process;
        readonly long m_start = Stopwatch.GetTimestamp();

        public Game(Options options, ulong seed, params string[] more)
        {
            string[] arguments =
            [
                Environment.GetCommandLineArgs()[0], options.Script, "--seed", $"{seed}", "--seconds", $"{options.Seconds}",
                "--size", $"{options.Size.Width}x{options.Size.Height}", "--fps", $"{options.FramesPerSecond}", "--pointer", options.Pointer,
                "--headless", "--quiet", .. more,
            ];
            var start = new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };

            // Its pipes would be left behind by a kill.
            start.Environment["DOTNET_EnableDiagnostics"] = "0";
            m_process = Process.Start(start)!;
            m_process.OutputDataReceived += (_, line) => Read(line.Data);
            m_process.ErrorDataReceived += (_, line) => Note(line.Data);
            m_process.BeginOutputReadLine();
            m_process.BeginErrorReadLine();
        }

        public List<string> Faults { get; } = [];
        public double Seconds { get; private set; }

        public TimeSpan WaitForEnd()
        {
            m_process.WaitForExit();
            return Stopwatch.GetElapsedTime(m_start);
        }

        public void KillAfter(TimeSpan time)
        {
            if (!m_process.WaitForExit(time))
                m_process.Kill();
            m_process.WaitForExit();
        }

        public void Dispose() => m_process.Dispose();

        void Read(string? line)
        {
            // A kill may cut the last line.
            if (line is not ['{', .., '}'] || JsonNode.Parse(line) is not JsonObject said)
                return;
            Seconds = (double?)said["t"] ?? Seconds;
            Note((string?)said["error"] ?? (string?)said["flaw"]);
        }

        void Note(string? fault)
        {
            if (fault is not null)
                Faults.Add($"{Seconds:0}: {fault}");
        }
    }
}
