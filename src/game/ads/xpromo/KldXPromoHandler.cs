namespace Farlane.Game;

/// <summary>Starts the cross-promotion when the server's flags ask for it and the device is in the USA.</summary>
public sealed class KldXPromoHandler : Component, IJXXPromoHandler
{
    const string m_router = "kld_router";
    const string m_zimbadRoot = "zimbads";
    const string VersionPreference = m_zimbadRoot + "version";

    bool m_isLoaded;

    /// <summary>The platform decides what may be opened.</summary>
    public void OpenStorePage(JXXPromoAd ad) => ZVWebView.OpenWebWindow(ad.StoreURL);

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("FeatureStateReady", this);
        QVLanguageState.Changed += () => JXXPromo.Config?.LanguageId = Text.Language;
    }

    protected override void Start()
    {
        if (FeatureState.Ready)
            Event_FeatureStateReady();
    }

    static bool IsValidLocate() => QVLanguage.State.GetISOLocaleStringLowerCase() == "usa";

    static string Flag(string name) => FeatureState.GetStringWithDefault("", m_zimbadRoot, name)!;

    void Event_FeatureStateReady()
    {
        if (m_isLoaded)
            return;
        m_isLoaded = true;
        if (FeatureState.GetBoolWithDefault(false, m_zimbadRoot, "enable") && IsValidLocate() && Version.TryParse(Flag("version"), out Version? version))
            Init(version);
    }

    void Init(Version version)
    {
        bool isNew = Preferences.Text(VersionPreference) != Flag("version");
        if (isNew)
            Preferences.Set(VersionPreference, Flag("version"));
        JXXPromo.Initialise(new JXXPromo.Configuration
        {
            AppHandler = this,
            PersistentDataPath = ZVPlugin.GetInternalStoragePath(),
            LanguageId = Text.Language,
            RouterPropertyName = m_router,
            AppVersion = version,
            MetaUrl = UrlConfig.Join(UrlConfig.GetCdnHost(), Flag("config")),
            VersionChanged = isNew,
        });
    }
}
