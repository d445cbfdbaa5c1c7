using System.Globalization;

namespace Farlane.Game;

/// <summary>A profile names a built-in avatar as "local/" and its number.</summary>
public static class Avatars
{
    public const int Count = 16;

    const string Prefix = "local/";

    public static string UrlOf(int index) => $"{Prefix}{index}";

    /// <summary>Null for any other address, and for a number that no avatar has.</summary>
    public static int? IndexOf(string? url)
        => url?.StartsWith(Prefix, StringComparison.Ordinal) == true
            && int.TryParse(url.AsSpan(Prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int index)
            && index < Count
                ? index
                : null;

    /// <summary>Any other address gets the blank face, and is not fetched.</summary>
    public static Sprite SpriteOf(string? url) => LeaderboardManager.Instance.GetAvatarSprite(IndexOf(url) ?? -1) ?? Community.Instance.DefaultAvatar;
}
