using System.Net.NetworkInformation;
using Farlane.Engine;

namespace Farlane;

/// <summary>The real network. All waiting happens on other threads; the game hears of it at the start of a frame.</summary>
public sealed class HttpWeb : IWeb, IDisposable
{
    const int PieceBytes = 64 * 1024;

    static readonly TimeSpan s_lookAtNetworkEvery = TimeSpan.FromSeconds(2);

    readonly Lazy<HttpClient> m_client = new(() => new HttpClient { Timeout = Timeout.InfiniteTimeSpan });
    readonly Timer m_look;
    volatile bool m_isOnline = true;

    public HttpWeb() => m_look = new Timer(_ => m_isOnline = NetworkInterface.GetIsNetworkAvailable(), null, TimeSpan.Zero, s_lookAtNetworkEvery);

    public bool IsOnline => m_isOnline;

    public void Send(WebRequest request) => Task.Run(() => Fetch(request));

    public void Dispose()
    {
        m_look.Dispose();
        if (m_client.IsValueCreated)
            m_client.Value.Dispose();
    }

    async Task Fetch(WebRequest request)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(request.Ended);
        patience.CancelAfter(request.Limit);
        try
        {
            int status = await Exchange(request, patience);
            Loop.Post(() => request.Finish(status, null));
        }
        catch (Exception fault)
        {
            string problem = fault is OperationCanceledException ? "timed out" : fault.Message;
            Loop.Post(() => request.Finish(0, problem));
        }
    }

    /// <summary>The limit is one of silence: a long download goes on as long as something keeps coming.</summary>
    async Task<int> Exchange(WebRequest request, CancellationTokenSource patience)
    {
        using var question = new HttpRequestMessage(request.Form is null ? HttpMethod.Get : HttpMethod.Post, request.Address);
        question.Content = request.Form is { } form ? new FormUrlEncodedContent(form) : null;
        using HttpResponseMessage answer = await m_client.Value.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        long length = answer.Content.Headers.ContentLength ?? -1;
        Loop.Post(() => request.Begin(length));

        await using Stream body = await answer.Content.ReadAsStreamAsync(patience.Token);
        var buffer = new byte[PieceBytes];
        while (await body.ReadAsync(buffer, patience.Token) is > 0 and var count)
        {
            byte[] piece = buffer[..count];
            Loop.Post(() => request.Receive(piece));
            patience.CancelAfter(request.Limit);
        }
        return (int)answer.StatusCode;
    }
}
