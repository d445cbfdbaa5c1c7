using static Farlane.Game.SharingIconManager;

namespace Farlane.Game;

/// <summary>Puts the icon of a sharing service on an image, and hides the image when there is none.</summary>
public sealed class SharingIconController : Component
{
    /// <summary>Null is the image of this object.</summary>
    [Authored] Image? m_targetImage;
    [Authored] bool m_useLargeImage;

    SharingService m_service = SharingService.PlatformSpecific;

    public Sprite? GetServiceIcon(SharingService service)
    {
        SharingIconManager icons = SharingIconManager.Instance;
        if (service == SharingService.None || !icons.Exists)
            return null;
        return m_useLargeImage ? icons.ReturnLargeSharingServiceIcon(service) : icons.ReturnSmallSharingServiceIcon(service);
    }

    public void SetCustomSharingServiceIcon(SharingService service)
    {
        m_service = service;
        UpdateImage();
    }

    protected override void OnEnabled() => UpdateImage();

    void UpdateImage()
    {
        if ((m_targetImage ?? Get<Image>()) is not { } image)
            return;
        image.Sprite = GetServiceIcon(m_service);
        if (image.Sprite is null)
            image.Object.Active = false;
    }
}
