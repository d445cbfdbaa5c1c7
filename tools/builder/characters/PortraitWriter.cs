using SkiaSharp;

namespace Farlane.Builder;

/// <summary>The sprites portraits/NAME, portraits/small/NAME for lists and grids, and portraits/faces/NAME with a frame of its own.</summary>
static class PortraitWriter
{
    const int Large = 512, Small = 192, WebpQuality = 95;

    /// <summary>Shares of a shot: down to where a portrait shows its sitter, and the air around him.</summary>
    const float Hips = .715f, Air = .012f;

    /// <summary>The part of a portrait that holds the face.</summary>
    static readonly SKRect s_face = SKRect.Create(.14f * Large, 0, .8f * Large, .8f * Large);

    static readonly SKColor s_ink = new(0x10, 0x20, 0x3F), s_sky = new(0x8F, 0xD3, 0xF4);

    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static void WriteAll(Output to, string folder)
    {
        foreach (string file in FolderFiles.In(folder, "*.webp"))
        {
            using SKImage portrait = SKImage.FromEncodedData(file) ?? throw new RecipeError(file, 0, "this is no picture");
            string name = Path.GetFileNameWithoutExtension(file);
            Write(to, $"portraits/{name}", portrait, Large);
            Write(to, $"portraits/small/{name}", portrait, Small);
            PaintedSprite.Write(to, $"portraits/faces/{name}", Small, canvas => PaintFace(canvas, portrait));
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

    /// <summary>In an octagon, as the pictures of the missions are.</summary>
    static void PaintFace(SKCanvas canvas, SKImage portrait)
    {
        const float Rim = 9, Near = 15, Corner = 48;

        SKRect window = SKRect.Create(Near, Near, Small - 2 * Near, Small - 2 * Near);
        using SKPath octagon = PaintedSprite.WithCutCorners(window, Corner);
        using var pen = new SKPaint { Color = s_ink, IsStroke = true, StrokeWidth = 2 * Rim, StrokeJoin = SKStrokeJoin.Round, IsAntialias = true };
        canvas.DrawPath(octagon, pen);
        canvas.ClipPath(octagon, antialias: true);
        canvas.Clear(s_sky);
        canvas.DrawImage(portrait, s_face, window, s_smooth);
    }

    static void Write(Output to, string name, SKImage portrait, int size) => PaintedSprite.Write(to, name, size,
        canvas => canvas.DrawImage(portrait, SKRect.Create(size, size), s_smooth));
}
