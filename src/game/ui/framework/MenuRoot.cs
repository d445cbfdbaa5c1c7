namespace Farlane.Game;

/// <summary>A page: one whole screen, which the <see cref="MenuStack"/> finds by its <see cref="MenuEnums"/>.</summary>
public class MenuRoot : UGUIRoot
{
    [Authored] protected MenuEnums m_enumID;
    [Authored] protected bool m_BackgroundEnabled;
    [Authored] protected List<string> m_OverlaysEnabled = [];

    public MenuEnums EnumIdentifier => m_enumID;

    /// <summary>It stands on the shared background; without it the world shows through.</summary>
    public bool BackgroundNeeded => m_BackgroundEnabled;

    /// <summary>Identifiers of the overlays that come and go with it.</summary>
    public List<string> OverlaysEnabled => m_OverlaysEnabled;

    protected override void Start()
    {
        base.Start();
        if (m_enumID != MenuEnums.none)
            MenuSceneRegistrar.RegisterAvailableMenu(m_enumID, this);
    }

    /// <summary>Whether the back key leads back from here.</summary>
    public virtual bool IsBackButtonAllowed() => true;

    /// <summary>What the back key does while it does not lead back.</summary>
    public virtual void AnswerBackKey()
    {
    }

    public override void Close() => MenuStack.MoveToPage(MenuEnums.none, false);

    protected override void OnDestroyed()
    {
        if (MenuSceneRegistrar.GetMenuRootFromEnum(m_enumID) == this)
            MenuSceneRegistrar.UnregisterAvailableMenu(m_enumID);
    }
}
