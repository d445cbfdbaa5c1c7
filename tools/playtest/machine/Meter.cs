using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>Adds up what frames cost.</summary>
sealed class Meter
{
    /// <summary>The median step is that of the latest so many, or a long script would take this list for a leak of the game.</summary>
    const int StepsKept = 16384;

    readonly double[] m_steps = new double[StepsKept];
    readonly List<double> m_draws = [], m_floors = [];
    double m_worstStep, m_worstStepCpu;
    long m_bytes;
    int m_frames, m_events;
    FrameCost m_most;

    public Figures Figures
    {
        get
        {
            double step = Median([.. m_steps.Take(m_frames)]), draw = Median(m_draws), floor = Median(m_floors);
            double overFloor = floor > 0 ? (step + draw) / floor : 0;
            double bytes = (double)m_bytes / Math.Max(1, m_frames);
            return new(m_frames, Round(step), Round(draw), Round(floor), Round(overFloor), Round(m_worstStep), Round(m_worstStepCpu),
                Round(bytes), m_events, m_most.Draws, m_most.Triangles);
        }
    }

    public void Stepped(double milliseconds, double cpuMilliseconds, long bytes, int events)
    {
        m_steps[m_frames++ % StepsKept] = milliseconds;
        m_worstStep = Math.Max(m_worstStep, milliseconds);
        m_worstStepCpu = Math.Max(m_worstStepCpu, cpuMilliseconds);
        m_events += events;
        m_bytes += bytes;
    }

    public void Drew(double milliseconds, double floor, long bytes, FrameCost cost)
    {
        m_most = new(Math.Max(m_most.Draws, cost.Draws), Math.Max(m_most.Triangles, cost.Triangles));
        m_draws.Add(milliseconds);
        m_floors.Add(floor);
        m_bytes += bytes;
    }

    static double Median(List<double> values) => values.Count == 0 ? 0 : values.Order().ElementAt(values.Count / 2);

    static double Round(double value) => Math.Round(value, 3);
}
