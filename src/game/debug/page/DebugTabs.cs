namespace Farlane.Game;

/// <summary>
/// Gathers the sections of the debug page and makes a tab for each name among them. Every prefab whose file name begins with
/// "debug_section" joins by itself, so a subsystem adds its cheats from its own folder.
/// </summary>
public sealed class DebugTabs : Component
{
    const string Folder = "prefabs";
    const string SectionFiles = "debug_section";

    /// <summary>An inactive button; the tabs stand beside it.</summary>
    [Authored] QVButton m_pattern = null!;
    [Authored] Sprite m_chosenFace = null!;
    [Authored] ScrollView m_view = null!;

    readonly Dictionary<string, QVButton> m_tabs = [];
    DebugSection[] m_sections = [];

    public void Choose(string tab)
    {
        foreach (DebugSection section in m_sections)
            section.Object.Active = section.Tab == tab;
        foreach ((string name, QVButton button) in m_tabs)
            button.Need<Image>().Sprite = name == tab ? m_chosenFace : m_pattern.Need<Image>().Sprite;
        m_view.Place = Vector2.UnitY;
    }

    protected override void Start()
    {
        SceneObject content = m_view.Content!.Object;
        foreach (string file in Loop.Doors.Files.List(Folder).Where(file => Path.GetFileName(file).StartsWith(SectionFiles)).Order())
            Add(file[(Folder.Length + 1)..^".xml".Length], content);
        m_sections = content.GetAll<DebugSection>(Reach.AllChildren).ToArray();
        bool hasServices = Loop.Doors.Platform.Sdk<ISwitchboard>() is not null;
        foreach (string tab in m_sections.Where(section => hasServices || !section.NeedsServices).Select(section => section.Tab).Distinct())
            m_tabs[tab] = DebugButtons.Copy(m_pattern, tab, () => Choose(tab));
        Choose(m_sections[0].Tab);
    }

    /// <summary>One with a mistake in it leaves the others standing.</summary>
    static void Add(string section, SceneObject content)
    {
        try
        {
            Assets.Load<SceneObject>(section).Copy(content);
        }
        catch (ContentError mistake)
        {
            Log.Error(mistake.Message);
        }
    }
}
