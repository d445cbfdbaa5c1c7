namespace Farlane.Game;

/// <summary>Leads to a page. While there is no such page, the button beside it is inactive.</summary>
public class ShowMenu : Component
{
    [Authored] protected MenuEnums m_enumID;
    [Authored] protected bool m_ReplaceCurrentPage;

    public virtual void Show() => MenuStack.MoveToPage(m_enumID, m_ReplaceCurrentPage);

    protected override void Start() => CheckTarget();

    public void CheckTarget()
    {
        if (m_enumID == MenuEnums.none || MenuSceneRegistrar.GetMenuRootFromEnum(m_enumID) is not null)
            return;
        UnknownScreen.Report(m_enumID.ToString(), Object.Source);
        Get<QVSelectable>()?.Interactable = false;
    }
}
