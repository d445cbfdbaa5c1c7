namespace Farlane.Playtest;

/// <summary>
/// Keeps a run going for as long as the script lasts, through the pages: most deaths are revived, the others lead to a new run.
/// Its only help is the star rings that a revive costs.
/// </summary>
sealed class Marathon : IPassenger
{
    const int DearestRevive = 1000;

    readonly Random m_chance;
    readonly Wayfinder m_way;
    readonly double m_shareOfRevives;

    public Marathon(ulong seed, double shareOfRevives)
    {
        m_shareOfRevives = shareOfRevives;
        m_chance = new Random((int)seed);
        m_way = new Wayfinder(m_chance, Key.Enter, Key.Enter, Key.Escape, Key.Enter, Key.Enter, Key.Escape);
    }

    public void BeforeFrame(Session session)
    {
        if (!GameState.IsSettled || MenuTriggers.Instance.IsPreparing)
            return;
        if (GameState.GetMode() == GameState.Mode.Game)
            AffordRevive();
        if (!m_way.IsDue(session))
            return;
        if (MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_revive_continue)!.IsShowing)
            m_way.Move(session, WantsRevive() ? ["Revive free", "Revive", "End run"] : ["End run"]);
        else if (GameState.GetMode() != GameState.Mode.Game || DialogStack.IsDialogShown)
            m_way.Move(session, "Again", "Play", "Resume");
    }

    static void AffordRevive()
    {
        if (RingStorage.TotalStarRings < DearestRevive)
            RingStorage.TotalStarRings = DearestRevive;
    }

    bool WantsRevive() => MenuReviveScreen.ReviveCost <= RingStorage.TotalStarRings && m_chance.NextDouble() < m_shareOfRevives;
}
