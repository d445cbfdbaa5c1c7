namespace Farlane.Game;

/// <summary>A routine with a result: the first value of that kind that it yields, which also ends it.</summary>
public sealed class Coroutine<T>
{
    internal Coroutine(Component owner, IEnumerator steps) => routine = owner.StartRoutine(StepToResult(steps));

    /// <summary>Yield it to wait for the result.</summary>
    public Routine routine { get; }

    public T? result { get; private set; }

    IEnumerator StepToResult(IEnumerator steps)
    {
        while (steps.MoveNext())
        {
            if (steps.Current is T value)
            {
                result = value;
                yield break;
            }
            yield return steps.Current;
        }
    }
}
