using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Farlane.Engine;

/// <summary>
/// Boxes laid out side by side, eight to a block, so that the processor compares a whole block at once. For some hundred
/// boxes that beats any tree, and moving one costs six stores.
/// </summary>
sealed class BoxColumns
{
    const int PerBlock = 8;

    static readonly Box s_nowhere = new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    Block[] m_blocks = [];

    public void MakeRoom(int count)
    {
        int had = m_blocks.Length * PerBlock;
        if (count <= had)
            return;
        Array.Resize(ref m_blocks, Math.Max(128, m_blocks.Length * 2));
        for (int slot = had; slot < m_blocks.Length * PerBlock; slot++)
            Set(slot, s_nowhere);
    }

    public void Set(int slot, Box box)
    {
        ref Block block = ref m_blocks[slot / PerBlock];
        int i = slot % PerBlock;
        (block.LowX[i], block.LowY[i], block.LowZ[i]) = (box.Low.X, box.Low.Y, box.Low.Z);
        (block.HighX[i], block.HighY[i], block.HighZ[i]) = (box.High.X, box.High.Y, box.High.Z);
    }

    public void MoveAndEmpty(int from, int to)
    {
        ref Block block = ref m_blocks[from / PerBlock];
        int i = from % PerBlock;
        Set(to, new Box(new(block.LowX[i], block.LowY[i], block.LowZ[i]), new(block.HighX[i], block.HighY[i], block.HighZ[i])));
        Set(from, s_nowhere);
    }

    /// <summary>Adds the owner of each slot whose box overlaps the given one.</summary>
    public void Pick<T>(Box box, List<T> owners, List<T> picked)
    {
        for (int first = 0; first < owners.Count; first += PerBlock)
        {
            ref Block block = ref m_blocks[first / PerBlock];
            Vector256<float> overlaps = Overlap(block.LowZ, block.HighZ, box.Low.Z, box.High.Z);
            // Things lie along a road, so one axis rules out most blocks.
            if (overlaps.ExtractMostSignificantBits() == 0)
                continue;
            overlaps &= Overlap(block.LowX, block.HighX, box.Low.X, box.High.X) & Overlap(block.LowY, block.HighY, box.Low.Y, box.High.Y);
            for (uint bits = overlaps.ExtractMostSignificantBits(); bits != 0; bits &= bits - 1)
                if (first + BitOperations.TrailingZeroCount(bits) is var slot && slot < owners.Count)
                    picked.Add(owners[slot]);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector256<float> Overlap(in Column lows, in Column highs, float low, float high)
        => Vector256.LessThanOrEqual(Vector256.Create<float>(lows), Vector256.Create(high))
            & Vector256.GreaterThanOrEqual(Vector256.Create<float>(highs), Vector256.Create(low));

    struct Block
    {
        public Column LowX, LowY, LowZ, HighX, HighY, HighZ;
    }

    [InlineArray(PerBlock)]
    struct Column
    {
        float m_first;
    }
}
