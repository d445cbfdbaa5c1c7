namespace Farlane.Game;

/// <summary>Tells whether an enemy is golden now, and what it would be painted with.</summary>
public sealed class GoldenEvent : CallbackList<(bool IsGolden, Material? GoldenMaterial)>;
