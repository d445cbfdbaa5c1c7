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

    static void Write(Output to, string name, SKImage portrait, int size) => PaintedSprite.Write(to, name, size,
        canvas => canvas.DrawImage(portrait, SKRect.Create(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
}
