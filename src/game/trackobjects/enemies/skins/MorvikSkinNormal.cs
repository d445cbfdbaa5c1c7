namespace Farlane.Game;

/// <summary>The plain look of a ground enemy that may be struck from the air.</summary>
public sealed class MorvikSkinNormal : BaseEnemySkin;
