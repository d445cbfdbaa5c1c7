namespace Farlane.Game;

/// <summary>The pages that the region's settings name. A link that they leave out is empty.</summary>
public sealed class LinkSupportInstance : MonoSingleton<LinkSupportInstance>
{
    public string PrivacyPolicyLink { get; private set; } = "";
    public string TermsOfServiceLink { get; private set; } = "";
    public string UrlAppAndroid { get; private set; } = "";
    public string UrlAppIos { get; private set; } = "";

    public void ParseConfig(LinkSupportConfig linkSupport)
    {
        PrivacyPolicyLink = linkSupport.PrivacyPolicyLink ?? "";
        TermsOfServiceLink = linkSupport.TermsOfServiceLink ?? "";
        UrlAppAndroid = linkSupport.UrlAppAndroid ?? "";
        UrlAppIos = linkSupport.UrlAppIos ?? "";
    }

    protected override void Wake()
    {
        base.Wake();
        if (BuildRegionConfig.Current.LinkSupport is { } links)
            ParseConfig(links);
    }
}
