namespace Farlane.Game;

/// <summary>Which boss comes next, which the save remembers, and the one who is loaded.</summary>
public sealed class BossState : MonoSingleton<BossState>
{
    const string NEXT_BOSS_PROPERTY = "NextBossProperty";
    const int FIRST_BOSS_ID = 0;

    string? m_nextBossRefenceName;
    Routine? m_loading;
    bool m_isWanted;

    /// <summary>For scripts and tests: no spring leads to a boss.</summary>
    public static bool KeepsAway { get; set; }

    /// <summary>Null when no boss is active.</summary>
    public string? NextBossName
    {
        get
        {
            if (m_nextBossRefenceName is null || !Bosses.IsActive(m_nextBossRefenceName))
                m_nextBossRefenceName = Bosses.RandomAvailableBossName(excludeBossName: null);
            return m_nextBossRefenceName;
        }
        set => m_nextBossRefenceName = value;
    }

    public string? CurrentBossName { get; private set; }
    public Boss? BossInstance { get; private set; }

    static BossContentManager Bosses => BossContentManager.Instance;

    public static Sprite? GetLogo() => Instance?.BossInstance?.m_logo;

    public static AudioClip? GetMusic() => Instance?.BossInstance?.AudioController.m_music;

    public static string GetDodgeHintStringID() => Instance?.BossInstance?.m_dodgeHintStringID ?? "";

    public static string GetAttackHintStringID() => Instance?.BossInstance?.m_attackHintStringID ?? "";

    /// <summary>Ends with the next boss loaded, or with nothing of him when his scene is of no use.</summary>
    public IEnumerator LoadBoss()
    {
        // A load that a quit run has left behind.
        yield return m_loading;
        DestroyBoss();
        if (NextBossName is not { } name)
            yield break;

        m_isWanted = true;
        // On this component: the caller may be stopped, but the scene comes all the same and must be unloaded again.
        yield return m_loading = StartRoutine(Load(name));
    }

    public void DestroyBoss()
    {
        m_isWanted = false;
        if (CurrentBossName is not { } name)
            return;
        BossInstance = null;
        CurrentBossName = null;
        Bosses.UnloadBoss(name);
    }

    protected override void Wake()
    {
        base.Wake();
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterests(this, "OnBossBattleEnd", "ResetGameState", "OnGameDataSaveRequest");
    }

    IEnumerator Load(string name)
    {
        yield return Bosses.LoadBoss(name);
        CurrentBossName = name;
        BossInstance = Scenes.FindTagged(Boss.ROOT_TAG)?.Get<Boss>(Reach.Children);
        if (m_isWanted)
            m_nextBossRefenceName = Bosses.RandomAvailableBossName(name);
        if (!m_isWanted || BossInstance is null)
            DestroyBoss();
    }

    void Event_OnBossBattleEnd() => DestroyBoss();

    void Event_ResetGameState(GameState.Mode mode) => DestroyBoss();

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(NEXT_BOSS_PROPERTY, Bosses.GetIndex(m_nextBossRefenceName));

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
        => m_nextBossRefenceName = Bosses.GetReferenceName(activeProperties.GetIntWithDefault(NEXT_BOSS_PROPERTY, FIRST_BOSS_ID));
}
