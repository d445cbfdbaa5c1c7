namespace Farlane.Game;

/// <summary>
/// Spreads a build over frames. A step is one segment or a few rows and stays below 2 ms, so a frame's share is a number of steps.
/// Counting them instead of watching the clock keeps a seed's game the same on every machine.
/// </summary>
public sealed class BuildPace
{
    const int MillisecondsOfStep = 2;

    int m_steps;

    public bool IsAtOnce { get; set; }
    public int MillisecondsOfFrame { get; set; }

    /// <summary>Yield this after each step: it waits for the next frame when this one's share is used.</summary>
    public IEnumerator EndStep()
    {
        if (IsAtOnce || ++m_steps * MillisecondsOfStep < MillisecondsOfFrame)
            yield break;

        m_steps = 0;
        yield return null;
    }
}
