namespace Farlane.Game;

/// <summary>This platform has no status bar to set up.</summary>
public sealed class StatusBarSetup : Component;
