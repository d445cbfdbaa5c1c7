using Microsoft.Data.Sqlite;

namespace Farlane.Services;

/// <summary>
/// Everything the servers remember. Work is done in its order on a worker, each piece in one transaction, so that no frame waits for
/// the disk or for a second device. In a script it is done before the call returns.
/// </summary>
public sealed class Database(ServiceHome home)
{
    const string FileName = "services.db", Copy = ".copy";
    const int BusySeconds = 2;

    // Result codes of SQLite.
    const int WrongStatement = 1, Corrupt = 11, BrokenConstraint = 19, NoDatabase = 26;

    readonly List<string> m_tables = [];
    readonly TaskCompletionSource m_opened = new();
    readonly Lock m_queueLock = new();
    Task? m_last;
    SqliteConnection? m_connection;
    bool m_isClosed, m_isCopyDue;

    /// <summary>"CREATE TABLE IF NOT EXISTS …", one or several. Before the services start.</summary>
    public void Define(string tables) => m_tables.Add(tables);

    /// <summary>What the work throws undoes its changes and faults the task.</summary>
    public Task<T> Ask<T>(Func<Sql, T> work) => Enqueue(() => InTransaction(work));

    /// <summary>For work that nobody waits for. A failure is logged.</summary>
    public void Post(Action<Sql> work) => Enqueue(() =>
    {
        try
        {
            return InTransaction(sql =>
            {
                work(sql);
                return true;
            });
        }
        catch (Exception fault)
        {
            ServiceLog.Fault("The services' database", fault);
            return false;
        }
    });

    /// <summary>For work that must outlast damage to the file: there is a fresh copy of it once the work is done.</summary>
    public void KeepCopy() => m_isCopyDue = true;

    internal static bool IsTrouble(Exception fault) => fault is SqliteException { SqliteErrorCode: not (WrongStatement or BrokenConstraint) };

    /// <summary>The clock's offset stays, so that time does not run back.</summary>
    internal static void Empty(Sql sql)
    {
        sql.Run("PRAGMA defer_foreign_keys = ON");
        const string Tables = "SELECT name FROM sqlite_schema WHERE type = 'table' AND name <> 'setting' AND name NOT LIKE 'sqlite%'";
        foreach (string table in sql.Rows(row => row.GetString(0), Tables))
            sql.Run($"DELETE FROM \"{table.Replace("\"", "\"\"")}\"");
    }

    internal void Open()
    {
        if (!home.IsScripted)
        {
            Task.Run(OpenOrComplain);
            return;
        }
        OpenOrComplain();
        m_last?.Wait();
    }

    internal void Close() => Enqueue(() =>
    {
        if (home.Folder is not null)
            m_connection?.Dispose();
        m_connection = null;
        m_isClosed = true;
        return true;
    }).Wait();

    Task<T> Enqueue<T>(Func<T> work)
    {
        Task<T> task;
        lock (m_queueLock)
        {
            TaskContinuationOptions where = home.IsScripted ? TaskContinuationOptions.ExecuteSynchronously : TaskContinuationOptions.None;
            m_last = task = (m_last ?? m_opened.Task).ContinueWith(_ => work(), CancellationToken.None, where, TaskScheduler.Default);
        }
        if (home.IsScripted && m_opened.Task.IsCompleted)
            Task.WaitAny(task);
        return task;
    }

    T InTransaction<T>(Func<Sql, T> work)
    {
        if (m_isClosed)
            throw new IOException("it is closed");

        // A disk that was full at the start may have room by now.
        SqliteConnection connection = m_connection ??= OpenHome();
        T result;
        using (SqliteTransaction transaction = connection.BeginTransaction(deferred: false))
        {
            result = work(new Sql(connection));
            transaction.Commit();
        }
        if (m_isCopyDue)
            MakeCopy(connection);
        return result;
    }

    void OpenOrComplain()
    {
        try
        {
            m_connection = OpenHome();
        }
        catch (Exception fault)
        {
            ServiceLog.Fault("The services' database cannot be opened", fault);
        }
        m_opened.SetResult();
    }

    SqliteConnection OpenHome()
    {
        if (home.Folder is not { } folder)
            return home.Memory ??= Connect(":memory:");
        Directory.CreateDirectory(folder);
        SqliteConnection connection = OpenFile(Path.Combine(folder, FileName));
        MakeCopy(connection);
        return connection;
    }

    SqliteConnection OpenFile(string file)
    {
        bool hasContent = new FileInfo(file) is { Exists: true, Length: > 0 };
        if (hasContent && OpenUnlessDamaged(file) is { } sound)
            return sound;

        // SQLite would play the log of the lost file into the one that takes its place.
        File.Delete($"{file}-journal");
        File.Delete($"{file}-wal");
        File.Delete($"{file}-shm");
        if (File.Exists(file + Copy))
        {
            File.Copy(file + Copy, file, overwrite: true);
            if (OpenUnlessDamaged(file) is { } restored)
                return restored;
        }
        return ConnectPrivately(file);
    }

    /// <summary>Null when it is damaged. It is then set aside.</summary>
    SqliteConnection? OpenUnlessDamaged(string file)
    {
        try
        {
            return ConnectPrivately(file);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Corrupt or NoDatabase)
        {
            File.Move(file, $"{file}.bad", overwrite: true);
            ServiceLog.Warning($"{FileName} is damaged and was set aside as {FileName}.bad: {fault.Message}");
            return null;
        }
    }

    SqliteConnection ConnectPrivately(string file)
    {
        MakePrivate(file);
        return Connect(file);
    }

    /// <summary>SQLite gives the files that it puts beside this one the same rights. On Windows the folder is private already.</summary>
    static void MakePrivate(string file)
    {
        if (OperatingSystem.IsWindows())
            return;
        File.Open(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose();
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    /// <summary>Takes the place of a damaged file at the next start.</summary>
    void MakeCopy(SqliteConnection connection)
    {
        m_isCopyDue = false;
        if (home.Folder is not { } folder)
            return;
        string copy = Path.Combine(folder, FileName + Copy), unfinished = $"{copy}.new";
        try
        {
            File.Delete(unfinished);
            MakePrivate(unfinished);
            new Sql(connection).Run("VACUUM INTO ?1", unfinished);
            File.Move(unfinished, copy, overwrite: true);
        }
        catch (Exception fault) when (fault.IsFileFault() || IsTrouble(fault))
        {
            ServiceLog.Warning($"{FileName} could not be copied: {fault.Message}");
        }
    }

    SqliteConnection Connect(string source)
    {
        // Without a pool, closing frees the file.
        var settings = new SqliteConnectionStringBuilder { DataSource = source, Pooling = false, DefaultTimeout = BusySeconds };
        var connection = new SqliteConnection(settings.ToString());
        try
        {
            connection.Open();
            var sql = new Sql(connection);

            // Not WAL, which maps its index into memory: on a full disk, btrfs then ends the game without a word. Older profiles are still in
            // that mode, and open without the index as long as nobody else may. FULL, since what was paid must outlast a power cut.
            sql.Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = TRUNCATE; PRAGMA locking_mode = NORMAL; PRAGMA synchronous = FULL");
            if (sql.Text("PRAGMA quick_check(1)") is { } finding and not "ok")
                throw new SqliteException(finding, Corrupt);
            sql.Run("PRAGMA foreign_keys = ON");
            sql.Run($"BEGIN IMMEDIATE; {string.Join(";\n", m_tables)}; PRAGMA user_version = 1; COMMIT");
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }
}
