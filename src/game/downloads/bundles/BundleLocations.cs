namespace Farlane.Game;

/// <summary>Addresses of files on the content host that the catalogue does not list.</summary>
public static class BundleLocations
{
    public static string GetReferencedPath(string assetName, string extension, string folder)
        => UrlConfig.Join(UrlConfig.GetCdnHost(), $"assets/{folder}/{assetName}-{GetPlatformIdentifier()}.{extension}");

    public static string GetPlatformIdentifier() => Platform.Name;
}
