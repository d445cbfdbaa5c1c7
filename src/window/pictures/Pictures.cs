using System.Runtime.InteropServices;
using Farlane.Engine;
using SkiaSharp;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>PNG, JPEG and SVG by Skia, and the bare pixels that the builder writes. Needs no window.</summary>
public sealed class Pictures : IPictures
{
    /// <summary>Pictures also come from servers, and a small file can claim any size.</summary>
    const int LongestSide = 4096;

    readonly PlainPictures m_plain = new();
    readonly List<Task> m_making = [];

    public bool Decode(ReadOnlySpan<byte> file, out int width, out int height, out uint[] pixels)
    {
        if (m_plain.Decode(file, out width, out height, out pixels))
            return true;
        using SKData data = SKData.CreateCopy(file);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > LongestSide)
            return false;
        using SKBitmap? plain = SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (plain is null)
            return false;
        (width, height, pixels) = (plain.Width, plain.Height, new uint[plain.Width * plain.Height]);
        for (int y = 0; y < height; y++)
            MemoryMarshal.Cast<byte, uint>(plain.GetPixelSpan().Slice(y * plain.RowBytes, width * 4)).CopyTo(pixels.AsSpan((height - 1 - y) * width));
        return true;
    }

    public byte[] EncodePng(int width, int height, ReadOnlySpan<uint> pixels)
    {
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        Span<uint> rows = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        for (int y = 0; y < height; y++)
            pixels.Slice((height - 1 - y) * width, width).CopyTo(rows[(y * width)..]);
        // The player waits for it, so speed counts for more than size.
        using SKPixmap plain = picture.PeekPixels();
        using SKData file = plain.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 1))!;
        return file.ToArray();
    }

    public Texture Draw(byte[] drawing, float scale) => Easel.Draw(new Drawing(drawing), scale);

    public void MakeSoon<T>(Func<T> make, Action<T> take)
    {
        m_making.RemoveAll(task => task.IsCompleted);
        m_making.Add(Task.Run(() =>
        {
            T made = make();
            Loop.Post(() => take(made));
        }));
    }

    /// <summary>Returns when all that was ordered is made: a script must see the same pictures however fast it runs.</summary>
    public void Finish()
    {
        Task.WaitAll(m_making);
        m_making.Clear();
    }
}
