namespace Farlane.Game;

/// <summary>The golden look of a thorned ground enemy.</summary>
public sealed class LurvoSkinSpecial : BaseEnemySkin;
