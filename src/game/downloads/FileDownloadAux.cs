namespace Farlane.Game;

/// <summary>Runs the routines of every <see cref="FileDownloader"/>.</summary>
public sealed class FileDownloadAux : Component;
