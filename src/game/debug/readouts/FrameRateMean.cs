namespace Farlane.Game;

/// <summary>The mean of the rates of single frames, which is higher than frames divided by time when frames are uneven.</summary>
sealed class FrameRateMean
{
    float m_sum;
    float m_seconds;
    int m_frames;

    /// <summary>Writes the mean into the label whenever an interval is full.</summary>
    public void Count(float seconds, float rate, float interval, Text label)
    {
        if (seconds <= 0)
            return;
        m_seconds += seconds;
        m_sum += rate;
        m_frames++;
        if (m_seconds < interval)
            return;
        label.Content = $"{m_sum / m_frames:0.00} FPS";
        m_seconds = 0;
        m_sum = 0;
        m_frames = 0;
    }
}
