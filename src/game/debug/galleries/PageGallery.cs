namespace Farlane.Game;

/// <summary>
/// Shows each template that has a canvas as it is drawn, without the logic that fills it. Left and right turn the pages,
/// up and down the language.
/// </summary>
public sealed class PageGallery : Component
{
    const string Folder = "prefabs/";

    /// <summary>Of the game's components only those stay that are part of a page's look.</summary>
    static readonly Type[] s_looks =
    [
        typeof(MeshEffect), typeof(QVPop), typeof(QVSlideAnimator), typeof(QVSimpleUIEffects), typeof(MenuSpriteRotate), typeof(MenuSpriteRotateNegative),
        typeof(MenuObjectBobble), typeof(MoveTweenObject), typeof(MenuRewardParticleEffect), typeof(ConvertDigitsToImages), typeof(ProgressBarRectMaskFill),
        typeof(LandscapeModeModifier), typeof(FitInWindow),
    ];

    [Authored] SceneObject m_pageGround = null!;

    /// <summary>The pages that lie on the page ground, below the ring bar; all others lie over the world.</summary>
    [Authored] List<string> m_groundedPages = [];

    /// <summary>Inactive, so that a copy can lose its logic before it wakes.</summary>
    [Authored] SceneObject m_wings = null!;

    readonly List<SceneObject> m_shown = [];
    int m_index;

    public string[] Pages { get; private set; } = [];

    /// <summary>By the template's name or the end of its path.</summary>
    public void Show(string page)
    {
        m_index = Array.IndexOf(Pages, Find(page));
        m_shown.ForEach(shown => shown.Destroy());
        m_shown.Clear();
        bool isGrounded = m_groundedPages.Contains(Path.GetFileName(page));
        m_pageGround.Active = isGrounded;
        Add(page);
        if (isGrounded && !page.Contains("leaderboard"))
            Add("s_overlay_ring_bar");
    }

    protected override void Start()
    {
        QVLanguage.Start();
        Pages = [.. Loop.Doors.Files.List(Folder.TrimEnd('/')).Select(file => file[Folder.Length..^".xml".Length]).Where(IsPage)];
        Show(Pages[0]);
    }

    protected override void Step()
    {
        if (Pressed(Key.Left, Key.Right) is not 0 and int turn)
            Show(Pages[(m_index + turn + Pages.Length) % Pages.Length]);
        if (Pressed(Key.Up, Key.Down) is not 0 and int change)
            LanguageGallery.Turn(change);
    }

    static int Pressed(Key back, Key on) => Input.IsPressed(on) ? 1 : Input.IsPressed(back) ? -1 : 0;

    static bool IsLook(Component component)
        => component.GetType().Assembly == typeof(Component).Assembly ? component is not Raycaster : s_looks.Any(look => look.IsInstanceOfType(component));

    static bool IsPage(string template) => Assets.Load<SceneObject>(template).Get<Canvas>() is not null;

    string Find(string page) => Pages.First(template => $"/{template}".EndsWith($"/{page}", StringComparison.Ordinal));

    void Add(string page)
    {
        SceneObject copy = Assets.Load<SceneObject>(Find(page)).Copy(m_wings);
        foreach (Component component in copy.GetAll<Component>(Reach.AllChildren).ToArray())
            if (!IsLook(component))
                component.Destroy();
        copy.MoveTo(Object, keepPose: false);
        m_shown.Add(copy);
    }
}
