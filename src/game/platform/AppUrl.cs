namespace Farlane.Game;

/// <summary>Links into other programs.</summary>
public static class AppUrl
{
    /// <summary>This platform opens none, so callers go on to their web address.</summary>
    public static bool Open(string appUrl) => OpenAppUrl(appUrl);

    public static bool OpenAppUrl(string appUrl) => false;
}
