using System.Runtime.InteropServices;
using Farlane.Engine;

namespace Farlane.Window;

/// <summary>Samples that lie in memory as they are.</summary>
sealed class PlainSamples(AudioClip clip) : ISamples
{
    int m_next;

    public bool TryRead(out Vector2 sample)
    {
        ReadOnlySpan<short> all = MemoryMarshal.Cast<byte, short>(clip.Data.Span);
        int last = m_next + clip.Channels - 1;
        if (last >= all.Length)
        {
            sample = default;
            return false;
        }
        sample = new Vector2(all[m_next], all[last]) / short.MaxValue;
        m_next = last + 1;
        return true;
    }

    public void Rewind() => m_next = 0;
}
