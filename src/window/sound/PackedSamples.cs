using System.Runtime.InteropServices;
using Farlane.Engine;
using NVorbis;

namespace Farlane.Window;

/// <summary>
/// Samples of an Ogg Vorbis file, unpacked a little at a time. They are read from the start and in order, and each round opens the file
/// anew: a seek of NVorbis never returns at one place in a hundred, and may miss the first samples.
/// </summary>
sealed class PackedSamples(AudioClip clip) : ISamples
{
    readonly float[] m_unpacked = new float[2048];
    VorbisReader? m_reader;
    long m_left;
    int m_next, m_count;
    bool m_isDamaged;

    public bool TryRead(out Vector2 sample)
    {
        if (m_next == m_count)
            Unpack();
        if (m_count == 0)
        {
            sample = default;
            return false;
        }
        sample = new Vector2(m_unpacked[m_next], m_unpacked[m_next + clip.Channels - 1]);
        m_next += clip.Channels;
        return true;
    }

    public void Rewind() => (m_reader, m_next, m_count) = (null, 0, 0);

    void Unpack()
    {
        (m_next, m_count) = (0, 0);
        if (m_isDamaged)
            return;
        try
        {
            m_reader ??= Open();
            // It may deliver more than the piece has.
            m_count = (int)Math.Min(m_reader.ReadSamples(m_unpacked, 0, m_unpacked.Length), m_left);
            m_left -= m_count;
        }
        catch (Exception fault)
        {
            // A damaged piece falls silent, and everything else sounds on.
            m_isDamaged = true;
            Loop.Post(() => Log.Fault(fault, clip));
        }
    }

    VorbisReader Open()
    {
        MemoryMarshal.TryGetArray(clip.Data, out ArraySegment<byte> file);
        // Not asked of the reader, which would go through the whole file: too long where all layers of a piece begin again at once.
        m_left = (long)Math.Round((double)clip.Length * clip.Rate) * clip.Channels;
        return new VorbisReader(new MemoryStream(file.Array!, file.Offset, file.Count, writable: false));
    }
}
