using Microsoft.Data.Sqlite;

namespace Farlane.Services;

/// <summary>
/// Everything the servers remember. Work is done in its order on a worker, each piece in one transaction, so that no frame waits for
/// the disk or for a second device. In a script it is done before the call returns.
/// </summary>
public sealed class Database(ServiceHome home)
{
    const string FileName = "services.db";
    const int BusySeconds = 2;

    // Result codes of SQLite.
    const int WrongStatement = 1, Corrupt = 11, BrokenConstraint = 19, NoDatabase = 26;

    readonly List<string> m_tables = [];
    readonly TaskCompletionSource m_opened = new();
    readonly Lock m_queueLock = new();
    Task? m_last;
    SqliteConnection? m_connection;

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
        SqliteConnection connection = m_connection ?? throw new IOException("it is not open");
        using SqliteTransaction transaction = connection.BeginTransaction(deferred: false);
        T result = work(new Sql(connection));
        transaction.Commit();
        return result;
    }

    void OpenOrComplain()
    {
        try
        {
            m_connection = home.Folder is { } folder ? OpenFile(folder) : home.Memory ??= Connect(":memory:");
        }
        catch (Exception fault)
        {
            ServiceLog.Fault("The services' database cannot be opened", fault);
        }
        m_opened.SetResult();
    }

    SqliteConnection OpenFile(string folder)
    {
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, FileName);
        try
        {
            return Connect(file);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is Corrupt or NoDatabase)
        {
            File.Move(file, $"{file}.bad", overwrite: true);
            File.Delete($"{file}-wal");
            File.Delete($"{file}-shm");
            ServiceLog.Warning($"{FileName} is damaged and was set aside as {FileName}.bad: {fault.Message}");
            return Connect(file);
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
            if (sql.Text("PRAGMA quick_check(1)") is { } finding and not "ok")
                throw new SqliteException(finding, Corrupt);
            sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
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
