namespace Farlane.Game;

/// <summary>
/// Fetches a file and writes it down as it comes, without holding up a frame. Yield it, then look at <see cref="Error"/>; the file is
/// to be checked and moved to where others look for it.
/// </summary>
public abstract class StreamedDownload : Wait
{
    readonly string m_targetFilePath;
    readonly WebRequest m_request;
    int m_unwritten;
    Exception? m_refusal;

    protected StreamedDownload(string address, string targetFilePath, long largestFile)
    {
        m_targetFilePath = targetFilePath;
        m_request = new WebRequest(address) { Limit = WebRequest.DownloadLimit, LargestBody = largestFile, Receiver = ReceiveData };
        Write(files => files.Write(targetFilePath, []));
        m_request.Send();
    }

    public bool IsDone => m_request.IsDone && m_unwritten == 0;

    /// <summary>Of the network or the disk; null when the whole file has come.</summary>
    public string? Error => m_refusal?.Message ?? m_request.Error;
    public long BytesReceived => m_request.Received;

    /// <summary>0 to 1; 0 while the length is unknown.</summary>
    public float GetProgress() => m_request.Progress;

    protected override bool IsOver(in Since since) => IsDone;

    void ReceiveData(ReadOnlyMemory<byte> data) => Write(files => files.Append(m_targetFilePath, data.Span));

    void Write(Action<IFiles> write)
    {
        m_unwritten++;
        Loop.Doors.Files.WriteSoon(write, refusal =>
        {
            m_unwritten--;
            if (refusal is null)
                return;
            m_refusal = refusal;
            ProfileWrites.Report(refusal);
            m_request.Cancel();
        });
    }
}
