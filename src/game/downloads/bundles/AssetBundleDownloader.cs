/*
 * Gives a streamed download of one bundle the size argument Bundle.LargestFile.
 */
namespace Farlane.Game;

public sealed class AssetBundleDownloader(string address, string targetFilePath) : StreamedDownload(address, targetFilePath, Bundle.LargestFile);
