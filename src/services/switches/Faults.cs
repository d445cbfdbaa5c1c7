namespace Farlane.Services;

/// <summary>Which calls shall go wrong, and how. For any thread.</summary>
public sealed class Faults
{
    public const string Usage = "CALL ANSWER [times N] [after N], or CALL off. Answers: code N [text], refuse [text], forged, unsigned, "
        + "silent, delay MS, http N, garbage, empty, cut, wrong, short TEXT";

    readonly List<Rule> m_rules = [];

    /// <summary>A "*" at the end of the pattern fits everything that follows.</summary>
    public static bool Fits(string pattern, string call)
        => pattern.EndsWith('*') ? call.AsSpan().StartsWith(pattern.AsSpan()[..^1]) : call == pattern;

    /// <summary>The fault of this call, which counts as one of its times; null when it shall go well. The latest rule wins.</summary>
    public Fault? Take(string call)
    {
        lock (m_rules)
        {
            if (m_rules.FindLast(rule => Fits(rule.Pattern, call)) is not { } found || found.ToSpare-- > 0)
                return null;
            if (--found.TimesLeft <= 0)
                m_rules.Remove(found);
            return found.Fault;
        }
    }

    internal void Set(string line)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var pattern, .. var answer])
            throw new FormatException(Usage);
        Rule? rule = answer is ["off"] ? null : Read(pattern, answer);
        lock (m_rules)
        {
            m_rules.RemoveAll(old => rule is null ? Fits(pattern, old.Pattern) : old.Pattern == pattern);
            if (rule is not null)
                m_rules.Add(rule);
        }
    }

    static Rule Read(string pattern, string[] words) => words switch
    {
        [.. var rest, "times", var count] => Read(pattern, rest) with { TimesLeft = Switchboard.ReadNumber(count) },
        [.. var rest, "after", var count] => Read(pattern, rest) with { ToSpare = Switchboard.ReadNumber(count) },
        _ => new Rule(pattern, Fault.Read(words) ?? throw new FormatException(Usage)),
    };

    sealed record Rule(string Pattern, Fault Fault)
    {
        public int TimesLeft { get; set; } = int.MaxValue;

        /// <summary>Calls that still go well before the first fault.</summary>
        public int ToSpare { get; set; }
    }
}
