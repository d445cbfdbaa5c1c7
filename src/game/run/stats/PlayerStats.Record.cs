namespace Farlane.Game;

public sealed partial class PlayerStats
{
    /// <summary>Points. All of them are saved, whatever their names end in.</summary>
    public enum LongStatNames
    {
        Score, ScoreTotal, ScoreStartOfRun, ScoreLastDroppedRings, ScoreLastJump, Score_Run_Best, Score_BoosterEndRunBonus_Total,
        Score_BoosterEnemyCombos_Total, Score_BoosterRingStreaks_Total, ScoreAsKovrin_Total, ScoreAsDravel_Run,
        Score_BoosterEnemyCombosAsTarquil_Total,
    }

    /// <summary>Metres. Those that tell when something last happened hold the total of that moment.</summary>
    public enum DistanceNames
    {
        DistanceRun_Total, DistanceLastMissedRing, DistanceLastPickedRing, DistanceLastBanked, Distance_Run_Best,
        DistanceAsGorvath_Total, DistanceRun_Session, DistanceRun_Run, DistanceRunLastRevive_Run, DistanceChangedLane,
        DistanceDashMeterFilled, DistanceAsKovrin_Total, DistanceAsBrannoc_Total, DistanceAsBrannoc_Run, DistanceAsPomrel_Run,
        DistanceAsTarquil_Total, DistanceAsKestro_Total, DistanceAsTamsel_Total, DistanceAsDravel_Total, DistanceAsMibbet_Total,
        DistanceAsCarsip_Total, DistanceAsPomrel_Total, DistanceRunMap_Total, DistanceRunMap_Session, DistanceRunMap_Today,
        DistanceRunMap_Run, DistanceInZone_Beach, DistanceInZone_Grass, DistanceInZone_Temple, DistanceInZone_Vorlask,
        DistanceInZone_Ombrik, DistanceInZone_Pendry_Zone,
    }

    /// <summary>By the player's own clock.</summary>
    public enum DateNames { LastDayPlayed, LastDayNotPlayed, StarterPackDate, StorePromoDay }

    /// <summary>Which of the four arrays a mission or an achievement looks at.</summary>
    public enum StatTypes { Int, Long, Float, Date }

    public sealed class Stats
    {
        public readonly int[] m_trackedStats = new int[Utils.GetEnumCount<StatNames>()];
        public readonly long[] m_trackedLongStats = new long[Utils.GetEnumCount<LongStatNames>()];
        public readonly float[] m_trackedDistances = new float[Utils.GetEnumCount<DistanceNames>()];
        public readonly DateTime[] m_trackedDates = new DateTime[Utils.GetEnumCount<DateNames>()];
        readonly float[] m_distanceRests = new float[Utils.GetEnumCount<DistanceNames>()];

        public ref int this[StatNames name] => ref m_trackedStats[(int)name];
        public ref long this[LongStatNames name] => ref m_trackedLongStats[(int)name];
        public ref float this[DistanceNames name] => ref m_trackedDistances[(int)name];
        public ref DateTime this[DateNames name] => ref m_trackedDates[(int)name];

        /// <summary>After some days on the road a frame's few centimetres are lost in a total. What that cannot take yet waits for the next frame.</summary>
        internal void IncreaseDistance(DistanceNames name, float metres)
        {
            ref float total = ref this[name];
            ref float rest = ref m_distanceRests[(int)name];
            float before = total, due = metres + rest;
            total += due;
            rest = due - (total - before);
        }
    }
}
