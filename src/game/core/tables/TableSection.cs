/*
 * Collects the lines of one section in file order and decides by its state what each one is. Until
 * the columns are known, a line with an equals sign is a setting and the first line without one
 * names the columns; from then on each line is a row. A row is completed from the settings as it
 * is added, which works because no setting can follow the columns.
 */
using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>A section of a <see cref="Table"/>. Its own values are its settings.</summary>
public sealed partial class TableSection(string name, TableCell heading) : TableRecord(heading)
{
    readonly List<TableRecord> m_rows = [];

    public string Name => name;
    public IReadOnlyList<string> Columns { get; private set; } = [];
    public IReadOnlyList<TableRecord> Rows => m_rows;

    internal void Add(TableCell line)
    {
        // This test comes first so that a row may hold an equals sign. Split stops at two parts,
        // so "a = b = c" sets a to "b = c".
        if (Columns.Count > 0)
            AddRow(line);
        else if (line.Text.Split('=', 2, StringSplitOptions.TrimEntries) is [string setting, string value])
            Set(setting, line with { Text = value });
        else
            Columns = BetweenColumns().Split(line.Text);
    }

    /// <summary>
    /// A single space parts nothing, so a value such as "Ring Bundle 1" stays whole.
    /// </summary>
    [GeneratedRegex(@"\s{2,}|\t")]
    private static partial Regex BetweenColumns();

    void AddRow(TableCell line)
    {
        string[] values = BetweenColumns().Split(line.Text);
        if (values.Length != Columns.Count)
            throw line.Error($"{values.Length} values stand under {Columns.Count} columns");
        var row = new TableRecord(line);
        foreach ((string column, string value) in Columns.Zip(values))
            row.Set(column, line with { Text = value });
        // Needs the row's own cells in place: Inherit fills "{column}" from them and adds only
        // names that are missing. A "-" was not stored, so a setting of that name shows through.
        row.Inherit(this);
        m_rows.Add(row);
    }
}
