using System.Net.NetworkInformation;
using Farlane.Engine;

namespace Farlane;

/// <summary>The real network. All waiting happens on other threads; the game hears of it at the start of a frame.</summary>
public sealed class HttpWeb : IWeb, IDisposable
{
    static readonly TimeSpan s_lookAtNetworkEvery = TimeSpan.FromSeconds(2);

    readonly HttpLine m_line;
    readonly bool m_isLocal;
    readonly Timer? m_look;
    volatile bool m_isOnline = true;

    /// <summary>To other machines over https only, and to other servers on this one.</summary>
    public HttpWeb()
    {
        m_line = new HttpLine(localPort: null);
        m_look = new Timer(_ => m_isOnline = IsNetworkUp(), null, TimeSpan.Zero, s_lookAtNetworkEvery);
    }

    /// <summary>To the local services. Requests are held until they listen.</summary>
    public HttpWeb(Task<int?> localPort)
    {
        m_line = new HttpLine(localPort);
        m_isLocal = true;
    }

    public bool IsOnline => m_isOnline;

    public void Send(WebRequest request)
    {
        if (m_isLocal || MayAsk(request.Address))
            Task.Run(() => Fetch(request));
        else
            Loop.Post(() => request.Finish(0, "other machines are asked over https only"));
    }

    public void Dispose()
    {
        m_look?.Dispose();
        m_line.Dispose();
    }

    /// <summary>A server that somebody tries out on this machine needs no certificate.</summary>
    static bool MayAsk(string address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? place)
        && (place.Scheme == Uri.UriSchemeHttps || place.Scheme == Uri.UriSchemeHttp && place.IsLoopback);

    /// <summary>Sandboxes may forbid the question, and .NET stumbles when a network goes meanwhile. Then each request finds out for itself.</summary>
    static bool IsNetworkUp()
    {
        try
        {
            return NetworkInterface.GetIsNetworkAvailable();
        }
        catch (Exception)
        {
            return true;
        }
    }

    async Task Fetch(WebRequest request)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(request.Ended);
        patience.CancelAfter(request.Limit);
        try
        {
            int status = await m_line.Exchange(request, TakeHead, TakePiece, patience.Token);
            Loop.Post(() => request.Finish(status, null));
        }
        catch (Exception fault)
        {
            string problem = fault is OperationCanceledException ? WebRequest.TimedOut : HttpLine.ReasonOf(fault);
            Loop.Post(() => request.Finish(0, problem));
        }

        void TakeHead(HttpResponseMessage answer)
        {
            long length = answer.Content.Headers.ContentLength ?? -1;
            Loop.Post(() => request.Begin(length));
        }

        void TakePiece(byte[] piece)
        {
            Loop.Post(() => request.Receive(piece));
            if (request.Form is null)
                patience.CancelAfter(request.Limit);
        }
    }
}
