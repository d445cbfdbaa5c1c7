namespace Farlane.Engine;

/// <summary>
/// What a piece of loading costs, in about microseconds. It is counted and not timed, so that the same game takes the same
/// frames on every machine.
/// </summary>
static class Effort
{
    internal const int OfAFrame = 3000;
    internal const int OfAnElement = 8;

    const int OfACoveredFrame = 12000;

    /// <summary>What loading may take of this frame.</summary>
    internal static int Allowance => Screen.IsCovered ? OfACoveredFrame : OfAFrame;

    internal static int OfBytes(long bytes) => (int)(bytes / 200);

    internal static int OfUnpacking(long bytes) => 2 * OfBytes(bytes);

    internal static int OfMarkup(int letters) => letters / 20;

    internal static int OfCopy(SceneObject branch)
    {
        int components = 0;
        foreach (Component _ in branch.GetAll<Component>(Reach.AllChildren))
            components++;
        return components;
    }
}
