namespace Farlane.Game;

/// <summary>The scenery templates of one zone, which lie below world/ZONE.</summary>
sealed class ZoneScenery
{
    const string Templates = "prefabs/", Ending = ".xml";
    const int CornersAtOnce = 5_000;

    readonly string m_folder;
    readonly Dictionary<string, Arrangement> m_read = [];
    readonly Queue<string> m_unreadMeshes, m_unread;
    readonly string[] m_straights, m_banks;

    public ZoneScenery(string zone)
    {
        m_folder = $"world/{zone}/";
        m_unreadMeshes = new(Loop.Doors.Files.List($"meshes/{m_folder}").Select(file => m_folder + Path.GetFileNameWithoutExtension(file)));
        m_unread = new(Loop.Doors.Files.List(Templates + m_folder[..^1]).Select(file => file[(Templates.Length + m_folder.Length)..^Ending.Length]));
        (m_straights, m_banks) = (Numbered("straight_"), Numbered("bank_"));
    }

    public Arrangement this[string name] => m_read.TryGetValue(name, out Arrangement? known) ? known : m_read[name] = new Arrangement(Template(name));

    public SceneObject Template(string name) => Assets.Load<SceneObject>(m_folder + name);

    /// <summary>The modules of a straight follow each other in a circle.</summary>
    public Arrangement Straight(int number) => InCircle(m_straights, number);

    public Arrangement Bank(int number) => InCircle(m_banks, number);

    /// <summary>Reads some meshes, or one more template, so that all are there before they come into sight and no frame reads much.</summary>
    /// <returns>False when nothing was left.</returns>
    public bool ReadAhead()
    {
        if (m_unreadMeshes.Count > 0)
        {
            for (int corners = 0; corners < CornersAtOnce && m_unreadMeshes.TryDequeue(out string? mesh);)
                corners += Assets.Load<Mesh>(mesh).Vertices.Length;
            return true;
        }
        if (!m_unread.TryDequeue(out string? name))
            return false;
        _ = this[name];
        return true;
    }

    Arrangement InCircle(string[] names, int number) => this[names[(number % names.Length + names.Length) % names.Length]];

    string[] Numbered(string start)
    {
        int count = m_unread.Count(name => name.StartsWith(start, StringComparison.Ordinal));
        return count > 0 ? [.. Enumerable.Range(0, count).Select(number => start + number)] : throw new ContentError($"no template {m_folder}{start}0");
    }
}
