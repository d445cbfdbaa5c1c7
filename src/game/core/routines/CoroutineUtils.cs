namespace Farlane.Game;

public static class CoroutineUtils
{
    /// <summary>Starts the routine on its owner, or runs it to its end at once and answers null.</summary>
    public static Routine? LaunchFunction(Component owner, IEnumerator routine, bool isCoroutine)
    {
        if (isCoroutine)
            return owner.StartRoutine(routine);
        RunToEnd(routine);
        return null;
    }

    /// <summary>Waits are passed over: only the engine can wait for one.</summary>
    static void RunToEnd(IEnumerator routine)
    {
        while (routine.MoveNext())
            if (routine.Current is IEnumerator inner)
                RunToEnd(inner);
    }
}
