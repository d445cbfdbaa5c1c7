using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Farlane.Game;

/// <summary>
/// "settings.json" in the player's folder: what belongs to this installation and not into the source. Secrets are made when they
/// are first needed; without them no save can be read, so the file has a mirror like the saves.
/// </summary>
public static class GameSettings
{
    const int SecretBytes = 16;

    static readonly MirroredFile s_file = new("user/settings.json", "user/backup/settings.json");
    static JsonObject? s_values;

    public static byte[] SaveKey => Convert.FromBase64String(Secret("saveKey", IsKey));
    public static string SaveSalt => Secret("saveSalt", salt => salt.Length > 0);

    static JsonObject Values => s_values ??= s_file.Read(Parse) ?? [];

    /// <summary>Null when it is missing or no text.</summary>
    public static string? Text(string name) => Values[name] is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    /// <summary>Written at once. A failure reaches the caller and changes nothing.</summary>
    public static void Set(string name, string value)
    {
        var changed = (JsonObject)Values.DeepClone();
        changed[name] = value;
        s_file.Write(changed.ToJsonString(new JsonSerializerOptions { WriteIndented = true }));
        s_values = changed;
    }

    static string Secret(string name, Func<string, bool> isUsable)
    {
        if (Text(name) is not { } secret || !isUsable(secret))
            Set(name, secret = Convert.ToBase64String(RandomNumberGenerator.GetBytes(SecretBytes)));
        return secret;
    }

    static bool IsKey(string text) => Convert.TryFromBase64String(text, new byte[SecretBytes], out int length) && length == SecretBytes;

    static JsonObject Parse(string text)
    {
        try
        {
            var options = new JsonDocumentOptions { AllowTrailingCommas = true, AllowDuplicateProperties = false };
            return JsonNode.Parse(text.TrimStart('\uFEFF'), documentOptions: options) as JsonObject ?? throw new FormatException("it is no JSON object");
        }
        catch (JsonException fault)
        {
            throw new FormatException(fault.Message, fault);
        }
    }
}
