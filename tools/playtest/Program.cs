/*
 * Reads the options and the script, plays them here or through a Batch, and exits with 2 for an
 * unusable command line or script, 1 for errors or flaws, and 0 otherwise.
 */
using Farlane.Playtest;

Options options;
Script script;
try
{
    options = Options.Parse(args);
    script = Script.Read(options.Script);
}
catch (Exception problem) when (problem is FormatException or IOException)
{
    Console.Error.WriteLine($"{problem.Message}\n{Options.Usage}");
    return 2;
}

using var report = new Report(Console.OpenStandardOutput(), options.IsQuiet);
try
{
    // The first that applies wins, so seeds go before kills. A single proofreading language needs
    // no batch: the session takes it from the options.
    if (options.Seeds > 0)
        new Batch(options, report).PlaySeeds();
    else if (options.Kills > 0)
        new Batch(options, report).Kill();
    else if (options.Proofread.Length > 1)
        new Batch(options, report).Proofread();
    else
        Play();
}
catch (Farlane.Window.NoDisplayException problem)
{
    report.Error(problem.Message);
}
return report.Errors + report.Flaws == 0 ? 0 : 1;

void Play()
{
    using var session = new Session(options, report);
    new Director(session).Play(script);
}
