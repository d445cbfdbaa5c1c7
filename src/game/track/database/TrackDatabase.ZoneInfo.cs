namespace Farlane.Game;

public sealed partial class TrackDatabase
{
    /// <summary>What a zone's floor sounds like.</summary>
    public enum FootstepType
    {
        Grass,
        Stone,
    }

    public sealed record ZoneInfo(string Name)
    {
        /// <summary>What the names of its segments begin with.</summary>
        public string Code { get; init; } = Name;

        public GameAnalytics.Zone Analytics { get; init; }
        public bool IsAvailable { get; init; } = true;
        public bool IsBossZone { get; init; }
        public float HeightOffset { get; init; }

        /// <summary>Bit n allows the n-th time of day.</summary>
        public int AllowedTimesOfDay { get; init; } = 15;

        /// <summary>Which of the skies of <see cref="PlatformLighting"/>.</summary>
        public int SkyDomeType { get; init; }
        public WaterConfiguration.WaterZone WaterType { get; init; }

        /// <summary>Which of the backdrops of <see cref="BackgroundScenicsConfiguration"/>.</summary>
        public int ScenicsType { get; init; }
        public bool HasCoral { get; init; }
        public FootstepType FootstepType { get; init; }

        /// <summary>Column of its picture on the sign of a spring.</summary>
        public int TvOffsetU { get; init; }

        /// <summary>Row of that picture.</summary>
        public int TvOffsetV { get; init; }

        public TerrainManager.TerrainSetting TerrainSetting { get; init; } = new();
    }
}
