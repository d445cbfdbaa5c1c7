/*
 * Builds a zone from one entry of the zones file. Read folds the lines over a zone that starts
 * with its name and default values, and WithValueOf answers each line with a changed copy. A key
 * left out keeps its default, a repeated one takes the last value, and an unknown one throws.
 */
using static Farlane.Game.TrackDatabase;

namespace Farlane.Game;

/// <summary>Reads one entry of zones.txt.</summary>
static class ZoneReader
{
    public static ZoneInfo Read(TrackBlock block) => block.Lines.Aggregate(new ZoneInfo(block.Name), WithValueOf);

    /// <summary>
    /// A code may not contain "end" because PieceReader puts it in front of piece names, where its
    /// own check does not see it. The terrain keys copy the nested setting, so that values read
    /// earlier survive.
    /// </summary>
    static ZoneInfo WithValueOf(ZoneInfo zone, TrackLine line) => line.Key switch
    {
        "code" when line.Word().Contains("end") => throw line.Error("\"end\" in a segment's name announces a gap"),
        "code" => zone with { Code = line.Word() },
        "Analytics" => zone with { Analytics = line.Choice<GameAnalytics.Zone>() },
        "IsAvailable" => zone with { IsAvailable = line.YesOrNo() },
        "IsBossZone" => zone with { IsBossZone = line.YesOrNo() },
        "HeightOffset" => zone with { HeightOffset = line.Float() },
        "AllowedTimesOfDay" => zone with { AllowedTimesOfDay = line.Int() },
        "SkyDomeType" => zone with { SkyDomeType = line.Int() },
        "WaterType" => zone with { WaterType = (WaterConfiguration.WaterZone)line.Int() },
        "ScenicsType" => zone with { ScenicsType = line.Int() },
        "HasCoral" => zone with { HasCoral = line.YesOrNo() },
        "FootstepType" => zone with { FootstepType = line.Choice<FootstepType>() },
        "TvOffsetU" => zone with { TvOffsetU = line.Int() },
        "TvOffsetV" => zone with { TvOffsetV = line.Int() },
        "TerrainSetting.MotraSize" => zone with { TerrainSetting = zone.TerrainSetting with { MotraSize = line.Int() } },
        "TerrainSetting.Resolution" => zone with { TerrainSetting = zone.TerrainSetting with { Resolution = line.Int() } },
        "TerrainSetting.MaxHeight" => zone with { TerrainSetting = zone.TerrainSetting with { MaxHeight = line.Float() } },
        "TerrainSetting.BlurSize" => zone with { TerrainSetting = zone.TerrainSetting with { BlurSize = line.Int() } },
        _ => throw line.UnknownKey(),
    };
}
