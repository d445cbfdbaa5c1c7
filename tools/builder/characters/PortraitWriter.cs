using SkiaSharp;

namespace Farlane.Builder;

/// <summary>The sprites portraits/NAME, and portraits/small/NAME for lists and grids.</summary>
static class PortraitWriter
{
    const int Large = 512, Small = 192;

    public static void WriteAll(Output to, string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*.png"))
        {
            using SKImage portrait = SKImage.FromEncodedData(file) ?? throw new RecipeError(file, 0, "this is no picture");
            string name = Path.GetFileNameWithoutExtension(file);
            Write(to, $"portraits/{name}", portrait, Large);
            Write(to, $"portraits/small/{name}", portrait, Small);
        }
    }

    static void Write(Output to, string name, SKImage portrait, int size)
    {
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        // Textures have their rows from the bottom.
        canvas.Scale(1, -1, 0, size / 2f);
        canvas.DrawImage(portrait, SKRect.Create(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        to.Texture(name, size, size, picture.GetPixelSpan());
        to.Text($"sprites/{name}.txt", $"{name} 0 0 0 0 0 0 0 0");
    }
}
