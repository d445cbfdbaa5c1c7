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
        using Aes cipher = Cipher();
        byte[] data = cipher.EncryptCbc(Encoding.UTF8.GetBytes($"{PropertyStore.CalculateSaltAndHashedString(json)}\n{json}"), vector);
        return $$"""{"iv":"{{Convert.ToBase64String(vector)}}","data":"{{Convert.ToBase64String(data)}}"}""";
    }

    /// <summary>A <see cref="FormatException"/> when the text is not what <see cref="Write"/> made.</summary>
    public static CharacterSaveProperty Read(string text)
    {
        try
        {
            if (Decrypt(text).Split('\n', 2) is not [string check, string json] || check != $"{PropertyStore.CalculateSaltAndHashedString(json)}")
                throw new FormatException("its check value is wrong");
            return JsonSerializer.Deserialize<CharacterSaveProperty>(json, s_json) ?? throw new FormatException("it holds no records");
        }
        catch (Exception fault) when (fault is JsonException or CryptographicException)
        {
            throw new FormatException("it cannot be decoded", fault);
        }
    }

    static string Decrypt(string text)
    {
        if (JsonSerializer.Deserialize<Envelope>(text) is not { iv.Length: BlockBytes, data: not null } envelope)
            throw new FormatException("it has no vector or no data");
        using Aes cipher = Cipher();
        return Encoding.UTF8.GetString(cipher.DecryptCbc(envelope.data, envelope.iv));
    }

    static Aes Cipher()
    {
        var cipher = Aes.Create();
        cipher.Key = GameSettings.SaveKey;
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
