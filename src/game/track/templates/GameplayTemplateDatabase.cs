/*
 * Reads the templates once, in Wake, and answers from that list by name, by group or in file
 * order. Until then the list is empty, so a lookup by name throws and the others find nothing.
 */
namespace Farlane.Game;

/// <summary>All gameplay templates, in the order of their file.</summary>
public sealed class GameplayTemplateDatabase : MonoSingleton<GameplayTemplateDatabase>, IEnumerable<GameplayTemplate>
{
    public const string File = "track/templates.txt";

    IReadOnlyList<GameplayTemplate> m_templates = [];

    /// <summary>
    /// Names are compared exactly, and the first match in file order wins if a name occurs twice.
    /// </summary>
    public GameplayTemplate this[string name]
        => m_templates.FirstOrDefault(template => template.Name == name)
            ?? throw new ContentError($"{File}: there is no template {name}");

    public static IReadOnlyList<GameplayTemplate> Load() => [.. TrackBlock.ReadAll(File, "template").Select(TemplateReader.Read)];

    public IEnumerable<GameplayTemplate> InGroup(GameplayTemplate.Group group) => m_templates.Where(template => template.ContainsGroup(group));

    public int GetCountOfTemplatesForGroupID(GameplayTemplate.Group id) => InGroup(id).Count();

    public IEnumerator<GameplayTemplate> GetEnumerator() => m_templates.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void Wake()
    {
        base.Wake();
        m_templates = Load();
    }
}
