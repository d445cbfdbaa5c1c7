/*
 * Turns the properties of an event's file into a FestiveEvent, or rejects the file as a whole.
 * CreateEventFromLSONData wraps the properties in Keys and hands them to Read, which checks the
 * format and the two names first and then fills the event group by group. Keys converts the
 * values, and a bad number or name throws a FormatException that ends the reading. Dates, flags,
 * versions, notices and enum names fall back to a default instead, so a mistake there changes the
 * event without rejecting it.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static Farlane.Game.VersionIdentifiers;

namespace Farlane.Game;

// The event's file. It comes from outside, so it is checked here and trusted afterwards.
public sealed partial class FestiveEvent
{
    /// <summary>Null, with one warning, for a file that describes no usable event.</summary>
    public static FestiveEvent? CreateEventFromLSONData(LSONFaster? data)
    {
        try
        {
            // The event stays local until Read has returned, so a file rejected halfway leaves no
            // partly filled event behind. Only a FormatException becomes null; other exceptions
            // reach the caller.
            var liveEvent = new FestiveEvent();
            liveEvent.Read(new Keys(data?.FindRoot("festiveevent")?.Properties ?? throw new FormatException("it has no [festiveevent]")));
            return liveEvent;
        }
        catch (FormatException problem)
        {
            Log.Warning($"An event's file is rejected: {problem.Message}");
            return null;
        }
    }

    /// <summary>
    /// Case is ignored but spaces are not: "YES" is true, while " yes" gives the default.
    /// </summary>
    public static bool ConvertStringToBool(string text, bool defaultValue) => text.ToLowerInvariant() switch
    {
        "1" or "true" or "yes" or "y" => true,
        "0" or "false" or "no" or "n" => false,
        _ => defaultValue,
    };

    /// <summary>"2026-01-12_08.00.00", in UTC. What cannot be read gives the earliest date.</summary>
    public static DateTime GetDateTimeForLSONProperty(string text)
    {
        // Text without an offset is taken as UTC and stays in UTC; without the second flag the
        // result would be converted to local time.
        const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

        string spelled = text.Replace('_', ' ').Replace('.', ':');
        return DateTime.TryParse(spelled, CultureInfo.InvariantCulture, AsUtc, out DateTime date) ? date : DateTime.MinValue;
    }

    /// <summary>Only a member's exact name counts.</summary>
    public static T ToEnum<T>(string? text, T defaultValue) where T : struct, Enum
        => text is not null && Enum.GetNames<T>().Contains(text) ? Enum.Parse<T>(text) : defaultValue;

    void Read(Keys keys)
    {
        m_iConfig_FormatVersion = keys.Number("config_formatversion");
        // A file without the key passes with format 0; one that has the key must match the
        // constant exactly.
        if (keys["config_formatversion"] is not null && m_iConfig_FormatVersion != FestiveEventManager.CONFIG_FORMAT_VERSION)
            throw new FormatException($"its format is {m_iConfig_FormatVersion}");
        // Name gives null for an empty value too, so absent and empty are both rejected.
        // PropertyName builds its keys from this pair.
        m_sEventName = keys.Name("event_name") ?? throw new FormatException("event_name is missing");
        m_sEventUniqueID = keys.Name("event_unique_id") ?? throw new FormatException("event_unique_id is missing");
        // Exactly one character from 0 to 3 counts: '2' - '0' is 2, Expired. An absent, longer or
        // other value gives 0, Off.
        m_iEventState = keys["event_state"] is [>= '0' and <= '3' and var state] ? state - '0' : 0;
        m_iConfigVersion = keys.Number("event_configversion");
        ReadAudience(keys);
        ReadTimes(keys);
        ReadRules(keys);
        ReadRewards(keys);
        ReadContent(keys);
        // Has to follow ReadRules, which sets the amount. A missing key reads as 0 as well, and
        // the event is still accepted.
        if (m_iCollectibleAmountRequired == 0)
            Log.Warning($"The event {m_sEventName} asks for no tokens: it is won at once");
    }

    void ReadAudience(Keys keys)
    {
        m_sMinGameVersion = keys.Version("event_mingameversion") ?? m_sMinGameVersion;
        m_sMaxGameVersion = keys.Version("event_maxgameversion") ?? m_sMaxGameVersion;
        m_sPlatformSupportedString = keys["supported_platforms"] ?? "";
        m_sSupportedRegions = keys["event_supportedregion"] ?? "";
        m_iAgeMinimum = keys.Number("event_ageminimum");
        // The platform is a case-sensitive substring search, so an absent list, read as "",
        // matches no platform with a non-empty name. A version equal to either bound still suits.
        SuitsThisGame = m_sPlatformSupportedString.Contains(FestiveEventFileDownloader.GetPlatformCompatabilityString())
            && CheckVersionNumbers(m_sMinGameVersion, Current) != VersionStatus.Higher
            && CheckVersionNumbers(m_sMaxGameVersion, Current) != VersionStatus.Lower;
    }

    void ReadTimes(Keys keys)
    {
        m_dStartDate = keys["start_date"] is { } start ? GetDateTimeForLSONProperty(start) : Time.UtcNow;
        // An absent or unreadable end gives the earliest date, which makes IsOver true and the
        // remaining time zero.
        m_dEndDate = GetDateTimeForLSONProperty(keys["end_date"] ?? "");
        m_iMinsRequiredToIntroEvent = keys.Number("event_minsrequiredtointro");
        keys.ReadNotice("event_start_notice", ref m_eventStartNotice, ref m_eventStartNoticeEnabled);
        keys.ReadNotice("event_end_notice", ref m_eventEndNotice, ref m_eventEndNoticeEnabled);
        keys.ReadNotice("event_coming_soon_notice", ref m_eventComingSoonNotice, ref m_eventComingSoonNoticeEnabled);
    }

    void ReadRules(Keys keys)
    {
        m_eventRuleType = ToEnum(keys["event_rules"], EventRule.Collect);
        m_eventAccessType = ToEnum(keys["event_access"], EventAccess.Open);
        m_iCollectibleAmountRequired = keys.Count("collectible_reward_unlockamount");
        m_iCollectable_MinSpawnSpacing = keys.Count("collectible_minspawnspacing");
        m_iCollectable_MaxSpawnSpacing = keys.Count("collectible_maxspawnspacing");
        m_availableZones = keys["available_zones"];
        m_allowBossEncounterDuringRun = keys.Option("allow_boss_encounter_during_run");
        // Absent leaves null, the hour of all runs; present but unknown gives day.
        m_firstTimeOfDay = keys["first_time_of_day"] is { } hour ? ToEnum(hour, DayNightController.TimeOfDay.day) : null;
        // The true default covers only a text that is present but unreadable. Without the key the
        // option is false, like the others.
        DisplayWidgetOnMainMenu = keys.Option("option_displaywidgetonmainmenu", ifUnreadable: true);
        DisplayPrizeBuyOptionOnTicketDialog = keys.Option("option_displayprizebuyoptiononticketdialog");
        AllowRunAsEventCharacter = keys.Option("option_allowrunaseventcharacter");
        ForceRunAsEventCharacter = keys.Option("option_forcerunaseventcharacter");
    }

    void ReadRewards(Keys keys)
    {
        m_lRewardList = [.. keys.List("event_reward").Select(ReadReward)];
        // ReadOverride gives null for a malformed offer, and OfType drops it. The order of the
        // file is kept, because ReachedOverride takes the last offer that fits.
        m_lRewardOverides = [.. keys.List("event_rewardoveride").Select(ReadOverride).OfType<EventRewardOverides>()];
        m_enableAlternativeReward = keys.Option("enable_alternative_reward");
        m_alternativeRewardStoreId = keys["alternative_reward_store_id"] ?? m_alternativeRewardStoreId;
    }

    void ReadContent(Keys keys)
    {
        m_iAssetBundleVersion = keys.Number("event_assetversion");
        m_sLocalisationKey = keys["localisationkey"];
        m_sLocalisationFileName = keys.Name("localisationfile");
        IEnumerable<int> slots = Enumerable.Range(0, FestiveEventManager.MAX_COLLECTABLES_PER_EVENT);
        // Empty slots are dropped and the rest move up: with only collectibleprefab_0 and
        // collectibleprefab_2 given, the second name lands at index 1.
        m_asCollectibleNames = [.. slots.Select(slot => keys.Name($"collectibleprefab_{slot}")).OfType<string>()];
        // The key is the member's own name in lower case, so renaming a member changes the key
        // that files must use. A slot without a name still gets its entry, with null.
        for (TextureAssetRef slot = 0; slot < TextureAssetRef.end; slot++)
            m_textureAssets.Add(new TextureAsset(slot, keys.Name($"{slot}".ToLowerInvariant())));
    }

    /// <summary>"ItemName_x" or "FunctionCall_x".</summary>
    static RewardObject ReadReward(string entry)
    {
        if (entry.Contains(nameof(RewardType.ItemName)))
            return new RewardObject(StoreContent.FormatIdentifier(entry.Replace("ItemName_", "")), RewardType.ItemName);
        // "FunctionCall_Pick" becomes "Pick", without the store's formatting; FirstReward passes
        // it to CallCustomFunctionForReward.
        if (entry.Contains(nameof(RewardType.FunctionCall)))
            return new RewardObject(entry.Replace("FunctionCall_", ""), RewardType.FunctionCall);
        throw new FormatException($"the reward \"{entry}\" is of no known type");
    }

    /// <summary>"ItemName_x%50%30": from half way on, x at 30% off. Null for anything else.</summary>
    static EventRewardOverides? ReadOverride(string entry)
    {
        if (entry.Split('%') is not [var reward, var share, var off] || !int.TryParse(share, out int from) || !int.TryParse(off, out int discount))
            return null;
        // The share is tested before ReadReward runs: 120 only drops the offer, whereas an unknown
        // reward type with a share of 50 throws and rejects the whole file.
        return from is >= 0 and <= 100 ? new EventRewardOverides(ReadReward(reward), from, discount) : null;
    }

    /// <summary>
    /// The whole text must match, and each dot needs a name character after it: "a.b" passes, but
    /// ".a", "a..b" and anything with a slash do not.
    /// </summary>
    [GeneratedRegex(@"\A[A-Za-z0-9_][A-Za-z0-9_ -]*(\.[A-Za-z0-9_-]+)*\z")]
    private static partial Regex PlainName();

    /// <summary>The values of a file by their kind. One that is not of its kind throws a <see cref="FormatException"/>.</summary>
    readonly struct Keys(LSONFaster.PropertySet properties)
    {
        public string? this[string key] => properties.GetProperty(key)?.StringValue;

        /// <summary>
        /// Only an absent key reads as 0. An empty value, inner or outer spaces, separators as in
        /// "1,000" and a number too large for an int all throw.
        /// </summary>
        public int Number(string key)
            => int.TryParse(this[key] ?? "0", NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
                ? number
                : throw new FormatException($"{key} is no whole number");

        public int Count(string key) => Number(key) is >= 0 and var count ? count : throw new FormatException($"{key} is negative");

        /// <summary>Names become parts of paths and of saved lists.</summary>
        public string? Name(string key) => this[key] switch
        {
            null or "" => null,
            var name when PlainName().IsMatch(name) => name,
            _ => throw new FormatException($"{key} is no plain name"),
        };

        public string? Version(string key) => IsValidVersionString(this[key]) ? this[key] : null;

        public bool Option(string key, bool ifUnreadable = false) => this[key] is { } text && ConvertStringToBool(text, ifUnreadable);

        /// <summary>
        /// Parts are trimmed before empty ones are removed, so "a | | b" gives "a" and "b". An
        /// absent key gives an empty list.
        /// </summary>
        public string[] List(string key) => this[key]?.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

        public void ReadNotice(string key, ref TimeSpan lead, ref bool isEnabled)
        {
            // "01_30_00" is read as an hour and a half. Absent, unreadable or negative text leaves
            // both fields at their defaults, so a file can switch a notice on but not off.
            if (!TimeSpan.TryParse(this[key]?.Replace('_', ':'), CultureInfo.InvariantCulture, out TimeSpan read) || read < TimeSpan.Zero)
                return;
            lead = read;
            isEnabled = true;
        }
    }
}
