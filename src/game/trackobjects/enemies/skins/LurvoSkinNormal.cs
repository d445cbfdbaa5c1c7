namespace Farlane.Game;

/// <summary>The plain look of a thorned ground enemy.</summary>
public sealed class LurvoSkinNormal : BaseEnemySkin;
