/*
 * Step starts DownloadServerFile when a fetch is due, and ExtractOffersFromLSON turns the text
 * into m_availableOffers. The result sets m_hasValidStateFile, which picks the next waiting time
 * and also decides whether offers may be shown.
 */
namespace Farlane.Game;

// The server's file of offers is fetched once a day, and half an hour after a failure.
public sealed partial class OfferState
{
    const int MinutesAfterFailure = 30, HoursBetweenFetches = 24;

    List<TargettedOffer> m_availableOffers = [];
    DateTime m_lastStateFileFetch = StoreDates.LongAgo;
    bool m_hasValidStateFile;
    bool m_isDownloading;

    /// <summary>False when the text holds no offers, or a value that cannot be read.</summary>
    public bool ExtractOffersFromLSON(string? text)
    {
        if (LSONFaster.Create(text, LSONFaster.LSONFlags.AllowDuplicateRoots)?.FindRoot("offer") is not { } offers)
            return false;
        try
        {
            // The new list is complete before it is assigned, so an unreadable value leaves the
            // previous offers in place.
            m_availableOffers = [.. offers.Select(TargettedOffer.CreateFromLSON).OfType<TargettedOffer>()];
            return true;
        }
        catch (FormatException fault)
        {
            Log.Warning($"The offers cannot be used: {fault.Message}");
            return false;
        }
    }

    protected override void Step()
    {
        TimeSpan age = StoreDates.DeviceNow - m_lastStateFileFetch;
        // After 45 minutes a failed fetch is due again, while a good one still has over 23 hours
        // to wait.
        bool isDue = m_hasValidStateFile ? age.TotalHours > HoursBetweenFetches : age.TotalMinutes > MinutesAfterFailure;
        if (isDue && !m_isDownloading && !IsDialogOpen && PropertyStore.IsSaveGameLoaded() && !ServerConfig.IsFrozen)
            StartRoutine(DownloadServerFile());
    }

    IEnumerator DownloadServerFile()
    {
        // Stamped before the download, so the waiting time runs from its start, whether it
        // succeeds or fails.
        m_lastStateFileFetch = StoreDates.DeviceNow;
        m_isDownloading = true;
        var download = new FileDownloader(FileDownloader.Files.OfferState, keepAndUseLocalCopy: true);
        yield return download.Loading;
        m_hasValidStateFile = download.Error is null && ExtractOffersFromLSON(download.Text);
        m_isDownloading = false;
        // Announced after a failure too, since GetShownOffers then returns an empty list.
        StoreChanges.Announce();
    }
}
