namespace Farlane.Game;

/// <summary>The loading screen's ground for the shape of the window, and on it the chosen courier, who cannot keep still.</summary>
public sealed class LoadingScreenPicture : Component
{
    const float BreathsASecond = 1.2f, Stretch = .018f;

    [Authored] Image m_ground = null!;
    [Authored] Sprite m_wideGround = null!;
    [Authored] Image m_courier = null!;

    protected override void OnEnabled() => m_courier.Override = Assets.Find<Sprite>($"portraits/{Carousel.FrontCharacter}");

    protected override void LateStep()
    {
        m_ground.Override = Screen.Width > Screen.Height ? m_wideGround : null;
        float stretch = Stretch * MathF.Sin((float)Time.RealNow * BreathsASecond * MathF.Tau);
        m_courier.Transform.LocalScale = new Vector3(1 - stretch, 1 + stretch, 1);
    }
}
