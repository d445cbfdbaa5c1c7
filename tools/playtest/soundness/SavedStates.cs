using System.Globalization;

namespace Farlane.Playtest;

/// <summary>What the next start may find: the last state outside a run, or one that was saved in the run since.</summary>
/// <param name="file">Outlives the process, so that it can be killed.</param>
sealed class SavedStates(string? file)
{
    // The disk needs a moment, and nobody has read a dialog by then.
    const int GraceMilliseconds = 250;
    const string AtHome = "home", InRun = "run", Anything = "anything", Killed = "killed";

    readonly List<Holdings> m_states = file is null ? [] : Read(file);

    /// <summary>Empty when anything is right.</summary>
    public IReadOnlyList<Holdings> All => m_states;

    /// <summary>The one who kills notes it down.</summary>
    public static void NoteKill(string file) => File.AppendAllText(file, $"{Now} {Killed}\n");

    public void AcceptAnything()
    {
        m_states.Clear();
        Write(Anything, "-");
    }

    public void AddFromRun(Holdings state) => Add(state, InRun);

    /// <summary>It takes the place of all before it.</summary>
    public void AddFromHome(Holdings state)
    {
        if (m_states is [.., var last] && !state.Since(last).Any())
            m_states.RemoveRange(0, m_states.Count - 1);
        else
        {
            m_states.Clear();
            Add(state, AtHome);
        }
    }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    static List<Holdings> Read(string file)
    {
        if (!File.Exists(file))
            return [];
        string[][] lines = [.. File.ReadAllLines(file).Select(line => line.Split(' '))];
        string[][] states = [.. lines.Where(line => line[1] != Killed)];
        long sure = long.Parse(lines[^1][0], CultureInfo.InvariantCulture) - GraceMilliseconds;
        int lastSure = Array.FindLastIndex(states, line => line[1] != InRun && long.Parse(line[0], CultureInfo.InvariantCulture) <= sure);
        states = states[Math.Max(lastSure, 0)..];
        return states.Any(line => line[1] == Anything) ? [] : [.. states.Select(line => Holdings.Parse(line[2]))];
    }

    void Add(Holdings state, string where)
    {
        m_states.Add(state);
        Write(where, $"{state}");
    }

    void Write(string where, string state)
    {
        if (file is not null)
            File.AppendAllText(file, $"{Now} {where} {state}\n");
    }
}
