/*
 * Keeps for each open request the names it still waits for. Progress and completion arrive by
 * bundle name, and a request whose names run out leaves the list and gets its callback. AddRequest
 * reads the current statuses, so these must be set before it is called.
 */
namespace Farlane.Game;

/// <summary>Who waits for which bundles. Each request is answered once, when the last of its bundles is through.</summary>
public sealed class AssetBundleRequestList
{
    readonly List<BundleRequest> m_activeRequests = [];

    /// <summary>Answers at once when all are ready.</summary>
    public void AddRequest(string[] bundleNames, Action<string?>? onBundlesReady, Action<float>? onBundlesProgress)
    {
        List<string> awaited = [.. bundleNames.Where(name => !AssetManager.GetIsReady(name, isAllowFallback: true))];
        if (awaited.Count == 0)
            onBundlesReady?.Invoke(null);
        else
            m_activeRequests.Add(new BundleRequest(awaited.Count, awaited, onBundlesReady, onBundlesProgress));
    }

    public void NotifyDownloadComplete(string bundleName, string? error)
    {
        // Walks a copy, because the loop removes entries and a callback may add a request.
        foreach (BundleRequest request in m_activeRequests.ToArray())
        {
            // Remove takes out one occurrence only, so a name listed twice would keep its request
            // open; AssetManager passes distinct names.
            if (!request.m_bundleNames.Remove(bundleName) || request.m_bundleNames.Count > 0)
                continue;
            m_activeRequests.Remove(request);
            request.m_onBundlesReady?.Invoke(error);
            if (error is null)
                request.m_onBundlesProgress?.Invoke(1);
        }
    }

    /// <param name="progress">Of that one bundle, 0 to 1.</param>
    public void NotifyDownloadProgress(string bundleName, float progress)
    {
        for (int i = 0; i < m_activeRequests.Count; i++)
        {
            // With 4 bundles awaited at the start, 3 still open and this one at 0.5, the bar shows
            // (4 - 3 + 0.5) / 4 = 0.375. Bundles that were ready beforehand do not count.
            BundleRequest request = m_activeRequests[i];
            if (request.m_bundleNames.Contains(bundleName))
                request.m_onBundlesProgress?.Invoke((request.m_totalCount - request.m_bundleNames.Count + progress) / request.m_totalCount);
        }
    }

    sealed record BundleRequest(int m_totalCount, List<string> m_bundleNames, Action<string?>? m_onBundlesReady, Action<float>? m_onBundlesProgress);
}
