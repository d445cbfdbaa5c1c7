namespace Farlane.Game;

/// <summary>Stands in: plays the effects on the runner.</summary>
public sealed class KestroRenderManager : Component;
