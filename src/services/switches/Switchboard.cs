using System.Globalization;

namespace Farlane.Services;

/// <summary>
/// The one list of switches, for scripts, the debug page, the command line and "switches.txt". Switches are declared and set on the
/// main thread. Whoever reads a value throws a <see cref="FormatException"/> that says what would fit.
/// </summary>
public sealed class Switchboard(ServiceHome home) : ISwitchboard
{
    readonly OrderedDictionary<string, Entry> m_entries = [];

    public IReadOnlyList<Switch> All => [.. m_entries.Values.Select(entry => entry.Switch)];
    public IReadOnlyList<ServiceCall> Calls => home.Calls.Latest;

    string? KeptFile => home.Folder is { } folder ? Path.Combine(folder, "switches.txt") : null;

    public string Get(string name) => m_entries[name].Get();

    public string? Set(string name, string value)
    {
        if (!m_entries.TryGetValue(name, out Entry? entry))
            return $"there is no switch {name}; there are: {string.Join(", ", m_entries.Keys)}";
        if (entry.Switch.Choices.Count > 0 && !entry.Switch.Choices.Contains(value.Trim()))
            return $"{name} can be: {string.Join(", ", entry.Switch.Choices)}";
        try
        {
            entry.Set(value.Trim());
            return null;
        }
        catch (FormatException problem)
        {
            return $"{name}: {problem.Message}";
        }
    }

    /// <summary>"NAME VALUE" or "NAME = VALUE". Null, or what is wrong with it.</summary>
    public string? Set(string line)
    {
        string[] parts = line.Trim().Split([' ', '='], 2);
        return Set(parts[0], parts is [_, var rest] ? rest.TrimStart(' ', '=') : "");
    }

    public void Keep()
    {
        if (KeptFile is not { } file)
            return;
        IEnumerable<string> lines = home.SwitchValues
            .Where(pair => pair.Value != m_entries[pair.Key].Switch.Default)
            .SelectMany(pair => pair.Value.Split('\n').Select(line => $"{pair.Key} = {line}"));
        Directory.CreateDirectory(home.Folder!);
        File.WriteAllLines(file, lines);
    }

    /// <summary>What <see cref="Keep"/> or a person has written down.</summary>
    public IEnumerable<string> KeptLines()
        => File.Exists(KeptFile) ? File.ReadAllLines(KeptFile).Where(line => line.Trim() is [not '#', ..]) : [];

    /// <summary>The first value in the window, where the player can be asked; the second in a script.</summary>
    public string ByPlace(string inWindow, string inScript) => home.IsScripted ? inScript : inWindow;

    public Setting<bool> Toggle(string name, bool isOn, string help)
        => Add(new Switch(name, Switch.Kinds.Toggle, ["on", "off"], isOn ? "on" : "off", help), text => text == "on");

    public Setting<string> Choice(string name, string usual, string[] choices, string help)
        => Add(new Switch(name, Switch.Kinds.Choice, choices, usual, help), text => text);

    public Setting<int> Number(string name, string usual, string help) => Field(name, usual, help, ReadNumber);

    /// <summary>90s, 15m, 25h or 2d; with a sign it is added to the present value.</summary>
    public Setting<TimeSpan> Span(string name, string usual, string help) => Field(name, usual, help, Spans.Read, Spans.Merge);

    /// <param name="merge">Makes the new text of the present one and the one given.</param>
    public Setting<T> Field<T>(string name, string usual, string help, Func<string, T> read, Func<string, string, string>? merge = null)
        => Add(new Switch(name, Switch.Kinds.Field, [], usual, help), read, merge);

    public void Action(string name, string help, Action<string> act, params string[] choices)
        => m_entries.Add(name, new Entry(new Switch(name, Switch.Kinds.Action, choices, "", help), () => "", act));

    /// <summary>A field whose owner keeps the value itself, in the database.</summary>
    public void Stored(string name, string usual, string help, Func<string> get, Action<string> set)
        => m_entries.Add(name, new Entry(new Switch(name, Switch.Kinds.Field, [], usual, help), get, set));

    public static int ReadNumber(string text)
        => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new FormatException($"\"{text}\" is no whole number from 0 up");

    Setting<T> Add<T>(Switch about, Func<string, T> read, Func<string, string, string>? merge = null)
    {
        var setting = new Setting<T>(read(Present()));
        m_entries.Add(about.Name, new Entry(about, Present, Change));
        return setting;

        string Present() => home.SwitchValues.GetValueOrDefault(about.Name, about.Default);

        void Change(string given)
        {
            string text = merge is null ? given : merge(Present(), given);
            T value = read(text);
            home.SwitchValues[about.Name] = text;
            setting.Change(value);
        }
    }

    sealed record Entry(Switch Switch, Func<string> Get, Action<string> Set);
}
