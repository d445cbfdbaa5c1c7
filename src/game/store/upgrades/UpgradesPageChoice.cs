namespace Farlane.Game;

/// <summary>There are two designs of the upgrades page and one name for it. The setting "upgradesPage" = "store" takes the plain one.</summary>
public sealed class UpgradesPageChoice : Component
{
    [Authored] SceneObject m_couriersPage = null!;
    [Authored] SceneObject m_storePage = null!;

    protected override void Wake() => (GameSettings.Text("upgradesPage") == "store" ? m_storePage : m_couriersPage).Copy(Object);
}
