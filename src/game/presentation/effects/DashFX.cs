namespace Farlane.Game;

/// <summary>Stands in: the streaks around a dashing runner.</summary>
public sealed class DashFX : Component
{
    public static void ForceIsDashFXActive(bool isActive) { }
}
