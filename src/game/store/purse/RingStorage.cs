namespace Farlane.Game;

/// <summary>The rings of a run. They are held, and at risk, until a spring banks them; each spring of a run pays more than the last.</summary>
public sealed partial class RingStorage : Component
{
    static readonly string[] s_events =
    [
        "OnNewGameStarted", "OnRingBankRequest", "OnRingExplosion", "OnGameFinished", "RunCancelled", "ResetGameState",
        "OnRingsAwarded", "OnStarRingsAwarded", "OnGameDataSaveRequest",
    ];

    /// <summary>How far ahead, above or below the runner a ring is taken.</summary>
    [Authored] float m_maximumCollectionRange = 1.5f;

    RingGenerator m_ringGenerator = null!;
    List<TrackEntity> m_trackInfoScratchList = new(16);

    public static int HeldRings { get; set; }

    /// <summary>With their multipliers.</summary>
    public static int RunBankedRings { get; private set; }
    public static int RunStarRings { get; private set; }

    /// <summary>What was held at the last spring, and what that was worth.</summary>
    public static int SectionCollectedRings { get; private set; }
    public static int SectionBankedRings { get; private set; }

    public static int LastUsedBankingMultiplier { get; private set; }
    public static int NextBankingMultiplier => LastUsedBankingMultiplier + 1;

    /// <summary>Rings were banked since its last step.</summary>
    public static bool Banked { get; private set; }

    public static void BankRingsAndIncreaseMult()
    {
        LastUsedBankingMultiplier = NextBankingMultiplier;
        (SectionCollectedRings, SectionBankedRings) = (HeldRings, HeldRings * LastUsedBankingMultiplier);
        RunBankedRings += SectionBankedRings;
        (HeldRings, Banked) = (0, true);
    }

    public void OnKestroMovement(KestroSplineTracker.MovementInfo info)
    {
        if (Kestro.Tracker is not { } runner || runner.GetIsGhosted())
            return;
        float height = runner.Transform.Position.Y, reach = info.NewTrackPosition + m_maximumCollectionRange;
        runner.Track.Info.EntitiesInRange(info.PrevTrackPosition, reach, (uint)TrackEntity.Kind.Ring, info.Lane, ref m_trackInfoScratchList);
        int taken = 0;
        foreach (TrackEntity entity in m_trackInfoScratchList)
            if (entity is TrackRing { IsValid: true, ID: ({ } sequence, { } ring) } && MathF.Abs(height - ring.Position.Y) <= m_maximumCollectionRange)
                RegisterRingPickup(sequence, ring, ref taken);
        CommitRingPickups(taken);
    }

    protected override void Wake() => m_ringGenerator = Need<RingGenerator>();

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, s_events);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.None);
        Kestro.OnMovementCallback += OnKestroMovement;
    }

    protected override void Step()
    {
        if (RingPickupMonitor.instance() is null || GameState.GetMode() != GameState.Mode.Game)
            return;
        Banked = false;
        int taken = 0;
        foreach (RingSequence sequence in m_ringGenerator.GetSequences())
            foreach (RingSequence.Ring ring in sequence.Rings)
                if (ring is { m_occupied: true, m_forceCollecion: true })
                    RegisterRingPickup(sequence, ring, ref taken);
        CommitRingPickups(taken);
        TallyRingPickups();
    }

    protected override void OnDestroyed() => Kestro.OnMovementCallback -= OnKestroMovement;

    static void RegisterRingPickup(RingSequence seq, RingSequence.Ring ring, ref int taken)
    {
        seq.RegisterCollection(ring);
        taken++;
    }

    static void CommitRingPickups(int taken) => RingPickupMonitor.instance()?.PickupRings(taken, false);

    /// <summary>The monitor counts those from the road and those from capsules alike.</summary>
    static void TallyRingPickups()
    {
        RingPickupMonitor monitor = RingPickupMonitor.instance()!;
        int count = monitor.GetPickupCount();
        if (count == 0)
            return;
        monitor.ResetPickupCount();
        HeldRings += count;
        PlayerStats.IncreaseStat(PlayerStats.StatNames.RingsCollected_Total, count);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.RingsCollected_Session, count);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.RingsCollected_Run, count);
        if (CharacterState.Instance.ActiveCharacter == Characters.Type.Dorrit)
            PlayerStats.IncreaseStat(PlayerStats.StatNames.RingsAsTamsel_Total, count);
        if (CharacterState.Instance.ActiveCharacter == Characters.Type.Tobbin)
            PlayerStats.IncreaseStat(PlayerStats.StatNames.RingsAsDravel_Total, count);
    }

    void Event_OnNewGameStarted()
    {
        (HeldRings, RunBankedRings, RunStarRings, LastUsedBankingMultiplier, Banked) = (0, 0, 0, 0, false);
        s_isRunOpen = true;
    }

    void Event_OnRingBankRequest()
    {
        BankRingsAndIncreaseMult();
        PropertyStore.Save(PropertyStore.SaveMode.OnRingsBanking);
    }

    void Event_OnRingExplosion() => HeldRings = 0;
}
