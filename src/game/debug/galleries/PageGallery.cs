namespace Farlane.Game;

/// <summary>Shows each template of <c>prefabs/pages</c> as it is drawn, without the logic that fills it. Left and right turn the pages, up and down the language.</summary>
public sealed class PageGallery : Component
{
    const string Folder = "prefabs/pages/";

    /// <summary>Of the game's components only those stay that are part of a page's look.</summary>
    static readonly Type[] s_looks =
    [
        typeof(MeshEffect), typeof(QVPop), typeof(QVSlideAnimator), typeof(QVSimpleUIEffects), typeof(MenuSpriteRotate), typeof(MenuSpriteRotateNegative),
        typeof(MenuObjectBobble), typeof(MoveTweenObject), typeof(MenuRewardParticleEffect), typeof(ConvertDigitsToImages), typeof(ProgressBarRectMaskFill),
        typeof(InLandscape),
    ];

    [Authored] SceneObject m_pageGround = null!;

    /// <summary>The pages that lie on the page ground, below the ring bar; all others lie over the world.</summary>
    [Authored] List<string> m_groundedPages = [];

    /// <summary>Inactive, so that a copy can lose its logic before it wakes.</summary>
    [Authored] SceneObject m_wings = null!;

    readonly List<SceneObject> m_shown = [];
    string[] m_pages = [];
    int m_index;

    public void Show(string page)
    {
        m_index = Array.IndexOf(m_pages, page);
        m_shown.ForEach(shown => shown.Destroy());
        m_shown.Clear();
        bool isGrounded = m_groundedPages.Contains(page);
        m_pageGround.Active = isGrounded;
        Add(page);
        if (isGrounded && !page.Contains("leaderboard"))
            Add("s_overlay_ring_bar");
    }

    protected override void Start()
    {
        QVLanguage.Start();
        m_pages = [.. Loop.Doors.Files.List(Folder.TrimEnd('/')).Select(file => file[Folder.Length..^".xml".Length])];
        Show(m_pages[0]);
    }

    protected override void Step()
    {
        if (Pressed(Key.Left, Key.Right) is not 0 and int turn)
            Show(m_pages[(m_index + turn + m_pages.Length) % m_pages.Length]);
        if (Pressed(Key.Up, Key.Down) is not 0 and int change)
            LanguageGallery.Turn(change);
    }

    static int Pressed(Key back, Key on) => Input.IsPressed(on) ? 1 : Input.IsPressed(back) ? -1 : 0;

    static bool IsLook(Component component)
        => component.GetType().Assembly == typeof(Component).Assembly ? component is not Raycaster : s_looks.Any(look => look.IsInstanceOfType(component));

    void Add(string page)
    {
        SceneObject copy = Assets.Load<SceneObject>($"pages/{page}").Copy(m_wings);
        foreach (Component component in copy.GetAll<Component>(Reach.AllChildren).ToArray())
            if (!IsLook(component))
                component.Destroy();
        copy.MoveTo(Object, keepPose: false);
        m_shown.Add(copy);
    }
}
