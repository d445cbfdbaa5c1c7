namespace Farlane.Game;

/// <summary>How fast a counter on a page runs to a new amount and how often it ticks, in real seconds divided by the speed.</summary>
public readonly record struct CountPace(float SecondsPerUnit, float LongestCount, float ShortestTickGap, float Speed = 1)
{
    /// <summary>A routine. It shows the share of the way and the amount each frame, and ends on exactly the last amount.</summary>
    public IEnumerator Count(int start, int end, Action<float, int> show, AudioClip? tick)
    {
        long change = (long)end - start;
        float duration = Math.Min(LongestCount, SecondsPerUnit * Math.Abs(change));
        float gap = Math.Max(duration / Math.Max(1, Math.Abs(change)), ShortestTickGap);
        for (float timer = 0, sinceTick = gap; timer < duration;)
        {
            timer += IndependantTimeDelta.Delta * Speed;
            sinceTick += IndependantTimeDelta.Delta * Speed;
            float share = Math.Min(1, timer / duration);
            show(share, (int)(start + change * (double)share));
            if (sinceTick > gap)
            {
                UISoundEffectManager.Instance.PlayAudioClip(tick);
                sinceTick = 0;
            }
            yield return null;
        }
        show(1, end);
    }
}
