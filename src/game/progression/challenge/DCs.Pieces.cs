using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// The pieces on the road: where they are placed, and how they come to the runner.
public sealed partial class DCs
{
    const int RunsBeforePieces = 3;
    const float PullRange = 35;

    /// <summary>The share of the way that a piece covers in a frame grows by this much a second.</summary>
    const float PullGrowth = .25f;

    /// <summary>Oldest first.</summary>
    readonly List<DCPiece> m_spawnedPieces = new(NumberOfPeices);

    /// <summary>The runner's bone to which pieces fly.</summary>
    string m_magneticTarget = "";

    // Metres of a run.
    float m_minDistance = 1000;
    float m_maxDistance = 10000;
    float m_nextDistanceToSpawn = 100;

    float m_timePullingPiece;
    float m_previousDistanceToPiece = float.MaxValue;

    public static float DistanceLastSpawnedAt { get; private set; }
    public static float ApproxNextSpawnDist => Instance?.m_nextDistanceToSpawn ?? float.PositiveInfinity;

    public static bool CanSpawnDCCollectable(float distance)
        => Instance.Exists
            && !TutorialSystem.IsTeaching
            && PlayerStats.GetStat(NumberOfRuns_Total) >= RunsBeforePieces
            && Instance.m_spawnedPieces.Count < GetNumPiecesRemaining()
            && distance >= Instance.m_nextDistanceToSpawn;

    /// <summary>Any piece that is neither found nor on the road.</summary>
    public static int GetNextPieceNumber()
    {
        Span<int> free = stackalloc int[NumberOfPeices];
        int count = 0;
        for (int number = 0; number < NumberOfPeices; number++)
            if (!GetPieces()[number] && Instance.IndexOnRoad(number) < 0)
                free[count++] = number;
        return count == 0 ? 0 : free[Chance.Below(count)];
    }

    public static void SetSpawnedPiece(SceneObject piece) => Instance.m_spawnedPieces.Add(piece.Need<DCPiece>());

    public static void DCCollectableSpawned(float distanceJustSpawnedAt)
    {
        DistanceLastSpawnedAt = distanceJustSpawnedAt;
        Instance.m_nextDistanceToSpawn = distanceJustSpawnedAt + Chance.Between(Instance.m_minDistance, Instance.m_maxDistance);
    }

    /// <summary>A piece that has left the road, taken or not. One that was missed can then be placed again.</summary>
    public static void ForgetPiece(DCPiece piece)
    {
        if (Instance?.m_spawnedPieces.Remove(piece) != true)
            return;
        Instance.m_timePullingPiece = 0;
        Instance.m_previousDistanceToPiece = float.MaxValue;
    }

    public static void CollectPiece(int number)
    {
        if (GetPieces()[number])
            return;
        GetPieces()[number] = true;
        PlayerStats.Count(DCsPiecesCollected_Total, DCsPiecesCollected_Run);
        EventDispatch.GenerateEvent("OnDCPieceCollected", number);
        Kestro.RenderManager?.playDCPieceCollectedParticles();
        if (AllPiecesCollected())
            CompleteChallenge();

        // Not only at the next spring: a piece is found a few times a day, and the player has seen it fly to him.
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    protected override void Step()
    {
        if (m_spawnedPieces.Count > 0 && Time.Delta > 0 && Kestro.Bones?.GetValueOrDefault(m_magneticTarget) is { } bone)
            Pull(m_spawnedPieces[0], bone.Position);
    }

    /// <summary>A piece in range is never missed: it counts when it arrives, or as soon as the runner is leaving it behind.</summary>
    void Pull(DCPiece piece, Vector3 target)
    {
        float squaredDistance = Vector3.DistanceSquared(piece.Transform.Position, target);
        if (squaredDistance >= PullRange * PullRange)
            return;
        float share = m_timePullingPiece * PullGrowth + 1 / squaredDistance;
        bool isLeftBehind = squaredDistance > m_previousDistanceToPiece;
        m_timePullingPiece += Time.Delta;
        m_previousDistanceToPiece = squaredDistance;
        piece.Transform.Position = Vector3.Lerp(piece.Transform.Position, target, Math.Min(share, 1));
        if (share >= 1 || isLeftBehind)
            piece.notifyCollection();
    }

    int IndexOnRoad(int number)
    {
        for (int i = 0; i < m_spawnedPieces.Count; i++)
            if (m_spawnedPieces[i].PieceNumber == number)
                return i;
        return -1;
    }

    void ReadPlacement(TableRecord settings)
    {
        m_magneticTarget = settings.Get<string>("magneticTarget");
        m_minDistance = settings.Get<float>("minDistance");
        m_maxDistance = settings.Get<float>("maxDistance");
        m_nextDistanceToSpawn = settings.Get<float>("nextDistanceToSpawn");
    }

    void Event_ResetTrackState()
    {
        while (m_spawnedPieces.Count > 0)
            ForgetPiece(m_spawnedPieces[0]);
        DCCollectableSpawned(0);
    }
}
