using SkiaSharp;

namespace Farlane.Builder;

/// <summary>A square sprite of pixels, painted with y downwards.</summary>
static class PaintedSprite
{
    public static void Write(Output to, string name, int size, Action<SKCanvas> paint)
    {
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        // Textures have their rows from the bottom.
        canvas.Scale(1, -1, 0, size / 2f);
        paint(canvas);
        to.Texture(name, size, size, picture.GetPixelSpan());
        to.Text($"sprites/{name}.txt", $"{name} 0 0 0 0 0 0 0 0");
    }
}
