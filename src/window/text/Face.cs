using HarfBuzzSharp;
using SkiaSharp;
using Font = Farlane.Engine.Font;
using Glyph = Farlane.Engine.Glyph;

namespace Farlane.Window;

/// <summary>One font file: HarfBuzz shapes with it, Skia knows the outlines of its glyphs.</summary>
sealed class Face : IDisposable
{
    readonly SKData m_file;
    readonly SKTypeface m_typeface;
    readonly SKFont m_outlines;
    readonly HarfBuzzSharp.Font m_shaper;
    readonly HarfBuzzSharp.Buffer m_buffer = new();

    internal Face(string name, byte[] file)
    {
        m_file = SKData.CreateCopy(file);
        m_typeface = SKTypeface.FromData(m_file) ?? throw new Engine.ContentError($"{name} is no font");
        m_outlines = new SKFont(m_typeface) { Hinting = SKFontHinting.None, Subpixel = true };
        using var blob = new Blob(m_file.Data, file.Length, MemoryMode.ReadOnly);
        using var face = new HarfBuzzSharp.Face(blob, 0);
        m_shaper = new HarfBuzzSharp.Font(face);
        m_shaper.SetScale(m_typeface.UnitsPerEm, m_typeface.UnitsPerEm);
        m_shaper.SetFunctionsOpenType();
    }

    internal bool Has(int character) => m_shaper.TryGetNominalGlyph(character, out _);

    internal void Shape(ReadOnlySpan<char> word, Font font, List<Glyph> glyphs)
    {
        m_buffer.ClearContents();
        m_buffer.AddUtf16(word);
        m_buffer.GuessSegmentProperties();
        m_shaper.Shape(m_buffer);
        ReadOnlySpan<GlyphInfo> shaped = m_buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = m_buffer.GetGlyphPositionSpan();
        float unit = 1f / m_typeface.UnitsPerEm;
        int pen = 0;
        for (int i = 0; i < shaped.Length; i++)
        {
            glyphs.Add(new Glyph(font, (int)shaped[i].Codepoint, new Vector2(pen + places[i].XOffset, places[i].YOffset) * unit, places[i].XAdvance * unit));
            pen += places[i].XAdvance;
        }
    }

    /// <summary>In pixels, y down. Null or empty for a glyph without ink.</summary>
    internal SKPath? Outline(int glyph, float pixels)
    {
        m_outlines.Size = pixels;
        return m_outlines.GetGlyphPath((ushort)glyph);
    }

    public void Dispose()
    {
        m_buffer.Dispose();
        m_shaper.Dispose();
        m_outlines.Dispose();
        m_typeface.Dispose();
        m_file.Dispose();
    }
}
