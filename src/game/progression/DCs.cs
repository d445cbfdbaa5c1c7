namespace Farlane.Game;

/// <summary>Stands in: the daily challenge, which is never completed.</summary>
public static class DCs
{
    public static bool ChallengeRewarded => false;

    public static float DistanceLastSpawnedAt => float.NegativeInfinity;
    public static float ApproxNextSpawnDist => float.PositiveInfinity;

    public static bool AllPiecesCollected() => false;

    public static bool CanSpawnDCCollectable(float distance) => false;

    public static int GetNextPieceNumber() => 0;

    public static void SetSpawnedPiece(SceneObject piece)
    {
    }

    public static void DCCollectableSpawned(float distance)
    {
    }

    public static void CollectPiece(int number)
    {
    }

    public static bool IsChallengeCompleted() => false;

    public static void PreparePiecesToSave(bool isRunFinished)
    {
    }

    public static void EnforceDCActualDate()
    {
    }

    public static int GetCurrentDayNumber() => 0;

    public static int GetInternalDayNumber() => 0;
}
