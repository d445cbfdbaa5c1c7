/*
 * Tells IMobileAds.CreateBanner where a banner goes; SetPosition leaves strips at their edge.
 */
namespace Farlane.Sdks;

public enum BannerPlace
{
    TopStrip,
    BottomStrip,
    MediumRectangle,
}
