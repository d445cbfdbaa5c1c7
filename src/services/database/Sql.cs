using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Farlane.Services;

/// <summary>The database inside one transaction. Values reach a statement as ?1, ?2, … and never as part of its text.</summary>
public sealed class Sql
{
    readonly SqliteConnection m_connection;

    internal Sql(SqliteConnection connection) => m_connection = connection;

    /// <summary>Answers how many rows it changed.</summary>
    public int Run(string statement, params object?[] values)
    {
        using SqliteCommand command = Command(statement, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The first column of the first row; null when there is none.</summary>
    public string? Text(string query, params object?[] values) => First(query, values)?.ToString();

    /// <inheritdoc cref="Text"/>
    public long? Number(string query, params object?[] values)
        => First(query, values) is { } value ? Convert.ToInt64(value, CultureInfo.InvariantCulture) : null;

    public List<T> Rows<T>(Func<SqliteDataReader, T> read, string query, params object?[] values)
    {
        using SqliteCommand command = Command(query, values);
        using SqliteDataReader row = command.ExecuteReader();
        List<T> rows = [];
        while (row.Read())
            rows.Add(read(row));
        return rows;
    }

    /// <summary>Null when there is none.</summary>
    public T? Row<T>(Func<SqliteDataReader, T> read, string query, params object?[] values) where T : class
        => Rows(read, query, values).FirstOrDefault();

    object? First(string query, object?[] values)
    {
        using SqliteCommand command = Command(query, values);
        return command.ExecuteScalar() is { } value and not DBNull ? value : null;
    }

    SqliteCommand Command(string text, object?[] values)
    {
        SqliteCommand command = m_connection.CreateCommand();
        command.CommandText = text;
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"?{i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
