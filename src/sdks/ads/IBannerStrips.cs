namespace Farlane.Sdks;

/// <summary>How many pixels of the window's edges the platform's banners take.</summary>
public interface IBannerStrips
{
    float Top { get; }
    float Bottom { get; }
}
