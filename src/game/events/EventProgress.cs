namespace Farlane.Game;

/// <summary>Stands in: the tokens gathered in a live event. They are counted, but not saved.</summary>
public static class EventProgress
{
    public static int CurrentCount { get; private set; }
    public static int CurrentRequiredTotal { get; set; }
    public static bool IsProgressComplete => CurrentCount >= CurrentRequiredTotal;

    public static void CollectableCollected() => CurrentCount++;

    public static int GetEventProgress(FestiveEvent fe) => CurrentCount;

    public static double LoadStartTimeFromSaveGame(FestiveEvent fe) => 0;

    public static void DEBUG_ResetCurrentProgress() => CurrentCount = 0;
}
