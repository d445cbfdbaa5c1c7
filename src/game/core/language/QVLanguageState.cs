namespace Farlane.Game;

/// <summary>Which language the game speaks, and in which country it is played.</summary>
public sealed partial class QVLanguageState
{
    const string Setting = "language";

    // In the order of the bits. Some culture ids are none that .NET knows: they are texts for the servers only.
    [Kept]
    static readonly Facts[] s_languages =
    [
        new(Language.English_UK, "uk", "en-GB", "English (UK)"),
        new(Language.English_US, "us", "en-US", "English (US)"),
        new(Language.French, "fr", "fr-FR", "Français"),
        new(Language.Italian, "it", "it-IT", "Italiano"),
        new(Language.German, "ge", "de-DE", "Deutsch"),
        new(Language.Spanish, "sp", "es-ES", "Español"),
        new(Language.Portuguese, "pr", "pt-PT", "Português"),
        new(Language.Portuguese_Brazil, "br", "pt-BR", "Português (Brasil)"),
        new(Language.Russian, "ru", "ru-RU", "Русский"),
        new(Language.Korean, "kr", "ko-KR", "한국어", Face: "kr"),
        new(Language.Chinese_Simplified, "chs", "zh-CHS", "简体中文", Face: "sc"),
        new(Language.Japanese, "ja", "ja-JP", "日本語", Face: "jp"),
        new(Language.Chinese_Traditional, "chs", "zh-CHT", "繁體中文", Face: "tc", Table: "cht"),
        new(Language.Thai, "th", "th-TH", "ไทย", Face: "thai"),
        new(Language.Indonesian, "id", "id-ID", "Bahasa Indonesia"),
        new(Language.Turkish, "tr", "tr-TR", "Türkçe"),
        new(Language.Vietnamese, "vi", "vi-VI", "Tiếng Việt"),
    ];

    ISOLocale? m_locale;

    internal QVLanguageState() => CurrentLanguage = LanguageOf(ChosenCulture() ?? ZVPlugin.GetPreferredLanguage() ?? "");

    /// <summary>The language has changed and its tables are loaded: for labels whose text code has put together.</summary>
    public static event Action? Changed;

    [Flags]
    public enum Language
    {
        English_UK = 1,
        English_US = 2,
        French = 4,
        Italian = 8,
        German = 16,
        Spanish = 32,
        Portuguese = 64,
        Portuguese_Brazil = 128,
        Russian = 256,
        Korean = 512,
        Chinese_Simplified = 1024,
        Japanese = 2048,
        Chinese_Traditional = 4096,
        Thai = 8192,
        Indonesian = 16384,
        Turkish = 32768,
        Vietnamese = 65536,
    }

    [field: Kept]
    public static IReadOnlyList<string> CultureInfoIDs { get; } = [.. s_languages.Select(facts => facts.Culture)];

    public Language CurrentLanguage { get; private set; }

    public ISOLocale CurrentLocale
        => m_locale ??= Enum.TryParse(ZVPlugin.GetISOLocale(), out ISOLocale locale) && Enum.IsDefined(locale) ? locale : ISOLocale.USA;

    internal QVLanguageStrings Strings { get; } = new();

    public static string? GetExtension(Language language) => FactsOf(language)?.Extension;

    /// <summary>What the language calls itself, and the face that can write that.</summary>
    public static (string Name, string Face) OwnNameOf(Language language) => (FactsOf(language)!.OwnName, FactsOf(language)!.Face);

    /// <summary>The language for an id as systems write it: "de-AT", "pt_BR.UTF-8", "zh-Hant-TW".</summary>
    public static Language LanguageOf(string cultureId)
    {
        string[] parts = cultureId.ToLowerInvariant().Split('-', '_', '.', '@');
        if (parts[0] == "zh" && !parts.Contains("hans") && parts.Any(part => part is "hant" or "tw" or "hk" or "mo"))
            return Language.Chinese_Traditional;
        Facts[] related = Array.FindAll(s_languages, facts => facts.Culture[..2] == parts[0]);
        Facts? exact = Array.Find(related, facts => parts.Skip(1).Contains(facts.Culture[3..], StringComparer.OrdinalIgnoreCase));
        return exact?.Language ?? (parts[0] == "en" || related.Length == 0 ? Language.English_US : related[0].Language);
    }

    public string GetExtension() => GetExtension(CurrentLanguage)!;

    public string GetISOLocaleString() => CurrentLocale.ToString();

    public string GetISOLocaleStringLowerCase() => GetISOLocaleString().ToLowerInvariant();

    /// <summary>Shown labels follow at once, and the next start remembers it.</summary>
    public void ForceCurrentLanguage(Language language)
    {
        CurrentLanguage = FactsOf(language)?.Language ?? Language.English_US;
        Show();
        Changed?.Invoke();
        GameSettings.Set(Setting, FactsOf(CurrentLanguage)!.Culture);
    }

    internal void Show()
    {
        Facts facts = FactsOf(CurrentLanguage)!;
        Text.Language = facts.Table ?? facts.Extension;
        Strings.Load(Text.Language);
        Font.OfLanguage = Assets.Find<Font>(facts.Face);
        Text.Translation = Strings.GetString;
    }

    /// <summary>Null as well when the settings were edited by hand and name no language of the game.</summary>
    static string? ChosenCulture()
    {
        string? culture = GameSettings.Text(Setting);
        string? language = culture?.Split('-', '_')[0];
        if (language is null || Array.Exists(s_languages, facts => facts.Culture[..2].Equals(language, StringComparison.OrdinalIgnoreCase)))
            return culture;
        Log.Warning($"The settings ask for the language \"{culture}\"; there are {string.Join(", ", CultureInfoIDs)}");
        return null;
    }

    static Facts? FactsOf(Language language) => Array.Find(s_languages, facts => facts.Language == language);

    /// <param name="Table">Where it is not the extension, which both Chinese scripts share in the names of bundles.</param>
    sealed record Facts(Language Language, string Extension, string Culture, string OwnName, string Face = "latin", string? Table = null);
}
