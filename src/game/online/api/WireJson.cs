using System.Text.Json;
using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>The JSON of the backend's replies.</summary>
static partial class WireJson
{
    const int LongestLogged = 500;

    [Kept] static readonly JsonSerializerOptions s_options = new() { IncludeFields = true, MaxDepth = 32, RespectNullableAnnotations = true };

    /// <summary>Null for what is no envelope, and for a success without its data.</summary>
    public static BaseMessage<T>? Read<T>(string body) where T : ResponseData
    {
        try
        {
            return JsonSerializer.Deserialize<BaseMessage<T>>(body, s_options) is { } reply and not { code: 0, data: null } ? reply : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static string ForLog<T>(T record) where T : ResponseData => ForLog(JsonSerializer.Serialize(record, s_options));

    /// <summary>Short, and without its texts: among them are tokens, the ids that players log in with, and mail.</summary>
    public static string ForLog(string body) => Text().Replace(body[..Math.Min(body.Length, LongestLogged)], "$1***");

    [GeneratedRegex("""(:\s*")(?:[^"\\]|\\.)*""")]
    private static partial Regex Text();
}
