namespace Farlane.Engine;

/// <summary>The CRC-32 of ZIP and PNG. The builder compiles this file too, to name its bundles.</summary>
static class Checksum
{
    const uint Polynomial = 0xEDB88320;

    static readonly ReadOnlyMemory<uint> s_table = Enumerable.Range(0, 256).Select(Remainder).ToArray();

    internal static uint Of(ReadOnlySpan<byte> bytes)
    {
        ReadOnlySpan<uint> table = s_table.Span;
        uint sum = uint.MaxValue;
        foreach (byte next in bytes)
            sum = table[(byte)(sum ^ next)] ^ sum >> 8;
        return ~sum;
    }

    static uint Remainder(int value)
    {
        uint rest = (uint)value;
        for (int bit = 0; bit < 8; bit++)
            rest = (rest & 1) == 1 ? Polynomial ^ rest >> 1 : rest >> 1;
        return rest;
    }
}
