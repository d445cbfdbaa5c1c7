namespace Farlane.Game;

/// <summary>The golden look of an enemy of the gaps.</summary>
public sealed class SkorrinSkinSpecial : BaseEnemySkin;
