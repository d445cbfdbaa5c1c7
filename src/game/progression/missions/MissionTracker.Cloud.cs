using System.Text.Json;

namespace Farlane.Game;

// The three slots as one text of the cloud save: for each slot its properties, by their names without the slot's number.
public sealed partial class MissionTracker
{
    /// <summary>As they were last stored. Null before the missions are loaded.</summary>
    public static string? ActiveMissionsJson()
        => Instance.Exists && IsReady ? JsonSerializer.Serialize(Instance.m_activeMissions.Select(StoredProperties)) : null;

    /// <summary>For the load that is under way. A text that does not hold three missions changes nothing.</summary>
    public static void StoreActiveMissionsJson(string json)
    {
        if (ParseSlots(json) is not { Length: Slots } slots || slots.Any(slot => slot?.ContainsKey("Type") != true))
            return;
        foreach ((ActiveMission slot, Dictionary<string, string>? properties) in Instance.m_activeMissions.Zip(slots))
            foreach ((string name, string value) in properties!)
                PropertyStore.Store(Key(slot, name), value);
    }

    static Dictionary<string, string> StoredProperties(ActiveMission slot)
    {
        string prefix = Key(slot, "");
        return PropertyStore.ActiveProperties.All
            .Where(property => property.m_name.StartsWith(prefix, StringComparison.Ordinal))
            .ToDictionary(property => property.m_name[prefix.Length..], property => property.m_value);
    }

    static Dictionary<string, string>?[]? ParseSlots(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>?[]>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
