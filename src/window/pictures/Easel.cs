using System.Runtime.InteropServices;
using SkiaSharp;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>An empty picture that Skia paints on, y down, and that becomes a texture with its colours multiplied by their alpha.</summary>
sealed class Easel : IDisposable
{
    readonly SKBitmap m_picture;

    internal Easel(int width, int height)
    {
        m_picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Canvas = new SKCanvas(m_picture);
        Canvas.Clear(SKColors.Transparent);
        // A texture's rows run from the bottom.
        Canvas.Scale(1, -1, 0, height / 2f);
    }

    internal SKCanvas Canvas { get; }

    internal Texture Texture
    {
        get
        {
            var texture = new Texture(m_picture.Width, m_picture.Height) { HasMipmaps = false };
            MemoryMarshal.Cast<byte, uint>(m_picture.GetPixelSpan()).CopyTo(texture.Pixels);
            texture.Changed();
            return texture;
        }
    }

    /// <summary>The drawing fills its texture exactly, whose sides are rounded to whole pixels.</summary>
    internal static Texture Draw(Drawing drawing, float scale)
    {
        int columns = (int)MathF.Ceiling(drawing.Width * scale), rows = (int)MathF.Ceiling(drawing.Height * scale);
        using var easel = new Easel(columns, rows);
        easel.Canvas.Scale(columns / drawing.Width, rows / drawing.Height);
        drawing.DrawOn(easel.Canvas);
        return easel.Texture;
    }

    public void Dispose()
    {
        Canvas.Dispose();
        m_picture.Dispose();
    }
}
