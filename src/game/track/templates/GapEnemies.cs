namespace Farlane.Game;

/// <summary>
/// The measures of a gap that is crossed from enemy to enemy. In seconds they can be won at every speed and frame rate. The first
/// enemy must not come nearer: the tutorial would stop time where nothing can be struck.
/// </summary>
public readonly record struct GapEnemies(int Count, float Speed)
{
    const float SecondsToFirst = 0.5f;
    const float SecondsBetween = 0.55f;
    const float SecondsAfterLast = 0.5f;
    const float SecondsOfWarning = 1.3f;

    public float GapLength => DistanceFromEdge(Count - 1) + SecondsAfterLast * Speed;

    /// <summary>An enemy leaps when the runner is this near.</summary>
    public float TriggerRange => SecondsOfWarning * Speed;

    public float DistanceFromEdge(int enemy) => (SecondsToFirst + SecondsBetween * enemy) * Speed;
}
