using Farlane.Engine;
using SkiaSharp;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>Shapes and draws with the faces in <c>fonts/</c>, each opened when it is first asked for. Needs no window.</summary>
public sealed class Typesetter(IFiles files) : ITypesetter, IDisposable
{
    readonly Dictionary<string, Face> m_faces = [];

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
        foreach (Face face in m_faces.Values)
            face.Dispose();
        m_faces.Clear();
    }

    Face FaceOf(Font font)
    {
        if (m_faces.TryGetValue(font.Name, out Face? open))
            return open;
        string file = files.Exists($"fonts/{font.Name}.ttf") ? $"fonts/{font.Name}.ttf" : $"fonts/{font.Name}.otf";
        return m_faces[font.Name] = new Face(file, files.Read(file));
    }
}
