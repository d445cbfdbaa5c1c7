using System.Globalization;
using System.Text.Json;

namespace Farlane.Game;

/// <summary>Reads the settings file. A game that is not described completely is left out; a file without a block for this version gives null.</summary>
public static class JXXPromoDataParser
{
    /// <summary>A member with this ending takes the place of the one without.</summary>
    const string PlatformSuffix = "-android";
    const int Deepest = 32;

    public static JXXPromoMetaData? ParseMetadata(string downloadedMetadata, JXXPromo.Configuration config)
    {
        try
        {
            using JsonDocument file = JsonDocument.Parse(downloadedMetadata.TrimStart('\uFEFF'), new() { MaxDepth = Deepest });
            return ParseFile(file.RootElement, config);
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            // The second is what a text with half a surrogate pair throws.
            Log.Warning($"JXXPromoDataParser : Invalid JSON: {fault.Message}");
            return null;
        }
    }

    static JXXPromoMetaData? ParseFile(JsonElement top, JXXPromo.Configuration config)
    {
        JsonElement router = FindProperty(top, config.RouterPropertyName);
        string? rootName = ParseVersionRouter(router, config.AppVersion);
        JsonElement root = rootName is null ? default : FindProperty(top, rootName);
        if (FindProperty(root, "Ads") is not { ValueKind: JsonValueKind.Array } names)
        {
            string missing = IsMissing(router) ? config.RouterPropertyName
                : rootName is null ? $"metaRoot specified from {config.RouterPropertyName}"
                : IsMissing(root) ? $"metaRoot: {rootName}"
                : $"Ads array in metaRoot {rootName}";
            Log.Warning($"JXXPromoDataParser : missing {missing}");
            return null;
        }
        IEnumerable<JXXPromoAd?> ads = names.EnumerateArray().Select(name => ParseAdData($"{name}", FindProperty(top, $"{name}"), rootName!));
        return new JXXPromoMetaData(
            GetPropertyAsInt(root, "SystemEnabled") != 0,
            GetPropertyAsString(root, "FirstAd"),
            ReadPressToPlayStrings(FindProperty(top, "PressToPlayString")),
            [.. ads.OfType<JXXPromoAd>()]);
    }

    /// <summary>The block of the highest version that is not above the game's.</summary>
    static string? ParseVersionRouter(JsonElement router, Version appVersion)
    {
        if (router.ValueKind != JsonValueKind.Object)
            return null;
        Version? best = null;
        string? rootName = null;
        foreach (JsonProperty route in router.EnumerateObject())
        {
            if (!Version.TryParse(route.Name, out Version? version) || version > appVersion || version <= best)
                continue;
            best = version;
            rootName = $"{route.Value}";
        }
        if (best is not null)
            JXXPromo.DebugLog($"JXXPromoDataParser.ParseVersionRouter decided on: {best} which equates to : {rootName}");
        return rootName;
    }

    static Dictionary<string, string?> ReadPressToPlayStrings(JsonElement table)
    {
        if (IsMissing(table))
            Tell("missing PressToPlayString localised strings");
        if (table.ValueKind != JsonValueKind.Object)
            return [];
        IEnumerable<string> languages = table.EnumerateObject().Select(label => label.Name.Replace(PlatformSuffix, "")).Distinct();
        return languages.ToDictionary(language => language, language => GetPropertyAsString(table, language));
    }

    static JXXPromoAd? ParseAdData(string adName, JsonElement ad, string rootName)
    {
        if (IsMissing(ad))
            return LeaveOut($"missing ad {adName} in metaRoot {rootName}");
        if (GetPropertyAsInt(ad, "enabled") == 0)
            return LeaveOut($"ad not enabled: {adName}");
        if (GetPropertyAsString(ad, "storelink") is not { Length: > 0 } link)
            return LeaveOut($"missing storelink property in ad {adName}");
        if (IsMissing(FindProperty(ad, "iconimage")))
            return LeaveOut($"missing iconimage in ad {adName}");
        if (ParseTexture(FindProperty(ad, "iconimage")) is not { } icon)
            return LeaveOut($"no iconimage found in ad {adName}");
        if (IsMissing(FindProperty(ad, "mainimages")))
            return LeaveOut($"missing mainimages in ad {adName}");
        JsonElement main = ParseMainImage(FindProperty(ad, "mainimages"));
        return (ParseTexture(main), ParseButtonTexture(main)) is ({ } picture, { } button)
            ? new JXXPromoAd(adName, icon, picture, button, link)
            : LeaveOut($"no mainimages found in ad {adName}");
    }

    static JXXPromoAd? LeaveOut(string problem)
    {
        Tell(problem);
        return null;
    }

    static void Tell(string problem) => JXXPromo.DebugLog($"JXXPromoDataParser : {problem}");

    /// <summary>The picture whose shape is nearest to the window's; among those of one shape, the nearest in height.</summary>
    static JsonElement ParseMainImage(JsonElement mainImages)
    {
        if (mainImages.ValueKind != JsonValueKind.Array)
            return default;
        double screenRatio = RatioOf(new Vector2(Screen.Width, Screen.Height));
        (JsonElement Entry, double Ratio, float Height) best = default;
        foreach (JsonElement entry in mainImages.EnumerateArray())
        {
            if (ParseTexture(entry) is not { Resolution: var size })
                continue;
            double ratio = RatioOf(size);
            bool isNearerInShape = Math.Abs(screenRatio - ratio) < Math.Abs(screenRatio - best.Ratio);
            bool isNearerInHeight = ratio == best.Ratio && Math.Abs(Screen.Height - size.Y) < Math.Abs(Screen.Height - best.Height);
            if (isNearerInShape || isNearerInHeight)
                best = (entry, ratio, size.Y);
        }
        return best.Entry;

        static double RatioOf(Vector2 size) => Math.Round(size.Y / size.X, 2);
    }

    static JXXPromoTexture? ParseTexture(JsonElement picture) => ParseTexture(picture, "url", "width", "height");

    static JXXPromoTexture? ParseButtonTexture(JsonElement picture) => ParseTexture(picture, "btn_url", "btn_x", "btn_y");

    static JXXPromoTexture? ParseTexture(JsonElement picture, string urlName, string xName, string yName)
    {
        var resolution = new Vector2(GetPropertyAsInt(picture, xName), GetPropertyAsInt(picture, yName));
        bool hasSize = resolution is { X: not 0, Y: not 0 };
        if (hasSize && GetPropertyAsString(picture, urlName) is { Length: > 0 } url)
            return new JXXPromoTexture(url, resolution);
        Tell(hasSize ? "ad is missing url" : "ad is missing width and height information");
        return null;
    }

    /// <summary>Undefined when it is missing or null, or when the owner is no object.</summary>
    static JsonElement FindProperty(JsonElement owner, string propertyName)
    {
        if (owner.ValueKind != JsonValueKind.Object)
            return default;
        foreach (string name in (ReadOnlySpan<string>)[propertyName + PlatformSuffix, propertyName])
            if (owner.TryGetProperty(name, out JsonElement value) && value.ValueKind != JsonValueKind.Null)
                return value;
        return default;
    }

    static bool IsMissing(JsonElement value) => value.ValueKind == JsonValueKind.Undefined;

    static string? GetPropertyAsString(JsonElement owner, string name)
        => FindProperty(owner, name) is { ValueKind: not JsonValueKind.Undefined } value ? value.ToString() : null;

    /// <summary>0 for all that is no whole number.</summary>
    static int GetPropertyAsInt(JsonElement owner, string name)
        => int.TryParse(GetPropertyAsString(owner, name), NumberStyles.Float, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
