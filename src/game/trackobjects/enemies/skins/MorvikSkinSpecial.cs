namespace Farlane.Game;

/// <summary>The golden look of a ground enemy that may be struck from the air.</summary>
public sealed class MorvikSkinSpecial : BaseEnemySkin;
