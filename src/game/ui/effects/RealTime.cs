namespace Farlane.Game;

/// <summary>For routines on pages, which go on while game time stands still.</summary>
public static class RealTime
{
    /// <summary>Calls the step in every frame with a share that grows from 0 to exactly 1.</summary>
    public static IEnumerator Animate(float seconds, Action<float> step)
    {
        for (float passed = 0; passed < seconds; passed += IndependantTimeDelta.Delta)
        {
            step(passed / seconds);
            yield return null;
        }
        step(1);
    }
}
