using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>
/// "settings.json" in the player's folder: what belongs to this installation and not into the source. People edit it by hand, so
/// the keys of the save lie elsewhere, in <see cref="Secrets"/>, and a slip of the hand costs no more than the entry it is in: that
/// one is as in the last sound version.
/// </summary>
public static partial class GameSettings
{
    const int SaveSecretBytes = 16;

    static JsonObject? s_values;

    public static byte[] SaveKey => Convert.FromBase64String(Secrets.GetOrMake(Secrets.SaveKey, SaveSecretBytes, IsSaveKey));
    public static string SaveSalt => Secrets.GetOrMake(Secrets.SaveSalt, SaveSecretBytes, isUsable: _ => true);

    internal static MirroredFile Storage { get; } = new("user/settings.json", "user/backup/settings.json");

    static JsonObject Values => s_values ??= Read() ?? [];

    /// <summary>Null when it is missing or no text.</summary>
    public static string? Text(string name) => TextOf(Values[name]);

    /// <summary>A member of an object.</summary>
    public static string? Text(string name, string member) => TextOf((Values[name] as JsonObject)?[member]);

    /// <summary>In Base64. Unless the settings give it, it is made once, of so many random bytes.</summary>
    public static string Secret(string name, int bytes) => Text(name) ?? Secrets.GetOrMake(name, bytes, text => Secrets.IsBase64(text, bytes));

    /// <summary>Written at once. Where that fails, it holds until the game ends.</summary>
    public static void Set(string name, string value)
    {
        Values[name] = value;

        // Read anew, because somebody may have edited the file while the game ran.
        if (Read() is not { } stored)
            return;
        stored[name] = value;
        Write(stored);
    }

    internal static bool IsSaveKey(string text) => Secrets.IsBase64(text, SaveSecretBytes);

    static string? TextOf(JsonNode? node) => node is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    /// <summary>Null when the file cannot be opened.</summary>
    static JsonObject? Read()
    {
        Secrets.Open();
        Dictionary<string, JsonNode> rescued = [];
        try
        {
            JsonObject values = Storage.Read(text => Parse(text, rescued)) ?? [];
            if (rescued.Count == 0)
                return values;
            Log.Warning($"Of the damaged settings these still hold: {string.Join(", ", rescued.Keys)}");
            foreach ((string name, JsonNode value) in rescued)
                values[name] = value;
            Write(values);
            return values;
        }
        catch (IOException)
        {
            return null;
        }
    }

    static void Write(JsonObject values)
        => ProfileWrites.Try(() => Storage.Write(values.ToJsonString(new JsonSerializerOptions { WriteIndented = true })));

    /// <param name="rescued">Takes what can be read of a damaged text. The player's own file is read before its copy.</param>
    static JsonObject Parse(string text, Dictionary<string, JsonNode> rescued)
    {
        try
        {
            var options = new JsonDocumentOptions { AllowTrailingCommas = true, AllowDuplicateProperties = false };
            JsonNode? root = JsonNode.Parse(text.TrimStart('\uFEFF'), documentOptions: options);

            // Texts are decoded only when they are used, and a broken escape would throw then.
            root?.ToJsonString();
            return root as JsonObject ?? throw new FormatException("it is no JSON object");
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or ArgumentException)
        {
            foreach ((string name, JsonNode? value) in Rescue(text))
                rescued.TryAdd(name, value!.DeepClone());
            throw new FormatException(fault.Message, fault);
        }
    }

    static JsonObject Rescue(string text)
    {
        JsonObject sound = [];
        foreach (Match group in ObjectMember().Matches(text))
            sound[group.Groups["name"].Value] = Rescue(group.Groups["members"].Value);
        foreach ((string name, string value) in Secrets.Scan(ObjectMember().Replace(text, "")))
            sound[name] = value;
        return sound;
    }

    [GeneratedRegex("""
        "(?<name>\w+)"\s*:\s*\{(?<members>[^{}]*)\}
        """)]
    private static partial Regex ObjectMember();
}
