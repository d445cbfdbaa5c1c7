/*
 * Tells banner positions apart; an unset value, being 0, means TopStrip.
 */
namespace Farlane.Engine;

public enum BannerPlace
{
    TopStrip,
    BottomStrip,
    MediumRectangle,
}
