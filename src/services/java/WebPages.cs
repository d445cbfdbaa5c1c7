using System.Web;

namespace Farlane.Services;

/// <summary>
/// Opens addresses for the game. Those of the local hosts show a page of "server/pages" in a panel; other https ones go to the
/// system's browser when the player agrees. Nothing else is opened, since on a desktop any text can start a program.
/// </summary>
public sealed class WebPages
{
    const string StoreLinksHost = "store.local";
    const string English = "us";
    const string Heading = "\n=== ";

    readonly LocalServices m_services;

    internal WebPages(LocalServices services)
    {
        m_services = services;
        services.Bridge.Class(GlobalPlugin.Global)
            .Does("OpenURL", arguments => Open($"{arguments[0]}"))
            .Does("OpenURLInGameWebView", arguments => Open($"{arguments[0]}"));
        services.Routes.Get(Hosts.Store, "/*", request => Reply.OfText(Find(NameOf(request.Path, request.Fields.GetValueOrDefault("id")), English)));
    }

    /// <summary>The page in the player's language, or else in English.</summary>
    public string? Find(string name) => Find(name, Text.Language) ?? Find(name, English);

    /// <summary>Shows a text in the web panel; its first line is the title.</summary>
    public PlatformWindow Show(string page, string address = "", Action? onClosed = null)
    {
        string[] parts = page.ReplaceLineEndings("\n").Split('\n', 2);
        return m_services.Windows.Open("web_panel", leavingButton: "Close")
            .Write("Title", parts[0])
            .Write("Text", address)
            .Write("Page", parts.ElementAtOrDefault(1)?.Trim() ?? "")
            .On("Close", onClosed);
    }

    void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme != "https" && !Hosts.IsRouted(address))
            Log.Warning($"\"{address}\" is not opened: only https leaves the game");
        else if (Hosts.IsRouted(address) || uri.Host == StoreLinksHost)
            Show(Find(NameOf(uri.AbsolutePath, HttpUtility.ParseQueryString(uri.Query)["id"])) ?? PlatformWindow.Translate("PLATFORM_PAGE_MISSING"), uri.Host);
        else
            AskForBrowser(uri);
    }

    /// <summary>The host is shown as the browser will look it up, so that no look-alike letters or user name can disguise it.</summary>
    void AskForBrowser(Uri uri) => m_services.Windows.Open("browser", leavingButton: "Cancel")
        .Write("Text", $"https://{uri.IdnHost}{uri.PathAndQuery}")
        .On("Open", () => App.Open(uri.AbsoluteUri))
        .On("Cancel");

    /// <summary>"/news" is the page "news", and the store's page of a game bears its id.</summary>
    static string NameOf(string path, string? app) => app ?? path.Trim('/');

    /// <summary>A language has one file, in which each page stands below its name.</summary>
    string? Find(string name, string language)
    {
        string pages = m_services.Files.FindText($"pages/{language}.txt") ?? "";
        return $"\n{pages.ReplaceLineEndings("\n")}".Split(Heading)
            .FirstOrDefault(page => page.StartsWith($"{name}\n", StringComparison.Ordinal))?[name.Length..].Trim();
    }
}
