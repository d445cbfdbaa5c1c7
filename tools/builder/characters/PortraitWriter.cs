using SkiaSharp;

namespace Farlane.Builder;

/// <summary>The sprites portraits/NAME, and portraits/small/NAME for lists and grids.</summary>
static class PortraitWriter
{
    const int Large = 512, Small = 192, WebpQuality = 95;

    /// <summary>Shares of a shot: down to where a portrait shows its sitter, and the air around him.</summary>
    const float Hips = .715f, Air = .012f;

    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static void WriteAll(Output to, string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*.webp"))
        {
            using SKImage portrait = SKImage.FromEncodedData(file) ?? throw new RecipeError(file, 0, "this is no picture");
            string name = Path.GetFileNameWithoutExtension(file);
            Write(to, $"portraits/{name}", portrait, Large);
            Write(to, $"portraits/small/{name}", portrait, Small);
        }
    }

    /// <summary>Crops the shots of tests/scripts/portrait-studio.txt to square portraits.</summary>
    public static void Keep(string shots, string folder)
    {
        foreach (string file in Directory.GetFiles(shots, "*.png"))
        {
            // At its edges a shot holds colours that are already multiplied by their alpha.
            SKImageInfo plain = SKBitmap.DecodeBounds(file).WithAlphaType(SKAlphaType.Unpremul);
            using SKBitmap shot = SKBitmap.Decode(file, plain) ?? throw new RecipeError(file, 0, "this is no picture");
            using SKImage sitter = SKImage.FromPixels(plain.WithAlphaType(SKAlphaType.Premul), shot.GetPixels());
            using var portrait = new SKBitmap(Large, Large);
            using var canvas = new SKCanvas(portrait);
            canvas.DrawImage(sitter, Frame(shot), SKRect.Create(Large, Large), s_smooth);
            using SKData kept = portrait.Encode(SKEncodedImageFormat.Webp, WebpQuality);
            File.WriteAllBytes(Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(file)}.webp"), kept.ToArray());
        }
    }

    /// <summary>The smallest square that holds the sitter down to his hips.</summary>
    static SKRect Frame(SKBitmap shot)
    {
        int hips = (int)(shot.Height * Hips);
        int left = shot.Width, right = 0, top = hips;
        for (int y = 0; y < hips; y++)
            for (int x = 0; x < shot.Width; x++)
                if (shot.GetPixel(x, y).Alpha > 0)
                    (left, right, top) = (Math.Min(left, x), Math.Max(right, x), Math.Min(top, y));
        float air = shot.Height * Air, side = Math.Max(hips - top + air, right - left + 2 * air);
        return SKRect.Create((left + right - side) / 2, hips - side, side, side);
    }

    static void Write(Output to, string name, SKImage portrait, int size) => PaintedSprite.Write(to, name, size,
        canvas => canvas.DrawImage(portrait, SKRect.Create(size, size), s_smooth));
}
