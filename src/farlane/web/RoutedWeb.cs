using Farlane.Engine;
using Farlane.Services;

namespace Farlane;

/// <summary>Sends what is meant for the local services to them, and all else out of the machine.</summary>
sealed class RoutedWeb : IWeb, IDisposable
{
    readonly LocalServices m_services;
    readonly IWeb m_local, m_internet;
    readonly List<WebRequest> m_sent = [];

    public RoutedWeb(LocalServices services, IWeb internet)
    {
        m_services = services;
        m_local = services.Home.IsScripted ? new SteppedWeb(services.Port) : new HttpWeb(services.Port);
        m_internet = internet;
        services.Network.Changed += BreakWithoutNetwork;
    }

    /// <summary>The local services need no real network.</summary>
    public bool IsOnline => m_services.HasNetwork && (m_services.Options.Listens || m_internet.IsOnline);

    public void Send(WebRequest request)
    {
        m_sent.RemoveAll(sent => sent.IsDone);
        m_sent.Add(request);
        if (m_services.HasNetwork)
            (Hosts.IsRouted(request.Address) ? m_local : m_internet).Send(request);
        else
            BreakWithoutNetwork();
    }

    public void Dispose() => ((IDisposable)m_local).Dispose();

    void BreakWithoutNetwork()
    {
        if (m_services.HasNetwork)
            return;
        foreach (WebRequest request in m_sent)
            Loop.Post(() => request.Finish(0, "no connection"));
    }
}
