using System.Globalization;

namespace Farlane.Playtest;

/// <summary>What the command line asks for.</summary>
sealed record Options(string Script)
{
    public const string Usage = "playtest SCRIPT [--seed N] [--seconds S] [--profile DIR] [--size 540x960] [--shots DIR] [--fps 60] [--headless] [--quiet] [--proofread LANGUAGE]\n"
        + "         [--typed] [--pointer mouse|finger|keys] [--seeds 50 | --kills 1000] [--at-once 2]";

    public ulong Seed { get; init; } = 1;

    /// <summary>How long the game goes on after the last line.</summary>
    public double Seconds { get; init; }

    /// <summary>Folder of the player's own files; without one they are thrown away at the end.</summary>
    public string? Profile { get; init; }
    public WindowSize Size { get; init; } = new(540, 960);
    public string Shots { get; init; } = "build/shots";
    public int FramesPerSecond { get; init; } = 60;
    public bool IsHeadless { get; init; }

    /// <summary>Leaves out the lines that come by themselves: bus events and the runner's state.</summary>
    public bool IsQuiet { get; init; }

    /// <summary>Behind the script come the lines that somebody types, each when he has seen what became of the last.</summary>
    public bool IsTyped { get; init; }

    /// <summary>Plays in this language, with a <see cref="Proofreader"/>. Several have a process each.</summary>
    public QVLanguageState.Language[] Proofread { get; init; } = [];

    /// <summary>What presses the buttons until the script says otherwise: mouse, finger or keys.</summary>
    public string Pointer { get; init; } = "mouse";

    /// <summary>Plays the script with so many seeds, from <see cref="Seed"/> on, each in a process of its own.</summary>
    public int Seeds { get; init; }

    /// <summary>Ends the script's process at a random moment, so many times.</summary>
    public int Kills { get; init; }

    /// <summary>Processes side by side.</summary>
    public int AtOnce { get; init; } = 1;

    /// <summary>Where the <see cref="Playtest.Ledger"/> keeps its books between processes.</summary>
    public string? Ledger { get; init; }

    public static Options Parse(string[] arguments)
    {
        var words = new Queue<string>(arguments);
        var options = new Options(words.TryDequeue(out string? script) && script != "--help" ? script : throw new FormatException("Which script?"));
        while (words.TryDequeue(out string? name))
        {
            options = name switch
            {
                "--seed" => options with { Seed = ulong.Parse(Value(name)) },
                "--seconds" => options with { Seconds = double.Parse(Value(name), CultureInfo.InvariantCulture) },
                "--profile" => options with { Profile = Value(name) },
                "--size" => options with { Size = WindowSize.Parse(Value(name)) },
                "--shots" => options with { Shots = Value(name) },
                "--fps" => options with { FramesPerSecond = int.Parse(Value(name)) },
                "--seeds" => options with { Seeds = int.Parse(Value(name)) },
                "--kills" => options with { Kills = int.Parse(Value(name)) },
                "--at-once" => options with { AtOnce = int.Parse(Value(name)) },
                "--ledger" => options with { Ledger = Value(name) },
                "--headless" => options with { IsHeadless = true },
                "--typed" => options with { IsTyped = true },
                "--quiet" => options with { IsQuiet = true },
                "--pointer" => options with { Pointer = Value(name) },
                "--proofread" => options with { Proofread = LanguagesOf(Value(name)) },
                _ => throw new FormatException($"There is no option {name}."),
            };
        }
        return options;

        string Value(string name) => words.TryDequeue(out string? value) ? value : throw new FormatException($"{name} needs a value.");
    }

    static QVLanguageState.Language[] LanguagesOf(string name)
    {
        QVLanguageState.Language[] all = Enum.GetValues<QVLanguageState.Language>();
        if (name == "all")
            return all;
        return Enum.TryParse(name, out QVLanguageState.Language language) ? [language] : throw new FormatException($"The languages are {string.Join(", ", all)}, or all.");
    }
}
