namespace Farlane.Game;

/// <summary>Marks the object that downloads bundles. The work is the <see cref="AssetManager"/>'s.</summary>
public sealed class BundleDownloadManager : Component;
