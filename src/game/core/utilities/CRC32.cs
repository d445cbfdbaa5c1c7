/*
 * Works out 256 remainders once and then folds a text into 32 bits with one table lookup per
 * character. Generate settles the letter case before each lookup, so with Upper or Lower, ids that
 * differ only in case get the same number. An empty text gives the starting value, uint.MaxValue.
 */
namespace Farlane.Game;

/// <summary>The checksum of ids and files: the reflected polynomial over the low byte of each character, without a final inversion.</summary>
public static class CRC32
{
    const uint Polynomial = 0xEDB88320;

    [Kept] static readonly uint[] s_table = [.. Enumerable.Range(0, 256).Select(Remainder)];

    public enum Case
    {
        Upper,
        Lower,
        AsIs,
    }

    public static uint Generate(ReadOnlySpan<char> crcSource, Case stringCase)
    {
        uint crc = uint.MaxValue;
        foreach (char written in crcSource)
        {
            char unit = stringCase switch
            {
                Case.Upper => char.ToUpperInvariant(written),
                Case.Lower => char.ToLowerInvariant(written),
                _ => written,
            };
            // Shifts bind tighter than ^, so the shifted checksum is combined with the table
            // entry. The cast to byte keeps the index within the 256 entries.
            crc = crc >> 8 ^ s_table[(byte)(crc ^ unit)];
        }
        return crc;
    }

    static uint Remainder(int index)
    {
        uint remainder = (uint)index;
        // One step for each bit of the index: 128 shifts down to 1 in seven steps, and the eighth
        // yields Polynomial itself.
        for (int bit = 0; bit < 8; bit++)
            remainder = (remainder & 1) == 0 ? remainder >> 1 : remainder >> 1 ^ Polynomial;
        return remainder;
    }
}
