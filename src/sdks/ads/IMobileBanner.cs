namespace Farlane.Sdks;

/// <summary>It is seen while it is both loaded and shown.</summary>
public interface IMobileBanner : IMobileAd
{
    float WidthInPixels { get; }

    void Hide();

    /// <summary>Its upper left corner, in density-independent units from that of the screen. Strips stay at their edge.</summary>
    void SetPosition(int x, int y);
}
