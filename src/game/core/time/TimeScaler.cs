namespace Farlane.Game;

/// <summary>How fast game time goes: the product of factors that each have one owner. A change counts in the same frame.</summary>
public sealed class TimeScaler : Component
{
    /// <summary>For the game mode, the tutorial and dialogs.</summary>
    public static float Scale { get; set => Set(ref field, value); } = 1;

    public static float GameplayScale { get; set => Set(ref field, value); } = 1;
    public static float BulletTimeScale { get; set => Set(ref field, value); } = 1;
    public static float BossIntroTimeScale { get; set => Set(ref field, value); } = 1;
    public static float SystemScale { get; set => Set(ref field, value); } = 1;
    public static float EditorScale { get; set => Set(ref field, value); } = 1;

    protected override void Wake() => EventDispatch.RegisterInterest("ResetGameState", this, EventDispatch.Priority.Lowest);

    // Frames go on behind a minimised window, and an offer would run out unseen.
    protected override void OnAppPaused(bool isPaused) => SystemScale = isPaused ? 0 : 1;

    // A run that is quit during a freeze takes along the routine that would have ended it.
    void Event_ResetGameState(GameState.Mode mode) => GameplayScale = BulletTimeScale = BossIntroTimeScale = 1;

    static void Set(ref float factor, float value)
    {
        factor = Math.Max(0, value);
        Time.Scale = SystemScale * Scale * GameplayScale * BulletTimeScale * BossIntroTimeScale * EditorScale;
    }
}
