using System.Net;
using System.Net.Sockets;
using WebRequest = Farlane.Engine.WebRequest;

namespace Farlane;

/// <summary>What the doors that speak HTTP share: a client that follows no redirect, and one exchange over it.</summary>
sealed class HttpLine(Task<int?>? localPort) : IDisposable
{
    const int PieceBytes = 64 * 1024;

    readonly Lazy<HttpClient> m_client = new(() => new HttpClient(HandlerFor(localPort)) { Timeout = Timeout.InfiniteTimeSpan });

    /// <summary>Answers the status. Head and pieces are handed over on the thread that reads them.</summary>
    public async Task<int> Exchange(WebRequest request, Action<HttpResponseMessage> takeHead, Action<byte[]> takePiece, CancellationToken ended)
    {
        using var question = new HttpRequestMessage(request.Form is null ? HttpMethod.Get : HttpMethod.Post, request.Address);
        question.Content = request.Form is { } form ? new FormUrlEncodedContent(form) : null;
        using HttpResponseMessage answer = await m_client.Value.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, ended);
        takeHead(answer);

        await using Stream body = await answer.Content.ReadAsStreamAsync(ended);
        var buffer = new byte[PieceBytes];
        for (long total = 0; total <= request.LargestBody && await body.ReadAsync(buffer, ended) is > 0 and var count; total += count)
            takePiece(buffer[..count]);
        return (int)answer.StatusCode;
    }

    /// <summary>The innermost fault knows it. The outer ones may only point to it, or add whom they were asking.</summary>
    public static string ReasonOf(Exception fault)
    {
        string reason = fault.GetBaseException().Message;
        return fault.Message.Contains(reason) ? fault.Message : reason;
    }

    public void Dispose()
    {
        if (m_client.IsValueCreated)
            m_client.Value.Dispose();
    }

    /// <summary>With a local port every name leads to the loopback, and stays in the Host header.</summary>
    static SocketsHttpHandler HandlerFor(Task<int?>? localPort) => new()
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        UseProxy = localPort is null,
        ConnectCallback = localPort is null ? null : (_, ended) => Connect(localPort, ended),
    };

    static async ValueTask<Stream> Connect(Task<int?> localPort, CancellationToken ended)
    {
        int port = await localPort.WaitAsync(ended) ?? throw new IOException("the local servers are not running");
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(IPAddress.Loopback, port, ended);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
