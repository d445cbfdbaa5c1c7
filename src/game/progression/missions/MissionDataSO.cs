using System.Text.RegularExpressions;

namespace Farlane.Game;

/// <summary>The definition of a mission: one row of tables/missions.txt.</summary>
public sealed partial class MissionDataSO
{
    public bool m_missionEnable = true;
    public int m_missionOrder;
    public MissionTracker.MissionType m_missionType;
    public MissionRepetitionType m_repititionType;
    public string m_localisationString = "";
    public Sprite? m_icon;
    public int m_xpAwarded = 5;
    public int m_coinsAwarded = 5;
    public bool m_resetEachRun;

    /// <summary>The target of a fixed mission, and the one from which an endless mission grows.</summary>
    public int m_minAmountNeeded;
    public int m_maxAmountNeeded;
    public float m_maxScalar = 5;
    public float m_scalarIncrement = .05f;
    public int m_minAmountStepSize = 1;
    public bool m_runDistanceInRandomZone;
    public bool m_scoreAsRandomCharacter;

    public enum MissionRepetitionType
    {
        Beginner,
        Regular,
        Infinite,
    }

    public bool IsEndless => m_repititionType == MissionRepetitionType.Infinite;
    public bool PicksZone => m_runDistanceInRandomZone && m_missionType == MissionTracker.MissionType.Run_Distance;
    public bool PicksCharacter => m_scoreAsRandomCharacter && m_missionType == MissionTracker.MissionType.Score_Points;

    public static MissionDataSO[] ReadAll(Table table)
    {
        List<MissionDataSO> all = [];
        ReadSection("beginner", MissionRepetitionType.Beginner);
        ReadSection("regular", MissionRepetitionType.Regular);
        ReadSection("endless", MissionRepetitionType.Infinite);
        if (!all.Exists(definition => definition is { IsEndless: true, m_missionEnable: true }))
            throw table["endless"].Error("at least one endless mission must be enabled");
        return [.. all];

        void ReadSection(string name, MissionRepetitionType repetition)
        {
            foreach (TableRecord row in table[name].Rows)
                all.Add(Read(row, repetition, order: all.Count + 1));
        }
    }

    public MissionTracker.MissionSpec ConvertToMissionSpec() => new()
    {
        m_missionType = m_missionType,
        m_amountNeeded = m_minAmountNeeded,
        m_resetEachRun = m_resetEachRun,
        m_skipCost = 0,
        m_sourceData = this,
    };

    static MissionDataSO Read(TableRecord row, MissionRepetitionType repetition, int order)
    {
        var type = row.Get<MissionTracker.MissionType>("missionType");
        if (type == MissionTracker.MissionType.RunAsHobrin_Distance)
            throw row.Error($"no statistic counts {type}");
        var definition = new MissionDataSO
        {
            m_missionEnable = !row.Says("disabled", "yes"),
            m_missionOrder = order,
            m_missionType = type,
            m_repititionType = repetition,
            m_localisationString = QVStrings.PrepareIdentifier(row.Get<string>("text")),
            m_icon = Assets.Load<Sprite>(IconOf(type)),
            m_xpAwarded = row.Get<int>("xpAwarded"),
            m_coinsAwarded = row.Get<int>("coinsAwarded"),
            m_resetEachRun = row.Says("oneRun", "yes"),
            m_minAmountNeeded = row.Get<int>("amount"),
            m_runDistanceInRandomZone = row.Says("random", "zone"),
            m_scoreAsRandomCharacter = row.Says("random", "character"),
        };
        if (definition.IsEndless)
        {
            definition.m_maxAmountNeeded = row.Get<int>("maxAmount");
            definition.m_maxScalar = row.Get<float>("maxScalar");
            definition.m_scalarIncrement = row.Get<float>("scalarIncrement");
            definition.m_minAmountStepSize = row.Get<int>("step");
        }
        if (definition.m_minAmountNeeded < 1 || definition.m_minAmountStepSize < 1)
            throw row.Error("amount and step must be at least 1");
        return definition;
    }

    /// <summary>CompleteDC_Times has the picture "ui/mission_complete_dc_times". All missions of one courier share theirs.</summary>
    static string IconOf(MissionTracker.MissionType type)
    {
        string name = type.ToString();
        if (name.StartsWith("RunAs", StringComparison.Ordinal))
            name = "RunAs";
        return $"ui/mission_{BetweenWords().Replace(name, "_").ToLowerInvariant()}";
    }

    [GeneratedRegex("(?<=[a-z0-9])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex BetweenWords();
}
