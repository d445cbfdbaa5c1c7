using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>What the backend tells a release of the game about itself, unsigned: features, update and boards.</summary>
public sealed class Release
{
    const string Folder = "/api/release/", KnownRelease = "10113000";

    readonly ServerFiles m_files;
    readonly Setting<int[]> m_features;
    readonly Setting<Update> m_update;

    internal Release(LocalServices services)
    {
        m_files = services.Files;
        m_features = services.Switches.Field("release.features", "1,2", "1 checked purchases, 2 cloud save, 3 payment gateway", ReadFeatures);
        m_update = services.Switches.Field("release.update", "none", "LINK VERSION [forced], or none", ReadUpdate);
        services.Routes.Post(Hosts.Api, $"{Folder}*", Describe);
    }

    Reply Describe(Request request)
    {
        if (request.Path != $"{Folder}{KnownRelease}/")
            return Reply.Refuse(Codes.NotFound);
        Update update = m_update.Value;
        return Reply.Ok(new JsonObject
        {
            ["features"] = new JsonArray([.. m_features.Value.Select(feature => (JsonNode)feature)]),
            ["update_link"] = update.Link,
            ["update_version"] = update.Version,
            ["disable"] = update.IsForced,
            ["leaderboards"] = JsonNode.Parse(m_files.Find("leaderboards.json")),
            ["playfab_id"] = "LOCAL",
        });
    }

    static int[] ReadFeatures(string text)
    {
        int[] features = [.. text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Where(word => word != "none").Select(Switchboard.ReadNumber)];
        return features.All(feature => feature is >= 1 and <= 3) ? features : throw new FormatException("a list of 1, 2 and 3 is wanted, or none");
    }

    static Update ReadUpdate(string text) => text.Split(' ') switch
    {
        ["none"] => new Update("", "", IsForced: false),
        [var link, var version] => new Update(link, version, IsForced: false),
        [var link, var version, "forced"] => new Update(link, version, IsForced: true),
        _ => throw new FormatException("LINK VERSION [forced] is wanted, or none"),
    };

    sealed record Update(string Link, string Version, bool IsForced);
}
