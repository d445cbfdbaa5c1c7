namespace Farlane.Game;

/// <summary>The address with which the game was started.</summary>
public sealed class DeepLink(string? deeplinkURL)
{
    const string PagePrefix = "Page:";

    static DeepLink? m_deepLink;

    public bool HasBeenUsed { get; set; }

    /// <summary>Asks the platform again once the last link is used up.</summary>
    public static DeepLink GetDeepLink()
    {
        if (m_deepLink is null || m_deepLink.IsEmpty() || m_deepLink.HasBeenUsed)
            m_deepLink = new DeepLink(ZVPlugin.GetStoredURL());
        return m_deepLink;
    }

    public bool IsEmpty() => string.IsNullOrEmpty(deeplinkURL);

    /// <summary>The page is all that follows the first "Page:".</summary>
    public bool HasPageName(out string pageName)
    {
        string[] parts = deeplinkURL?.Length > PagePrefix.Length ? deeplinkURL.Split(PagePrefix, 2) : [];
        pageName = parts.ElementAtOrDefault(1) ?? "";
        return parts.Length == 2;
    }
}
