/*
 * Paints a square picture through a callback and stores it as a raw texture, with a sprite text of
 * the same name. The canvas is flipped before the callback runs, so callers need not care about
 * the order of rows.
 */
using SkiaSharp;

namespace Farlane.Builder;

/// <summary>A square sprite of pixels, painted with y downwards.</summary>
static class PaintedSprite
{
    public static void Write(Output to, string name, int size, Action<SKCanvas> paint)
    {
        // Four bytes a pixel with red first, as Output.Texture wants them.
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        // Textures have their rows from the bottom.
        canvas.Scale(1, -1, 0, size / 2f);
        paint(canvas);
        to.Texture(name, size, size, picture.GetPixelSpan());
        to.Text($"sprites/{name}.txt", $"{name} 0 0 0 0 0 0 0 0");
    }

    /// <summary>The shape of the game's frames.</summary>
    public static SKPath WithCutCorners(SKRect box, float cut)
    {
        using var outline = new SKPathBuilder();
        // Goes once round the box; a cut above half the shorter side would make the edges cross.
        outline.AddPoly(
        [
            new(box.Left + cut, box.Top), new(box.Right - cut, box.Top), new(box.Right, box.Top + cut), new(box.Right, box.Bottom - cut),
            new(box.Right - cut, box.Bottom), new(box.Left + cut, box.Bottom), new(box.Left, box.Bottom - cut), new(box.Left, box.Top + cut),
        ]);
        return outline.Detach();
    }
}
