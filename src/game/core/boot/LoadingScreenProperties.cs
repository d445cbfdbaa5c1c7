namespace Farlane.Game;

/// <summary>One of the pictures behind which the game loads; it lies on the same object.</summary>
public sealed class LoadingScreenProperties : Component
{
    [Authored] public ScreenType m_screenType;

    public enum ScreenType
    {
        HalcyraLogo,
        QVLogo,
        KestroLoading,
    }

    [Authored] public float MinimumSeconds { get; set; } = 2;
    [Authored] public float FadeSeconds { get; set; } = .3f;
}
