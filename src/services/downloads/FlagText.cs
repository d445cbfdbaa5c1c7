namespace Farlane.Services;

/// <summary>A text of "[root]" and "key = value" lines in which each root stands once, since the game reads only the first of a name.</summary>
public sealed class FlagText
{
    readonly OrderedDictionary<string, List<string>> m_roots = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Drops every line of the key in that root, and adds one at its end unless the value is null.</summary>
    public void Set(string root, string key, string? value)
    {
        List<string> lines = LinesOf(root);
        lines.RemoveAll(line => IsOf(line, key));
        if (value is not null)
            lines.Add($"{key} = {value}");
    }

    public bool Has(string root, string key) => m_roots.TryGetValue(root, out List<string>? lines) && lines.Exists(line => IsOf(line, key));

    public override string ToString()
        => string.Concat(m_roots.SelectMany(root => root.Value.Prepend($"[{root.Key}]")).Select(line => line + "\n"));

    internal void Append(string text)
    {
        List<string>? root = null;
        foreach (string line in text.TrimStart('\uFEFF').Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line is ['[', .. var name, ']'])
                root = LinesOf(name.Trim());
            else if (line[0] != '#')
                root?.Add(line);
        }
    }

    static bool IsOf(string line, string key) => line.Split('(', '=')[0].Trim().Equals(key, StringComparison.OrdinalIgnoreCase);

    List<string> LinesOf(string root)
    {
        m_roots.TryAdd(root, []);
        return m_roots[root];
    }
}
