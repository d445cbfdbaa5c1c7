namespace Farlane.Game;

/// <summary>
/// A file of content/tables. "[name]" opens a section. In it stand settings, "name = value", then the names of the columns, then
/// one row a line. Two blanks or a tab part the columns, commas the items of a list, and "-" is nothing.
/// </summary>
public sealed class Table
{
    readonly List<TableSection> m_sections = [];
    readonly string m_file;

    public Table(string file, string text)
    {
        m_file = file;
        int number = 0;
        foreach (string written in text.Split('\n'))
            Add(new TableCell(file, ++number, written.Trim()));
    }

    public IReadOnlyList<TableSection> Sections => m_sections;

    public TableSection this[string name] => Find(name) ?? throw new ContentError($"{m_file}: there is no [{name}]");

    public static Table Read(string name)
    {
        string file = $"tables/{name}.txt";
        if (!Loop.Doors.Files.Exists(file))
            throw new ContentError($"{file} is missing");
        return new Table(file, Loop.Doors.Files.ReadText(file));
    }

    TableSection? Find(string name) => m_sections.Find(section => section.Name == name);

    void Add(TableCell line)
    {
        if (line.Text.Length == 0 || line.Text.StartsWith('#'))
            return;
        if (line.Text.StartsWith('['))
            Open(line);
        else if (m_sections.Count > 0)
            m_sections[^1].Add(line);
        else
            throw line.Error("a [section] must come first");
    }

    void Open(TableCell heading)
    {
        if (!heading.Text.EndsWith(']'))
            throw heading.Error("the ] is missing");
        string name = heading.Text[1..^1];
        if (Find(name) is not null)
            throw heading.Error($"there is a [{name}] already");
        m_sections.Add(new TableSection(name, heading));
    }
}
