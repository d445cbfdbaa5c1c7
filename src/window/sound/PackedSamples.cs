using System.Runtime.InteropServices;
using Farlane.Engine;
using NVorbis;

namespace Farlane.Window;

/// <summary>Samples of an Ogg Vorbis file, unpacked a little at a time.</summary>
sealed class PackedSamples : ISamples
{
    readonly VorbisReader m_reader;
    readonly int m_channels;
    readonly float[] m_unpacked = new float[2048];
    int m_next, m_count;

    public PackedSamples(AudioClip clip)
    {
        MemoryMarshal.TryGetArray(clip.Data, out ArraySegment<byte> file);
        m_reader = new VorbisReader(new MemoryStream(file.Array!, file.Offset, file.Count, writable: false));
        m_channels = clip.Channels;
    }

    public bool TryRead(out Vector2 sample)
    {
        if (m_next == m_count)
            (m_next, m_count) = (0, m_reader.ReadSamples(m_unpacked, 0, m_unpacked.Length));
        if (m_count == 0)
        {
            sample = default;
            return false;
        }
        sample = new Vector2(m_unpacked[m_next], m_unpacked[m_next + m_channels - 1]);
        m_next += m_channels;
        return true;
    }

    public void Seek(long sample)
    {
        (m_next, m_count) = (0, 0);
        m_reader.SeekTo(Math.Min(sample, m_reader.TotalSamples - 1));
    }
}
