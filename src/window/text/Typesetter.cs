using Farlane.Engine;
using SkiaSharp;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>
/// Shapes and draws with the faces in <c>fonts/</c>. All are opened on other threads from the start, since the large ones would hold
/// up the frame that first shows another language. Needs no window.
/// </summary>
public sealed class Typesetter(IFiles files) : ITypesetter, IDisposable
{
    readonly Dictionary<string, Task<Face>> m_faces = files.List("fonts").Where(file => file.EndsWith("tf", StringComparison.Ordinal))
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => Task.Run(() => new Face(file, files.Read(file))));

    public bool Has(Font font, int character) => FaceOf(font).Has(character);

    public void Shape(ReadOnlySpan<char> word, Font font, List<Glyph> glyphs) => FaceOf(font).Shape(word, font, glyphs);

    public Texture? Draw(Glyph glyph, float pixels, float spread, out Area box)
    {
        box = default;
        using SKPath? outline = FaceOf(glyph.Font).Outline(glyph.Number, pixels);
        if (outline is null || outline.IsEmpty)
            return null;
        float reach = spread * pixels;
        SKRectI bounds = SKRectI.Ceiling(SKRect.Inflate(outline.Bounds, reach + 1, reach + 1), outwards: true);
        box = new Area(bounds.Left / pixels, -bounds.Bottom / pixels, bounds.Width / pixels, bounds.Height / pixels);
        using var easel = new Easel(bounds.Width, bounds.Height);
        using var ink = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeWidth = 2 * reach, StrokeJoin = SKStrokeJoin.Round };
        easel.Canvas.Translate(-bounds.Left, -bounds.Top);
        easel.Canvas.DrawPath(outline, ink);
        if (reach > 0)
        {
            ink.Style = SKPaintStyle.Stroke;
            easel.Canvas.DrawPath(outline, ink);
        }
        return easel.Texture;
    }

    public void Dispose()
    {
        foreach (Task<Face> face in m_faces.Values)
            face.GetAwaiter().GetResult().Dispose();
        m_faces.Clear();
    }

    Face FaceOf(Font font) => m_faces[font.Name].GetAwaiter().GetResult();
}
