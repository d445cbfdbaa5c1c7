/*
 * Runs the web server inside the process and hands its requests to one Responder. Start and Stop
 * work on the thread pool, and the outcome of Start arrives through Port: the bound number, or
 * null if the options turn listening off or the start fails. Stop waits for that outcome, so Start
 * has to be called first, or Stop would block for good.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Farlane.Services;

/// <summary>The one HTTP server of all hosts. It binds the loopback and nothing else.</summary>
sealed class Listener(LocalServices services)
{
    const int LargestRequest = 1 << 20;

    static readonly TimeSpan s_timeToStop = TimeSpan.FromSeconds(1);

    readonly Responder m_responder = new(services);
    readonly TaskCompletionSource<int?> m_port = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource m_stopping = new();
    WebApplication? m_server;

    public Task<int?> Port => m_port.Task;

    public void Start() => Task.Run(async () => m_port.SetResult(services.Options.Listens ? await Listen() : null));

    public void Stop() => Task.Run(async () =>
    {
        await Port;
        // Comes before the server is stopped: delayed and silent replies wait on this token, and
        // would otherwise hold up the shutdown until the patience runs out.
        await m_stopping.CancelAsync();
        // Null if nothing was built. A server that was built but failed to start is still disposed
        // below.
        if (m_server is null)
            return;
        using var patience = new CancellationTokenSource(s_timeToStop);
        await m_server.StopAsync(patience.Token);
        await m_server.DisposeAsync();
    }).Wait();

    async Task<int?> Listen()
    {
        try
        {
            WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
            builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Limits.MaxRequestBodySize = LargestRequest;
                kestrel.Listen(IPAddress.Loopback, services.Options.Port);
            });
            m_server = builder.Build();
            m_server.Run(context => m_responder.Serve(context, m_stopping.Token));
            await m_server.StartAsync();
            // Read back from the started server, because with port 0 the system picks the number.
            // Single holds since one address is bound.
            return new Uri(m_server.Urls.Single()).Port;
        }
        catch (Exception fault)
        {
            ServiceLog.Error($"The local servers cannot start, so the game runs without them: {fault.Message}");
            return null;
        }
    }

    /// <summary>The default one takes the stop signals of the process for itself, and the game would no longer end on a kill.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
