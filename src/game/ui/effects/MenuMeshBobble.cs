namespace Farlane.Game;

/// <summary>Marks a model on a page; does nothing itself.</summary>
public sealed class MenuMeshBobble : Component;
