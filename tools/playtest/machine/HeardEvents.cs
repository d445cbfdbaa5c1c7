namespace Farlane.Playtest;

/// <summary>What went over the bus.</summary>
sealed class HeardEvents
{
    readonly List<(string Name, object?[] Arguments)> m_untold = [];
    readonly List<string> m_names = [];
    double? m_revivedAt;

    /// <summary>Game seconds from a revive to the last death; null when no revive came before it in that run.</summary>
    public double? LifeAfterRevive { get; private set; }

    public void Hear(string name, object?[] arguments)
    {
        TimeLife(name);
        m_untold.Add((name, arguments));
        m_names.Add(name);
    }

    public bool Has(string name) => m_names.Contains(name);

    /// <summary>So that a script can wait for events in their order, however many come in one frame.</summary>
    public void ForgetUpTo(string name) => m_names.RemoveRange(0, m_names.IndexOf(name) + 1);

    /// <summary>Writes down what is new; answers how many it were.</summary>
    public int Tell(Report report)
    {
        int count = m_untold.Count;
        if (!report.IsQuiet)
            foreach ((string name, object?[] arguments) in m_untold)
                report.Event(name, arguments);
        m_untold.Clear();
        return count;
    }

    void TimeLife(string name)
    {
        if (name == "OnKestroResurrection")
            m_revivedAt = Time.Now;
        else if (name == "OnNewGameStarted")
            m_revivedAt = null;
        else if (name == "OnKestroDeath")
            LifeAfterRevive = Time.Now - m_revivedAt;
    }
}
