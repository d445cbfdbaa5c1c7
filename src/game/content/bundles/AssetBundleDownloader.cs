namespace Farlane.Game;

/// <summary>Fetches one bundle into memory, so that neither a bad reply nor a kill leaves anything on the disk.</summary>
sealed class AssetBundleDownloader(string address)
{
    readonly WebRequest m_request = new WebRequest(address) { Limit = WebRequest.DownloadLimit, LargestBody = Bundle.LargestFile }.Send();

    public bool IsDone => m_request.IsDone;

    /// <summary>Of the transport; null when the body has come.</summary>
    public string? Error => m_request.Error;
    public long BytesReceived => m_request.Received;

    /// <summary>0 to 1; 0 while the length is unknown.</summary>
    public float GetProgress() => m_request.Progress;

    public byte[] CompleteContent() => m_request.Bytes;
}
