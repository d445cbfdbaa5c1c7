namespace Farlane.Game;

/// <summary>The SDK has a static field of each of these names.</summary>
public enum BannerAdSize
{
    BANNER_SIZE_AUTO,
    BANNER_SIZE_320x50,
    BANNER_SIZE_640x100,
    BANNER_SIZE_480x32,
    BANNER_SIZE_960x64,
    BANNER_SIZE_224x336,
    BANNER_SIZE_448x672,
    BANNER_SIZE_336x224,
    BANNER_SIZE_672x448,
}
