namespace Farlane.Game;

/// <summary>Loads something that may have to come over the network first.</summary>
public interface IContentDownloader
{
    bool IsDone { get; }
    bool IsDownloadRequired { get; }

    /// <summary>0 to 1.</summary>
    float DownloadProgress { get; }

    /// <summary>Null when it went well.</summary>
    string? Error { get; }
}
