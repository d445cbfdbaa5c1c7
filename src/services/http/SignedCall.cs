using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>A post whose signature has been checked, inside its transaction.</summary>
public sealed record SignedCall(IReadOnlyDictionary<string, string> Fields, Sql Sql, long Now)
{
    /// <summary>Whose token it bears; empty on a path that needs none.</summary>
    public string Player { get; init; } = "";
    public string Device { get; init; } = "";

    internal string ServerSecret { private get; init; } = "";

    /// <summary>A missing field is a bad request.</summary>
    public string this[string field] => Fields.GetValueOrDefault(field) ?? throw new Refusal(Codes.BadRequest);

    /// <summary>Success: the record with "time" before it and "sign" behind it.</summary>
    /// <param name="verified">The members whose values are signed, in order; without any, "time" alone.</param>
    public Reply Answer(JsonObject? record = null, params string[] verified)
    {
        JsonObject data = record ?? [];
        data.Insert(0, "time", Now);
        IEnumerable<string?> values = verified.DefaultIfEmpty("time").Select(name => data[name]?.ToString());
        data["sign"] = Signature.Of(ServerSecret, string.Concat(values));
        return Reply.Ok(data);
    }
}
