/*
 * Lists the courier files once in Start and shows them page by page. ShowPage destroys the figures
 * of the last page, places the next ones and plays the current clip on them; Step turns key
 * presses into calls of ShowPage and Play. Page and clip numbers may run past either end, since
 * Around wraps them.
 */
namespace Farlane.Game;

/// <summary>The couriers in rows, all in one clip. Left and right turn the page, up and down choose the clip.</summary>
public sealed class CourierGallery : Component
{
    /// <summary>
    /// The closing slash counts: Start cuts off this many characters, so "prefabs/couriers/abc.xml"
    /// becomes "abc".
    /// </summary>
    const string Folder = "prefabs/couriers/";

    [Authored] int m_columns = 7;
    [Authored] int m_rows = 3;
    [Authored] Vector2 m_spacing = new(1.7f, 2.2f);
    [Authored] float m_yaw = 160;

    readonly List<ClipPlayer> m_shown = [];
    string[] m_names = [];
    int m_page;
    int m_clip;

    int PerPage => m_columns * m_rows;

    public void ShowPage(int page)
    {
        foreach (ClipPlayer player in m_shown)
            player.Object.Destroy();
        m_shown.Clear();
        // Rounds the number of pages up: with 21 figures to a page, 22 names make (22 + 20) / 21 =
        // 2 pages.
        m_page = Around(page, (m_names.Length + PerPage - 1) / PerPage);
        foreach (string name in m_names.Skip(m_page * PerPage).Take(PerPage))
            Place(name);
        Play(m_clip);
    }

    /// <summary>Every courier of the page in another clip, from the given one on.</summary>
    public void PlayEachAnother(int first)
    {
        // Leaves m_clip alone, so the next page or clip change puts all figures back into one
        // clip.
        for (int i = 0; i < m_shown.Count; i++)
            Play(m_shown[i], first + i);
    }

    public void Play(int clip)
    {
        // Kept unwrapped, because each figure wraps it by its own number of clips.
        m_clip = clip;
        foreach (ClipPlayer player in m_shown)
            Play(player, clip);
    }

    protected override void Start()
    {
        m_names = [.. Loop.Doors.Files.List(Folder).Select(file => file[Folder.Length..^".xml".Length])];
        ShowPage(0);
    }

    protected override void Step()
    {
        // Both keys at once cancel out to 0 and turn nothing.
        if (Pressed(Key.Left, Key.Right) is not 0 and var pages)
            ShowPage(m_page + pages);
        if (Pressed(Key.Up, Key.Down) is not 0 and var clips)
            Play(m_clip + clips);
    }

    void Place(string name)
    {
        // The count is the index of the figure about to be added, so the Add has to come last.
        // With 7 columns and 3 rows, figure 0 stands at (-3, 2), top left, and figure 20 at (3,
        // 0), before spacing.
        var cell = new Vector2(m_shown.Count % m_columns - (m_columns - 1) / 2f, m_rows - 1 - m_shown.Count / m_columns);
        var place = new Vector3(cell * m_spacing, 0);
        SceneObject figure = Assets.Load<SceneObject>($"characters/{name}").Copy(Transform.ToWorld(place), Maths.Around(Vector3.UnitY, m_yaw), Object);
        m_shown.Add(figure.Need<ClipPlayer>());
    }

    static void Play(ClipPlayer player, int clip)
    {
        ClipState state = player.States[Around(clip, player.States.Count)];
        state.Outside = Clip.Wrap.Loop;
        player.Play(state.Name);
    }

    static int Pressed(Key back, Key on) => (Input.IsPressed(on) ? 1 : 0) - (Input.IsPressed(back) ? 1 : 0);

    /// <summary>
    /// The remainder takes the sign of the index, so -1 of 5 gives -1, then 4 once the count is
    /// added. The count must not be 0.
    /// </summary>
    static int Around(int index, int count) => (index % count + count) % count;
}
