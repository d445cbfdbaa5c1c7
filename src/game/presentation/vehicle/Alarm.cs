namespace Farlane.Game;

/// <summary>Rings once, some game seconds after it was set. For delays in a run, where a routine would allocate.</summary>
struct Alarm
{
    double? m_due;

    public void Set(float seconds) => m_due = Time.Now + seconds;

    public void Cancel() => m_due = null;

    /// <summary>True at the first question after its time.</summary>
    public bool Rings()
    {
        if (!(Time.Now >= m_due))
            return false;
        m_due = null;
        return true;
    }
}
