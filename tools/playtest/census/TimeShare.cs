namespace Farlane.Playtest;

/// <summary>For how much of the time something was true.</summary>
sealed class TimeShare
{
    double m_seconds;
    double m_secondsTrue;

    public void Add(bool isTrue, double seconds)
    {
        m_seconds += seconds;
        m_secondsTrue += isTrue ? seconds : 0;
    }

    public static double PercentOf(IEnumerable<TimeShare> shares)
    {
        TimeShare[] all = [.. shares];
        return 100 * all.Sum(share => share.m_secondsTrue) / all.Sum(share => share.m_seconds);
    }
}
