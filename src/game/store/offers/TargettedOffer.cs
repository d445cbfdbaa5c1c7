using System.Globalization;
using static Farlane.Game.PlayerStats;

namespace Farlane.Game;

/// <summary>A bundle at a lower price, and who may see it. A condition that the server's file leaves out holds for everybody.</summary>
public sealed class TargettedOffer
{
    const int TenthsPerSecond = 10;

    public string m_offerID = "";

    /// <summary>The entry that is sold, and the entry whose price it undercuts.</summary>
    public string m_storeOfferName = "";
    public string m_storeEffectName = "";
    public string m_descriptionStringID = "TARGETED_NEW_OFFER_GENERIC_BUNDLE";
    public int m_maxTimesToOffer = 1;
    public string? m_analyticsSetID;
    public bool m_showOnce;

    string? m_gameVersion;
    DateTime? m_validBefore, m_validAfter;
    int? m_runs, m_missionsCompleted, m_timePlayed, m_runDistance, m_cohortID, m_iaps;

    /// <summary>Null without the name of an entry. A value that cannot be read throws a <see cref="FormatException"/>.</summary>
    public static TargettedOffer? CreateFromLSON(LSONFaster.PropertySet keys)
    {
        if (Words("store_offer_name") is not { } name)
            return null;
        var offer = new TargettedOffer
        {
            m_storeOfferName = StoreContent.FormatIdentifier(name),
            m_storeEffectName = StoreContent.FormatIdentifier(Words("store_effect_name")),
            m_offerID = Words("offerid") ?? name,
            m_analyticsSetID = Words("set_id"),
            m_showOnce = bool.Parse(Words("show_once") ?? "false"),
            m_gameVersion = VersionIdentifiers.IsValidVersionString(Words("game_version")) ? Words("game_version") : null,
            m_runs = Number("runs"),
            m_missionsCompleted = Number("missionscompleted"),
            m_timePlayed = Number("timeplayed"),
            m_runDistance = Number("rundistance"),
            m_cohortID = Number("cohort_id"),
            m_iaps = Number("iaps"),
            m_validBefore = Date("valid_before"),
            m_validAfter = Date("valid_after"),
        };
        offer.m_descriptionStringID = QVStrings.PrepareIdentifier(Words("description_string_id")) ?? offer.m_descriptionStringID;
        offer.m_maxTimesToOffer = Number("maxtimestooffer") ?? offer.m_maxTimesToOffer;
        return offer;

        string? Words(string key) => keys.GetProperty(key)?.StringValue;

        int? Number(string key) => Words(key) is not { } text ? null
            : int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number
            : throw new FormatException($"{key} is no number");

        DateTime? Date(string key)
        {
            DateTime? date = StoreDates.Parse(Words(key));
            if (date is null && Words(key) is { } text)
                Log.Warning("Invalid date time format: " + text);
            return date;
        }
    }

    public bool PassesConstraints()
        => (m_gameVersion is null || Version.Parse(VersionIdentifiers.Current) >= Version.Parse(m_gameVersion))
            && Reaches(GetStat(StatNames.NumberOfRuns_Total), m_runs)
            && Reaches(GetStat(StatNames.MissionsCompleted_Total), m_missionsCompleted)
            && Reaches(GetStat(StatNames.TimePlayed_Total) / TenthsPerSecond, m_timePlayed)
            && Reaches((int)GetDistance(DistanceNames.DistanceRun_Total), m_runDistance)
            && Reaches(GetStat(StatNames.InAppPurchases_Total), m_iaps)
            && (m_cohortID is null || m_cohortID == ABTesting.Cohort)
            && (m_validAfter is null || StoreDates.DeviceNow >= m_validAfter)
            && (m_validBefore is null || StoreDates.DeviceNow < m_validBefore)
            && !(m_showOnce && OfferState.PlayerHasSeenOfferBefore(m_offerID));

    static bool Reaches(int value, int? least) => least is null || value >= least;
}
