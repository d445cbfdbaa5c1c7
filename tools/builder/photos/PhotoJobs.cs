/*
 * Turns screenshots into wallpapers, their cards and their bundles. Keep stands apart from the
 * jobs: it fills the source folders from a folder of shots. The job of All then writes each
 * wallpaper in two sizes with a card, and one card that shows them together. Bundles packs the two
 * sizes of each wallpaper, so the names it lists must match those that WriteWallpapers gives.
 */
using SkiaSharp;

namespace Farlane.Builder;

/// <summary>Pictures taken in the game's own world: wallpapers with their cards for the store, and the backdrops of shared pictures.</summary>
static class PhotoJobs
{
    const string Source = "tools/builder/photos";
    /// <summary>
    /// Opened from the current directory, which therefore has to be the top of the project.
    /// </summary>
    const string Wallpapers = "content/recipes/wallpapers";
    const string Backdrops = "content/textures/share";
    const int WallpaperHeight = 1440, LowHeight = 720, BackdropSize = 1024, CardSize = 384;
    const int JpegQuality = 92;

    static readonly SKColor s_ink = SKColor.Parse("#10203F"), s_ivory = SKColor.Parse("#FFF6E2");
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static IEnumerable<Job> All() => [new("photos/wallpapers", [Source, Wallpapers], WriteWallpapers)];

    /// <summary>One bundle for each wallpaper on the content host. These run after <see cref="All"/>.</summary>
    public static IEnumerable<Job> Bundles()
    {
        foreach (string name in PhotosIn(Wallpapers).Select(NameOf))
        {
            string[] files = [$"textures/{name}.jpg", $"textures/{name}-low.jpg"];
            // The packed pictures are inputs too, so a bundle is remade when its pictures change.
            yield return new($"photos/{name}", ["tools/builder/bundles", .. files.Select(BundleRecipe.PlaceOf)],
                to => to.Bytes($"cdn/assets/wallpaper/{name}-android.motra3d", BundleJobs.Pack(name, files, BundleRecipe.PlaceOf)));
        }
    }

    /// <summary>Turns the shots of tests/scripts/wallpaper-studio.txt into recipes and backdrops.</summary>
    public static void Keep(string shots)
    {
        foreach (string file in Directory.GetFiles(shots, "*.png"))
        {
            using SKImage shot = Read(file);
            // Wider than high means wallpaper; a square or upright shot becomes a backdrop.
            bool isWallpaper = shot.Width > shot.Height;
            DirectoryInfo folder = Directory.CreateDirectory(isWallpaper ? Wallpapers : Backdrops);
            File.WriteAllBytes(Path.Combine(folder.FullName, $"{NameOf(file)}.jpg"), AsJpeg(shot, isWallpaper ? WallpaperHeight : BackdropSize));
        }
    }

    static void WriteWallpapers(Output to)
    {
        string[] files = PhotosIn(Wallpapers);
        foreach (string file in files)
        {
            string name = NameOf(file);
            using SKImage photo = Read(file);
            // The large size is copied byte for byte, which spares it a second loss from JPEG;
            // only the low one is encoded anew.
            to.Bytes($"{BundleRecipe.PackedOnly}/textures/{name}.jpg", File.ReadAllBytes(file));
            to.Bytes($"{BundleRecipe.PackedOnly}/textures/{name}-low.jpg", AsJpeg(photo, LowHeight));
            PaintedSprite.Write(to, $"ui/{name}", CardSize, canvas => DrawCard(canvas, file, SKRect.Create(10, 34, 364, 316)));
        }
        PaintedSprite.Write(to, "ui/wallpaper_all", CardSize, canvas =>
        {
            // Each card lies over the one before, further right and down. The third ends at 134 +
            // 240 = 374 of 384; a fourth would end at 436, outside the sprite.
            foreach ((int index, string file) in files.Index())
                DrawCard(canvas, file, SKRect.Create(10 + 62 * index, 34 + 68 * index, 240, 180));
        });
    }

    /// <summary>The middle of the photo in a frame with cut corners.</summary>
    static void DrawCard(SKCanvas canvas, string file, SKRect box)
    {
        const float Cut = 24;

        using SKPath frame = PaintedSprite.WithCutCorners(box, Cut);
        using SKImage photo = Read(file);
        // Scaled to the full height of the box, with the sides cut off by the frame: at 16:9 a
        // height of 316 gives a width of 562, of which the middle 364 show.
        float width = box.Height * photo.Width / photo.Height;
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        canvas.DrawImage(photo, SKRect.Create(box.MidX - width / 2, box.Top, width, box.Height), s_smooth);
        // Lifts the clip, which would otherwise cut away the outer half of the strokes.
        canvas.Restore();
        // Ink goes first and ivory over its middle, which leaves 5 of ink on both sides. The ink
        // reaches 9 beyond the box, so boxes keep a margin of 10.
        Stroke(s_ink, 18);
        Stroke(s_ivory, 8);

        void Stroke(SKColor colour, float thickness)
        {
            using var pen = new SKPaint { Color = colour, IsStroke = true, StrokeWidth = thickness, StrokeJoin = SKStrokeJoin.Round, IsAntialias = true };
            canvas.DrawPath(frame, pen);
        }
    }

    static byte[] AsJpeg(SKImage photo, int height)
    {
        // Multiplies before it divides, since these are whole numbers: 720 * 1920 / 1080 is 1280,
        // while 1920 / 1080 alone would be 1.
        using var scaled = new SKBitmap(height * photo.Width / photo.Height, height, isOpaque: true);
        photo.ScalePixels(scaled.PeekPixels(), s_smooth);
        using SKData file = scaled.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return file.ToArray();
    }

    static string[] PhotosIn(string folder) => [.. FolderFiles.In(folder, "*.jpg").Order(StringComparer.Ordinal)];

    static string NameOf(string file) => Path.GetFileNameWithoutExtension(file);

    /// <summary>
    /// Skia gives null for data it cannot decode; the error names the file, so that the log of
    /// Workshop points to it.
    /// </summary>
    static SKImage Read(string file) => SKImage.FromEncodedData(file) ?? throw new RecipeError(file, 0, "this is no picture");
}
