namespace Farlane.Services;

/// <summary>The parameters of an analytics event as one text, names and values in turn: a^|1^|b^|2.</summary>
public static class EventData
{
    const string Separator = "^|";

    public static string Join(IEnumerable<KeyValuePair<string, string>> parameters)
        => string.Join(Separator, parameters.Select(pair => pair.Key + Separator + pair.Value));

    /// <summary>Hides what follows the name of a secret. Any other text comes back as it is.</summary>
    public static string Mask(string data)
    {
        string[] parts = data.Split(Separator);
        return string.Join(Separator, parts.Select((part, index) => index > 0 && CallList.IsSecret(parts[index - 1]) ? CallList.Masked : part));
    }
}
