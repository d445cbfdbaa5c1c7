namespace Farlane.Game;

/// <summary>Values by name: the settings of a section, or one of its rows.</summary>
public class TableRecord(TableCell line)
{
    readonly Dictionary<string, TableCell> m_cells = [];

    public TableCell this[string name] => m_cells.TryGetValue(name, out TableCell cell) ? cell : throw Error($"{name} is missing");

    public bool Has(string name) => m_cells.ContainsKey(name);

    /// <summary>For a column that is a switch: whether it holds that word.</summary>
    public bool Says(string name, string word) => Has(name) && this[name].Text == word;

    public T Get<T>(string name) => this[name].As<T>();

    public T[] GetList<T>(string name) => [.. this[name].Split(',').Select(item => item.As<T>())];

    public ContentError Error(string problem) => line.Error(problem);

    internal void Set(string name, TableCell value)
    {
        if (value.Text != "-" && !m_cells.TryAdd(name, value))
            throw value.Error($"{name} is given twice");
    }

    /// <summary>A setting holds for every row that does not say otherwise; "{column}" in it is taken from the row.</summary>
    internal void Inherit(TableRecord settings)
    {
        KeyValuePair<string, TableCell>[] own = [.. m_cells];
        foreach ((string name, TableCell setting) in settings.m_cells)
        {
            string text = own.Aggregate(setting.Text, (filled, column) => filled.Replace($"{{{column.Key}}}", column.Value.Text));
            m_cells.TryAdd(name, setting with { Text = text });
        }
    }
}
