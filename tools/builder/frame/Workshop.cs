using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Farlane.Builder;

/// <summary>Keeps build/content true to the jobs: runs those that are out of date and removes what none of them makes.</summary>
sealed class Workshop(string project, TextWriter log)
{
    /// <summary>What a job made, and from what.</summary>
    sealed record Receipt(string Fingerprint, string[] Files);

    readonly string m_content = Path.Combine(project, "build", "content");
    readonly string m_receipts = Path.Combine(project, "build", "receipts");
    readonly Fingerprints m_fingerprints = new(project);
    readonly ConcurrentDictionary<string, string> m_makerOfFile = [];
    int m_made;
    int m_failed;

    /// <summary>A stage may read what earlier ones made. False when a job failed; the others of its stage have had their turn then.</summary>
    public bool Run(params IEnumerable<Job>[] stages)
    {
        Directory.CreateDirectory(m_content);
        using FileStream turn = WaitForTurn();
        var watch = Stopwatch.StartNew();
        foreach (IEnumerable<Job> jobs in stages)
        {
            Attempt("the list of jobs", () => RunSideBySide([.. jobs]));
            if (m_failed > 0)
                return false;
        }
        RemoveStrays();
        if (m_made > 0)
            log.WriteLine($"content: {m_made} jobs done in {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }

    void RunSideBySide(Job[] jobs) => Parallel.ForEach(
        Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering),
        new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
        job => Attempt(job.Name, () => Claim(job, Current(job) ?? Make(job))));

    /// <summary>Errors stand in the form that build tools and editors take up.</summary>
    void Attempt(string what, Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault)
        {
            Interlocked.Increment(ref m_failed);
            log.WriteLine(fault.GetBaseException() is RecipeError error
                ? $"{error.Place}: error : {error.Message}"
                : $"{what}: error : {fault.ToString().ReplaceLineEndings(" ")}");
        }
    }

    Receipt? Current(Job job)
    {
        if (!File.Exists(ReceiptFile(job)))
            return null;
        Receipt? receipt = JsonSerializer.Deserialize<Receipt>(File.ReadAllText(ReceiptFile(job)));
        bool isCurrent = receipt?.Fingerprint == m_fingerprints.Of(job.Inputs)
            && receipt.Files.All(file => File.Exists(Path.Combine(m_content, file)));
        return isCurrent ? receipt : null;
    }

    /// <summary>There is no receipt while the job runs, so one that is broken off counts as not done.</summary>
    Receipt Make(Job job)
    {
        string file = ReceiptFile(job);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Delete(file);
        string fingerprint = m_fingerprints.Of(job.Inputs);
        var output = new Output(m_content);
        job.Make(output);
        var receipt = new Receipt(fingerprint, [.. output.Files]);
        File.WriteAllText(file + ".new", JsonSerializer.Serialize(receipt));
        File.Move(file + ".new", file);
        Interlocked.Increment(ref m_made);
        return receipt;
    }

    void Claim(Job job, Receipt receipt)
    {
        foreach (string file in receipt.Files)
            if (!m_makerOfFile.TryAdd(file, job.Name))
                throw new RecipeError(file, 0, $"both {m_makerOfFile[file]} and {job.Name} make it");
    }

    void RemoveStrays()
    {
        foreach (string path in Directory.GetFiles(m_content, "*", SearchOption.AllDirectories))
            if (!m_makerOfFile.ContainsKey(Path.GetRelativePath(m_content, path).Replace('\\', '/')))
                File.Delete(path);
    }

    string ReceiptFile(Job job) => Path.Combine(m_receipts, job.Name + ".json");

    /// <summary>Game and tests may be built at the same moment.</summary>
    FileStream WaitForTurn()
    {
        while (true)
        {
            try
            {
                return File.Open(m_content + ".lock", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (File.Exists(m_content + ".lock"))
            {
                Thread.Sleep(100);
            }
        }
    }
}
