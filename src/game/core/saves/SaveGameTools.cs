namespace Farlane.Game;

/// <summary>Compares saves: this machine's with the cloud's, and for developers with what it was a while ago.</summary>
public static partial class SaveGameTools
{
    static Dictionary<string, string> s_cache = [];

    public static bool IsReadyToUse => PropertyStore.ActiveProperties is not null;

    static Dictionary<string, string> Local => PropertyStore.ActiveProperties.All.ToDictionary(property => property.m_name, property => property.m_value);

    public static void BuildListOfBenefit(List<NameCategoryPair> list)
    {
        list.Clear();
        list.AddRange(Benefits);
    }

    /// <summary>Names without a value are left out.</summary>
    public static void PopulateSaveGameWithFilter(IEnumerable<string> names, List<eProperty> list)
    {
        list.Clear();
        foreach (string name in names)
            if (LocalValue(name) is { Length: > 0 } value)
                list.Add(new eProperty(name, value));
    }

    /// <summary>
    /// Compares what the player would have after either choice: what only one save has paid for with money is added to the other. A value
    /// that one side misses counts as "0" there.
    /// </summary>
    public static void GetDiffCloudToLocal(ref List<CompareProperty> list)
    {
        list = [];
        Goods[] gainOfCloud = PaidGoods.FindGain(CloudValue, replaced: LocalValue);
        Goods[] gainOfLocal = PaidGoods.FindGain(LocalValue, replaced: CloudValue);
        foreach (NameCategoryPair benefit in Benefits.Append(HeadStarts))
        {
            string cloud = ValueWith(gainOfCloud, benefit.m_name, CloudValue(benefit.m_name) ?? "0");
            string local = ValueWith(gainOfLocal, benefit.m_name, LocalValue(benefit.m_name) ?? "0");
            if (cloud != local)
                list.Add(new CompareProperty(benefit, cloud, local));
        }
    }

    /// <summary>Remembers the properties; with cloud data also what travels to the cloud, as it is here or as it is there.</summary>
    public static void CacheSaveGame(bool withCloudData, bool localCloudData)
    {
        s_cache = Local;
        foreach (NameCategoryPair benefit in withCloudData ? Benefits : [])
            if ((localCloudData ? LocalValue(benefit.m_name) : CloudValue(benefit.m_name)) is { } value)
                s_cache[benefit.m_name] = value;
    }

    public static string GetDifferencesCacheToCurrentProperties()
    {
        IEnumerable<string> changed = s_cache.Keys.Union(Local.Keys).Where(name => s_cache.GetValueOrDefault(name, "") != (LocalValue(name) ?? ""));
        return string.Join('\n', changed.Select(name => $"{name} : {s_cache.GetValueOrDefault(name)} -> {LocalValue(name)}"));
    }

    public static void DumpPropertiesToDebugOnDevice()
    {
        foreach (string line in Lines(s_cache))
            DebugLogOnDevice.LogMessage(line);
    }

    public static void CopySavegameToClipboard() => ZVPlugin.CopyToClipboard(string.Join('\n', Lines(Local)));

    public static void CopyDifferencesToClipboard() => ZVPlugin.CopyToClipboard(GetDifferencesCacheToCurrentProperties());

    static IEnumerable<string> Lines(Dictionary<string, string> properties) => properties.Select(property => $"{property.Key} : {property.Value}");

    static string? LocalValue(string name) => PropertyStore.ActiveProperties.GetString(name) is { Length: > 0 } stored ? stored : ValueFromOwner(name);

    static string? CloudValue(string name) => Array.Find(CloudStore.CurrentCloudData.MainValue, property => property.m_name == name)?.m_value;

    /// <summary>A stock is the number before the first comma.</summary>
    static string ValueWith(Goods[] gain, string name, string value)
    {
        int added = gain.Sum(goods => goods.CountOf(name));
        string[] parts = value.Split(',', 2);
        if (added == 0 || !long.TryParse(parts[0], out long count))
            return value;
        parts[0] = $"{count + added}";
        return string.Join(',', parts);
    }

    public sealed record eProperty(string m_name, string m_value, bool m_overrideWhenSaving = false);

    /// <summary>One value that differs. 1 is the cloud's side, 2 this machine's.</summary>
    public sealed class CompareProperty(NameCategoryPair benefit, string cloud, string local)
    {
        public string m_name => benefit.m_name;
        public string m_textureName => benefit.m_textureName;
        public string? m_localisationID => benefit.m_localisationID;
        public Dialog_CloudConflict.saveGameBenifitTypes m_category => benefit.m_category;
        public string m_value1 => cloud;
        public string m_value2 => local;
        public int m_valueRelevantToPlayer1 { get; set; }
        public int m_valueRelevantToPlayer2 { get; set; }
        public Dialog_CloudConflict.RecommendedSaveGame m_recommendedFlag { get; set; } = Dialog_CloudConflict.RecommendedSaveGame.None;
    }
}
