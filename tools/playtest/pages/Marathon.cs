namespace Farlane.Playtest;

/// <summary>
/// Keeps a run going for as long as the script lasts, through the pages: most deaths are revived, the others lead to a new run.
/// Its only help is the star rings that a revive costs.
/// </summary>
sealed class Marathon : IPassenger
{
    const int DearestRevive = 1000;

    /// <summary>Between two runs. A video, a prize and some slow servers fit in.</summary>
    const double LongestWay = 300;

    /// <summary>After that it goes to a courier who can run at once: the one in front may lie on a server that is out of reach.</summary>
    const double Patience = 60;

    readonly Random m_chance;
    readonly Wayfinder m_way;
    readonly double m_shareOfRevives;
    double m_lastRun;

    public Marathon(ulong seed, double shareOfRevives)
    {
        m_shareOfRevives = shareOfRevives;
        m_chance = new Random((int)seed);
        m_way = new Wayfinder(m_chance, Key.Enter, Key.Enter, Key.Escape, Key.Enter, Key.Enter, Key.Escape);
    }

    public void BeforeFrame(Session session)
    {
        if (GameState.GetMode() == GameState.Mode.Game || m_lastRun == 0)
            m_lastRun = session.Seconds;
        if (session.Seconds - m_lastRun > LongestWay)
            throw new ScriptFailure($"no way leads to a run; within reach: {Buttons.Names()}");
        if (!GameState.IsSettled || MenuTriggers.Instance.IsPreparing)
            return;
        if (GameState.GetMode() == GameState.Mode.Game)
            AffordRevive(session);
        if (!m_way.IsDue(session))
            return;
        if (MenuSceneRegistrar.GetMenuRootFromEnum(MenuEnums.menu_revive_continue)!.IsShowing)
            m_way.Move(session, WantsRevive() ? ["Revive free", "Revive", "End run"] : ["End run"]);
        else if (GameState.GetMode() != GameState.Mode.Game || DialogStack.IsDialogShown)
            m_way.Move(session, "Again", session.Seconds - m_lastRun > Patience && !CanRun(Carousel.FrontCharacter) ? "Next" : "Play", "Resume");
    }

    static bool CanRun(Characters.Type courier) => CharacterState.CharacterUnlocked(courier) && !CharacterContentManager.GetIsDownloadRequired(courier);

    static void AffordRevive(Session session)
    {
        if (RingStorage.TotalStarRings >= DearestRevive)
            return;
        PropertyStore.SaveAfter(() => RingStorage.TotalStarRings = DearestRevive);
        session.Ledger.TakeStock();
    }

    bool WantsRevive() => MenuReviveScreen.ReviveCost <= RingStorage.TotalStarRings && m_chance.NextDouble() < m_shareOfRevives;
}
