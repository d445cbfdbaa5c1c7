namespace Farlane.Game;

/// <summary>The plain look of an enemy of the gaps.</summary>
public sealed class SkorrinSkinNormal : BaseEnemySkin;
