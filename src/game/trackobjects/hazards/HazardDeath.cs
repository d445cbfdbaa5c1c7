namespace Farlane.Game;

/// <summary>What the message "OnDeath" says.</summary>
/// <param name="IsCleared">It is swept off the road before a respawn; the runner has not touched it.</param>
public readonly record struct HazardDeath(KestroSplineTracker Runner, bool IsCleared)
{
    public static HazardDeath Of(object[] onDeathParams) => new((KestroSplineTracker)onDeathParams[0], (bool)onDeathParams[1]);
}
