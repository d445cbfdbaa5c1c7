using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>Adds up what frames cost.</summary>
sealed class Meter
{
    readonly List<double> m_steps = [], m_draws = [], m_floors = [];
    long m_bytes;
    int m_events;
    FrameCost m_most;

    public Figures Figures
    {
        get
        {
            double step = Median(m_steps), draw = Median(m_draws), floor = Median(m_floors);
            double overFloor = floor > 0 ? (step + draw) / floor : 0;
            double bytes = (double)m_bytes / Math.Max(1, m_steps.Count);
            return new(m_steps.Count, Round(step), Round(draw), Round(floor), Round(overFloor), Round(m_steps.DefaultIfEmpty().Max()), Round(bytes), m_events,
                m_most.Draws, m_most.Triangles);
        }
    }

    public void Stepped(double milliseconds, long bytes, int events)
    {
        m_steps.Add(milliseconds);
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
