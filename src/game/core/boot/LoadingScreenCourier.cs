namespace Farlane.Game;

/// <summary>The chosen courier on the loading screen, who cannot keep still.</summary>
public sealed class LoadingScreenCourier : Component
{
    const float BreathsASecond = 1.2f, Stretch = .014f;

    protected override void OnEnabled() => Need<Image>().Override = Assets.Find<Sprite>($"portraits/{Carousel.FrontCharacter}");

    protected override void Step()
    {
        float stretch = Stretch * MathF.Sin((float)(Time.RealNow * BreathsASecond % 1) * MathF.Tau);
        Transform.LocalScale = new Vector3(1 - stretch, 1 + stretch, 1);
    }
}
