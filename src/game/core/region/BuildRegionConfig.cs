using System.Text.Json;

namespace Farlane.Game;

/// <summary>What differs between the builds for different regions: "region.json" beside the game's content, if there is one.</summary>
public sealed record BuildRegionConfig
{
    const string File = "region.json";

    public static BuildRegionConfig Current => field ??= Read();

    /// <summary>Null leaves the owner's own values, here and in the next.</summary>
    public DailySpinConfig? DailySpin { get; init; }

    public LinkSupportConfig? LinkSupport { get; init; }
    public TimeConfig Time { get; init; } = new(0);

    static BuildRegionConfig Read()
    {
        try
        {
            var options = new JsonSerializerOptions { PropertyNameCaseInsensitive = true, RespectNullableAnnotations = true };
            return (MPFile.Exists(File) ? JsonSerializer.Deserialize<BuildRegionConfig>(MPFile.ReadAllText(File), options) : null) ?? new();
        }
        catch (JsonException fault)
        {
            Log.Warning($"{File} is not read: {fault.Message}");
            return new();
        }
    }

    public sealed record TimeConfig(double offsetHourConfig);
}
