namespace Farlane.Game;

/// <summary>What a content set asks of the manager of each kind of content.</summary>
public interface IContentManager
{
    string? GetBundleName(string referenceName);

    /// <summary>The first callback gets null when all is ready, else what went wrong; the second the progress from 0 to 1.</summary>
    void RequestContent(string[] contentIDs, Action<string?>? onRequestedContentReady, Action<float>? onBundlesProgress);

    void UnloadContent();
}
