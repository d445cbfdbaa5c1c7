namespace Farlane.Game;

/// <summary>Stands in: the daily challenge, which is never completed.</summary>
public static class DCs
{
    public static bool ChallengeRewarded => false;

    public static bool IsChallengeCompleted() => false;

    public static void PreparePiecesToSave(bool isRunFinished)
    {
    }

    public static int GetCurrentDayNumber() => 0;
}
