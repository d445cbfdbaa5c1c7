using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Farlane.Game;

/// <summary>The form of "charactersave.data": the records as JSON behind a salted check, encrypted under a new vector each time.</summary>
static class CharacterFile
{
    const int BlockBytes = 16;

    [Kept]
    static readonly JsonSerializerOptions s_json = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters =
        {
            new ParallelArrays<Dictionary<string, int>, int>(),
            new ParallelArrays<Dictionary<string, long>, long>(),
            new ParallelArrays<Dictionary<string, float>, float>(),
            new ParallelArrays<Dictionary<string, double>, double>(),
            new ParallelArrays<Dictionary<string, string>, string>(),
            new ParallelArrays<StringBoolDictionary, bool>(),
        },
    };

    public static string Write(CharacterSaveProperty records)
    {
        string json = JsonSerializer.Serialize(records, s_json);
        byte[] vector = RandomNumberGenerator.GetBytes(BlockBytes);
        using Aes cipher = Cipher(GameSettings.SaveKey);
        byte[] data = cipher.EncryptCbc(Encoding.UTF8.GetBytes($"{PropertyStore.CalculateSaltAndHashedString(json)}\n{json}"), vector);
        return $$"""{"iv":"{{Convert.ToBase64String(vector)}}","data":"{{Convert.ToBase64String(data)}}"}""";
    }

    /// <summary>A <see cref="FormatException"/> when the text is not what <see cref="Write"/> made, under any key there is.</summary>
    public static CharacterSaveProperty Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<CharacterSaveProperty>(Open(text), s_json) ?? throw new FormatException("it holds no records");
        }
        catch (JsonException fault)
        {
            throw new FormatException("it cannot be decoded", fault);
        }
    }

    /// <summary>The key that fits is used from then on.</summary>
    static string Open(string text)
    {
        if (JsonSerializer.Deserialize<Envelope>(text) is not { iv.Length: BlockBytes, data: not null } envelope)
            throw new FormatException("it has no vector or no data");
        foreach (string key in Secrets.All(Secrets.SaveKey).Where(GameSettings.IsSaveKey))
        {
            if (Decrypt(envelope, Convert.FromBase64String(key))?.Split('\n', 2) is not [string check, string json] || !SaltedCheck.Fits(json, check))
                continue;
            Secrets.Prefer(Secrets.SaveKey, key);
            return json;
        }
        throw new FormatException("no key opens it");
    }

    /// <summary>A wrong key gives null or nonsense.</summary>
    static string? Decrypt(Envelope envelope, byte[] key)
    {
        try
        {
            using Aes cipher = Cipher(key);
            return Encoding.UTF8.GetString(cipher.DecryptCbc(envelope.data!, envelope.iv!));
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    static Aes Cipher(byte[] key)
    {
        var cipher = Aes.Create();
        cipher.Key = key;
        return cipher;
    }

    sealed record Envelope(byte[]? iv, byte[]? data);

    sealed class ParallelArrays<TDictionary, T> : JsonConverter<TDictionary> where TDictionary : Dictionary<string, T>, new()
    {
        public override TDictionary Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            Pairs? pairs = JsonSerializer.Deserialize<Pairs>(ref reader, options);
            var dictionary = new TDictionary();
            foreach ((string key, T value) in (pairs?.m_keys ?? []).Zip(pairs?.m_values ?? []))
                dictionary[key] = value;
            return dictionary;
        }

        public override void Write(Utf8JsonWriter writer, TDictionary value, JsonSerializerOptions options)
            => JsonSerializer.Serialize(writer, new Pairs([.. value.Keys], [.. value.Values]), options);

        sealed record Pairs(string[]? m_keys, T[]? m_values);
    }
}
