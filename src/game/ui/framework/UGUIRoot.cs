namespace Farlane.Game;

/// <summary>
/// What pages, dialogs and overlays share. A root lives as long as the game and is only shown and hidden: its own object stays
/// active, while what it holds sleeps until the first showing. Overrides call the base first.
/// </summary>
public abstract class UGUIRoot : PageComponent, IPreloader
{
    [Authored] protected string m_identifier = "";
    [Authored] protected CallbackList m_onShow = new();
    [Authored] protected CallbackList m_onShowComplete = new();
    [Authored] protected CallbackList m_onHide = new();
    [Authored] protected CallbackList m_onHideComplete = new();

    /// <summary>Active only while the root is open. Without a list it is every child that the file leaves active.</summary>
    [Authored] protected List<SceneObject> m_objectsToActivate = [];
    [Authored] protected List<NamedReference> m_namedReferences = [];

    /// <summary>For those that open in the middle of a run or hold many pictures: their pictures are drawn behind the loading screen.</summary>
    [Authored] bool m_isPreloaded;

    OpenState m_OpenState;
    Canvas m_canvas = null!;
    CanvasScaler m_cancasScaler = null!;
    CanvasGroup? m_safeZone;
    Raycaster[] m_raycasters = [];
    bool m_init;

    public enum OpenState
    {
        Hidden,
        Opening,
        Showing,
        Closing,
    }

    public string Identifier => m_identifier;
    public CanvasGroup PageCanvasGroup { get; private set; } = null!;
    public bool IsHidden => m_OpenState == OpenState.Hidden;
    public bool IsShowing => m_OpenState == OpenState.Showing;
    public bool CheckOpenStateOpening => m_OpenState == OpenState.Opening;

    public virtual IEnumerator Preload()
    {
        if (!m_isPreloaded)
            yield break;
        m_canvas.Prepare();
        yield return null;
    }

    protected override void Wake() => Initialise();

    protected override void Start() => BuildSafeZone();

    public virtual void Show(object? parameters)
    {
        Initialise();
        SetCanvasActive(true);
        m_OpenState = OpenState.Opening;
        SetObjectsActive(true);
        m_onShow.Run();
        ShowComplete();
    }

    public virtual void ShowComplete()
    {
        m_OpenState = OpenState.Showing;
        SetInteractable(true);
        m_onShowComplete.Run();
        SetRaycastersActive(true);
    }

    /// <summary>Leaves the way it came: each kind of root goes through its stack.</summary>
    public virtual void Close() => Hide();

    public virtual void Hide()
    {
        m_OpenState = OpenState.Closing;
        m_onHide.Run();
        SetInteractable(false);
        HideComplete();
        SetRaycastersActive(false);
        SetCanvasActive(false);
    }

    public virtual void HideComplete()
    {
        SetObjectsActive(false);
        m_onHideComplete.Run();
        m_OpenState = OpenState.Hidden;
    }

    public void SetInteractable(bool interactable) => PageCanvasGroup.IsInteractable = interactable;

    /// <summary>Draws what it holds so many units off its place, and so many more at the foot of the window.</summary>
    public virtual void Shift(Vector2 units, Vector2 moreAtFoot)
    {
        m_safeZone?.Shift = units;
        m_safeZone?.FootShift = moreAtFoot;
    }

    public void SetOrderCanvas(int index) => m_canvas.Order = index;

    public void SetObjectsActive(bool active)
    {
        foreach (SceneObject part in m_objectsToActivate)
            part.Active = active;
    }

    public void SetRaycastersActive(bool active)
    {
        foreach (Raycaster raycaster in m_raycasters)
            raycaster.Enabled = active;
    }

    public SceneObject? GetNamedReference(string? referenceName)
    {
        foreach (NamedReference reference in m_namedReferences)
            if (referenceName != "" && reference.m_referenceName == referenceName)
                return reference.m_referenceValue;
        return null;
    }

    /// <summary>Two roots have one identifier; the first keeps it.</summary>
    internal void ReportTwinOf(UGUIRoot first, string identifier) => Log.Mistake($"\"{identifier}\" is taken by {first.Object.Source}", Object.Source);

    void Initialise()
    {
        if (m_init)
            return;
        m_init = true;
        m_canvas = Need<Canvas>();
        m_cancasScaler = Need<CanvasScaler>();
        PageCanvasGroup = Need<CanvasGroup>();
        m_raycasters = Object.GetAll<Raycaster>(Reach.AllChildren).ToArray();
        if (m_objectsToActivate.Count == 0)
            m_objectsToActivate = [.. Object.Children.Where(child => child.Active)];
        SetRaycastersActive(false);
        SetObjectsActive(false);
        SetCanvasActive(false);
    }

    void SetCanvasActive(bool active)
    {
        m_cancasScaler.Enabled = active;
        m_canvas.Enabled = active;
    }

    /// <summary>Keeps the content off notches. From here on paths from the root lead through "SafeZone".</summary>
    void BuildSafeZone()
    {
        if (Get<SetCanvasBounds>(Reach.AllChildren) is not null)
            return;
        SceneObject[] content = [.. Object.Children.Where(child => child.Tag != Tags.OutsideSafeZone)];

        // Where the content began, so that a veil that stood before it stays behind it.
        var zone = new SceneObject("SafeZone", Object) { Place = content.FirstOrDefault()?.Place ?? 0 };
        RectTransform rect = zone.Add<RectTransform>();
        rect.Anchors = new Vector4(0, 0, 1, 1);
        rect.SizeDelta = Vector2.Zero;
        foreach (SceneObject child in content)
            child.MoveTo(zone, keepPose: false);
        zone.Add<SetCanvasBounds>();
        m_safeZone = zone.Add<CanvasGroup>();

        // Dialogs lie above the banners.
        if (this is not DialogRoot)
            zone.Add<RoomForBanners>();
    }
}
