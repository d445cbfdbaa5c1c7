namespace Farlane.Playtest;

/// <summary>Sums up the runs of a <see cref="Census"/>, one figure a line.</summary>
static class CensusTable
{
    const int Minute = 60;
    const int ShortRun = 30;

    public static void Write(IReadOnlyList<RunRecord> runs, Report report)
    {
        WriteBeginnings([.. runs.Where(run => run.IsNewcomer)], report);
        WriteLengths(runs, report);
        WriteSections(runs, report);
        WriteMinutes([.. runs.Where(run => !run.IsNewcomer)], report);
        report.Value("longest stretch without a hazard or a find, s", Round(runs.Max(run => run.LongestEmptyRoad)));
        report.Value("longest stretch without a key, s", Round(runs.Max(run => run.LongestWithoutKey)));
        report.Value("kinds of enemy", string.Join(' ', runs.SelectMany(run => run.EnemyKinds).Distinct().Order()));
        report.Value("from the key to the strike's impact, median s", Median(runs.SelectMany(run => run.StrikeDurations)));
    }

    static void WriteBeginnings(RunRecord[] runs, Report report)
    {
        int[] enemies = [.. runs.Select(run => InMinute(1, run.GroundEnemies) + InMinute(1, run.GapEnemies))];
        report.Value("newcomer: enemies in minute 1", Mean(enemies));
        report.Value("newcomer: first minutes without an enemy", $"{enemies.Count(count => count == 0)} of {runs.Length}");
        report.Value("newcomer: moves forced in minute 1", Mean(runs.Select(run => InMinute(1, run.ForcedMoves))));
        report.Value("newcomer: first strike in the air, median s", Median(runs.Select(run => run.Strikes.FirstOrDefault(run.Seconds))));
    }

    static void WriteLengths(IReadOnlyList<RunRecord> runs, Report report)
    {
        RunRecord[] over = [.. runs.Where(run => run.Deaths.Count > 0)];
        RunRecord[] brief = [.. over.Where(run => run.Deaths[0] < ShortRun)];
        report.Value("first death, median s", Median(over.Select(run => run.Deaths[0])));
        report.Value("first deaths within 30 s", $"{brief.Length} of {over.Length}");
        report.Value("where", Tally(brief.Select(run => run.Templates.LastOrDefault(template => template.Time <= run.Deaths[0]).Name ?? "start")));
        report.Value("templates that come back within a minute, %", Mean(runs.SelectMany(Returns).Select(isBack => isBack ? 100 : 0)));
        report.Value("something within 15 m, % of the time", Round(TimeShare.PercentOf(runs.Select(run => run.InCompany))));
        report.Value("something 4 to 14 m ahead, % of the time", Round(TimeShare.PercentOf(runs.Select(run => run.NearHalfFilled))));
        report.Value("rings a minute", Round(Minute * runs.Sum(run => run.Rings) / runs.Sum(run => run.Seconds)));
    }

    static IEnumerable<bool> Returns(RunRecord run)
        => run.Templates.Select((one, index) => run.Templates.Take(index).Any(other => other.Name == one.Name && one.Time - other.Time < Minute));

    static string Tally(IEnumerable<string> names)
        => string.Join(' ', names.CountBy(name => name).OrderByDescending(name => name.Value).Select(name => $"{name.Key}:{name.Value}"));

    static void WriteSections(IReadOnlyList<RunRecord> runs, Report report)
    {
        SectionRecord[] sections = [.. runs.SelectMany(run => run.Sections)];
        int setPieces = sections.Count(section => section.HasSetPiece);
        bool[] stays = [.. runs.SelectMany(run => run.Sections.Zip(run.Sections.Skip(1), (from, to) => from.Zone == to.Zone))];
        report.Value("set pieces", $"{setPieces} in {runs.Sum(run => run.Seconds) / Minute:0} min");
        report.Value("most sections in a row without one", runs.Max(MostSectionsWithoutSetPiece));
        report.Value("set pieces with dash pads", $"{sections.Count(section => section is { HasSetPiece: true, HasDashPad: true })} of {setPieces}");
        report.Value("sections without a capsule", $"{sections.Count(section => section.Capsules == 0)} of {sections.Length}");
        report.Value("capsules a section", Mean(sections.Select(section => section.Capsules)));
        report.Value("springs that lead to the same zone, %", Mean(stays.Select(stay => stay ? 100 : 0)));

        var byDifficulty = sections.GroupBy(section => 2 * (int)(section.Difficulty / 2)).OrderBy(group => group.Key);
        report.Value("rings a section, by difficulty", string.Join(' ', byDifficulty.Select(group => $"{group.Key}:{group.Average(section => section.Rings):0}")));
    }

    static void WriteMinutes(RunRecord[] runs, Report report)
    {
        report.Value("ground enemies, by minute", ByMinute(runs, run => run.GroundEnemies));
        report.Value("moves forced, by minute", ByMinute(runs, run => run.ForcedMoves));
        report.Value("strikes, by minute", ByMinute(runs, run => run.Strikes));
        report.Value("runs that last 3 minutes", $"{runs.Count(run => run.Deaths.FirstOrDefault(run.Seconds) >= 3 * Minute)} of {runs.Length}");
    }

    static int MostSectionsWithoutSetPiece(RunRecord run)
    {
        int most = 0;
        int inARow = 0;
        foreach (SectionRecord section in run.Sections)
        {
            inARow = section.HasSetPiece ? 0 : inARow + 1;
            most = Math.Max(most, inARow);
        }
        return most;
    }

    static string ByMinute(RunRecord[] runs, Func<RunRecord, List<double>> timesOf)
    {
        int minutes = (int)Math.Round(runs.Select(run => run.Seconds).DefaultIfEmpty().Min() / Minute);
        return string.Join(' ', Enumerable.Range(1, minutes).Select(minute => $"{runs.Average(run => InMinute(minute, timesOf(run))):0.0}"));
    }

    static int InMinute(int minute, List<double> times) => times.Count(time => (int)(time / Minute) == minute - 1);

    static double Mean(IEnumerable<int> values) => Round(values.DefaultIfEmpty().Average());

    static double Median(IEnumerable<double> values)
    {
        double[] sorted = [.. values.DefaultIfEmpty().Order()];
        return Round(sorted[sorted.Length / 2]);
    }

    static double Round(double value) => Math.Round(value, 2);
}
