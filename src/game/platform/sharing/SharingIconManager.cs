namespace Farlane.Game;

/// <summary>The icons of the services through which a player can share.</summary>
public sealed class SharingIconManager : MonoSingleton<SharingIconManager>
{
    [Authored] Sprite? m_smallFacebookIcon;
    [Authored] Sprite? m_smallGamecenterIcon;
    [Authored] Sprite? m_smallGooglePlayIcon;
    [Authored] Sprite? m_largeFacebookIcon;
    [Authored] Sprite? m_largeGamecenterIcon;
    [Authored] Sprite? m_largeGooglePlayIcon;
    [Authored] Sprite? m_fallbackIcon;

    SharingService m_platform;

    public enum SharingService
    {
        None,
        PlatformSpecific,
        Facebook,
        Gamecenter,
        GooglePlay,
    }

    public static SharingService SetPlatformSpecific() => SharingService.GooglePlay;

    public void SetSharingService(SharingService service) => m_platform = service;

    public SharingService ReturnSharingService() => m_platform;

    public Sprite? ReturnSmallSharingServiceIcon(SharingService service)
        => Pick(service, m_smallFacebookIcon, m_smallGamecenterIcon, m_smallGooglePlayIcon) ?? m_fallbackIcon;

    public Sprite? ReturnLargeSharingServiceIcon(SharingService service)
        => Pick(service, m_largeFacebookIcon, m_largeGamecenterIcon, m_largeGooglePlayIcon) ?? m_fallbackIcon;

    static Sprite? Pick(SharingService service, Sprite? facebook, Sprite? gamecenter, Sprite? googlePlay) => service switch
    {
        SharingService.Facebook => facebook,
        SharingService.Gamecenter => gamecenter,
        SharingService.PlatformSpecific or SharingService.GooglePlay => googlePlay,
        _ => null,
    };
}
