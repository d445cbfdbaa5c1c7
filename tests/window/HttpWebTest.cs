using System.Net;
using System.Net.Sockets;
using System.Text;
using WebRequest = Farlane.Engine.WebRequest;

namespace Farlane.Tests;

public sealed class HttpWebTest : IDisposable
{
    readonly TcpListener m_server = new(IPAddress.Loopback, 0);
    readonly HttpWeb m_web;

    public HttpWebTest()
    {
        m_server.Start();
        m_web = new HttpWeb(Task.FromResult<int?>(((IPEndPoint)m_server.LocalEndpoint).Port));
        Loop.Start(FarlaneGame.Setup(new Doors { Web = m_web }));
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", "hello", false)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", "gone", true)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\ntorn", "torn", true)]
    public async Task An_answer_reaches_the_game_and_a_bad_one_is_an_error(string answer, string text, bool isError)
    {
        WebRequest request = Ask(TimeSpan.FromSeconds(30));
        await Answer(answer);
        StepUntilDone(request);
        Assert.Equal((text, isError), (request.Text, request.Error is not null));
    }

    [Fact]
    public void A_server_that_never_answers_times_out()
    {
        WebRequest request = Ask(TimeSpan.FromMilliseconds(50));
        StepUntilDone(request);
        Assert.Equal("timed out", request.Error);
    }

    [Fact]
    public async Task Only_a_server_on_this_machine_may_do_without_a_certificate()
    {
        using var web = new HttpWeb();
        Loop.Start(FarlaneGame.Setup(new Doors { Web = web }));
        int port = ((IPEndPoint)m_server.LocalEndpoint).Port;
        WebRequest near = new WebRequest($"http://localhost:{port}/").Send(), far = new WebRequest($"http://farlane.invalid:{port}/").Send();
        await Answer("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
        StepUntilDone(near);
        StepUntilDone(far);
        Assert.Equal(("hello", "other machines are asked over https only"), (near.Text, far.Error));
    }

    [Fact]
    public async Task A_failed_handshake_is_reported_by_its_true_reason()
    {
        WebRequest request = new WebRequest($"https://{m_server.LocalEndpoint}/").Send();
        await Answer("This is no handshake");
        StepUntilDone(request);
        Assert.DoesNotContain("inner exception", request.Error);
    }

    public void Dispose()
    {
        m_web.Dispose();
        m_server.Dispose();
    }

    async Task Answer(string answer)
    {
        using Socket caller = await m_server.AcceptSocketAsync().WaitAsync(TimeSpan.FromSeconds(30));
        caller.Receive(new byte[4096]);
        caller.Send(Encoding.ASCII.GetBytes(answer));
    }

    WebRequest Ask(TimeSpan limit) => new WebRequest($"http://{m_server.LocalEndpoint}/") { Limit = limit }.Send();

    static void StepUntilDone(WebRequest request) => Assert.True(SpinWait.SpinUntil(() =>
    {
        Loop.Step();
        return request.IsDone;
    }, TimeSpan.FromSeconds(30)));
}
