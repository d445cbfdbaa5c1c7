using System.Runtime.CompilerServices;

namespace Farlane.Tests;

static class Heap
{
    /// <summary>What this thread allocates for it.</summary>
    public static long BytesOf(Action deed)
    {
        // Compiling it may allocate.
        RuntimeHelpers.PrepareDelegate(deed);
        long before = GC.GetAllocatedBytesForCurrentThread();
        deed();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
