using Farlane.Engine;
using Farlane.Services;

namespace Farlane;

/// <summary>Sends what is meant for the local services to them, and all else out of the machine.</summary>
sealed class RoutedWeb(LocalServices services, IWeb internet) : IWeb, IDisposable
{
    readonly IWeb m_local = services.Home.IsScripted ? new SteppedWeb(services.Port) : new HttpWeb(services.Port);

    /// <summary>The local services need no real network.</summary>
    public bool IsOnline => services.HasNetwork && (services.Options.Listens || internet.IsOnline);

    public void Send(WebRequest request)
    {
        if (!services.HasNetwork)
            Loop.Post(() => request.Finish(0, "no connection"));
        else
            (Hosts.IsRouted(request.Address) ? m_local : internet).Send(request);
    }

    public void Dispose() => ((IDisposable)m_local).Dispose();
}
