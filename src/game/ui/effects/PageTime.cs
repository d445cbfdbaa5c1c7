namespace Farlane.Game;

/// <summary>The two clocks between which the animators of pages choose.</summary>
static class PageTime
{
    /// <summary>Unscaled time goes on while the game stands still.</summary>
    internal static float Delta(bool isUnscaled) => isUnscaled ? IndependantTimeDelta.Delta : Time.Delta;
}
