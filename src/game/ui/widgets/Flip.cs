using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>Mirrors a graphic inside its own bounds.</summary>
public sealed class Flip : MeshEffect
{
    [Authored] bool flipHorizontal;
    [Authored] bool flipVertical;

    public void FlipHorizontal() => SetHorizontalFlip(!flipHorizontal);

    public void FlipVertical() => SetVerticalFlip(!flipVertical);

    public void SetHorizontalFlip(bool on)
    {
        flipHorizontal = on;
        Rebuild();
    }

    public void SetVerticalFlip(bool on)
    {
        flipVertical = on;
        Rebuild();
    }

    protected override void Change(List<PageVertex> corners)
    {
        Span<PageVertex> all = CollectionsMarshal.AsSpan(corners);
        Vector2 middle = Quads.Around(all).Centre;
        var mirror = new Vector2(flipHorizontal ? -1 : 1, flipVertical ? -1 : 1);
        foreach (ref PageVertex corner in all)
            corner.Position = middle + (corner.Position - middle) * mirror;
    }
}
