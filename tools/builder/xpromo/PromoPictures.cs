/*
 * Offers one build job that draws each SVG of the recipe folder with Skia and writes it as a PNG
 * of the same base name, naming the recipes and the builder's own folder as what the job depends
 * on.
 */
using Farlane.Window;
using SkiaSharp;

namespace Farlane.Builder;

/// <summary>The pictures of the promoted games, as the PNG files that the content host serves.</summary>
static class PromoPictures
{
    const string Recipes = "content/recipes/xpromo";

    public static IEnumerable<Job> All() => [new Job("xpromo", [Recipes, "tools/builder/xpromo"], Make)];

    static void Make(Output to)
    {
        foreach (string file in FolderFiles.In(Recipes, "*.svg"))
        {
            var drawing = new Drawing(File.ReadAllBytes(file));
            // The cast cuts fractions off: a drawing 100.7 wide gets 100 pixels.
            using var picture = new SKBitmap((int)drawing.Width, (int)drawing.Height);
            using var canvas = new SKCanvas(picture);
            canvas.Clear(SKColors.Transparent);
            drawing.DrawOn(canvas);
            using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
            to.Bytes($"cdn/xpromo/{Path.GetFileNameWithoutExtension(file)}.png", png.AsSpan());
        }
    }
}
