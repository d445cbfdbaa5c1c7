namespace Farlane.Game;

public static class ZVWebView
{
    public static void OpenWebWindow(string urlStr) => Open("OpenURL", urlStr);

    public static void OpenInGameWebWindow(string urlStr) => Open("OpenURLInGameWebView", urlStr);

    /// <summary>Addresses come from servers, and a desktop starts programs for other kinds than these two.</summary>
    static void Open(string method, string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https")
            Loop.Doors.Platform.Call(ZVPlugin.GlobalClass, method, address);
        else
            Log.Warning($"\"{address}\" is no web address and is not opened");
    }
}
