namespace Farlane.Game;

/// <summary>Stands in: keeps a rectangle inside the safe area.</summary>
public sealed class SetCanvasBounds : PageComponent;
