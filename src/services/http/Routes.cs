namespace Farlane.Services;

/// <summary>Who answers which path. Handlers run on the listener's threads. A "*" at the end of a path fits everything that follows.</summary>
public sealed class Routes
{
    readonly LocalServices m_services;
    readonly List<(string Pattern, bool IsPost, Func<Request, Task<Reply>> Handle)> m_routes = [];

    internal Routes(LocalServices services) => m_services = services;

    /// <summary>A fault has refused a request with that code, and its handler has not seen it.</summary>
    public event Action<Request, int>? RefusedByFault;

    /// <param name="host">One of the <see cref="Hosts"/>.</param>
    public void Get(string host, string path, Func<Request, Reply> handle)
        => m_routes.Add(($"{host}:{path}", false, request => Task.FromResult(handle(request))));

    /// <summary>A post that is not signed.</summary>
    public void Post(string host, string path, Func<Request, Reply> handle)
        => m_routes.Add(($"{host}:{path}", true, request => Task.FromResult(handle(request))));

    /// <summary>A signed post without a token. For one with a token see <see cref="Players.Route"/>.</summary>
    public void Signed(string host, string path, string[] signedFields, Func<SignedCall, Reply> handle)
        => m_routes.Add(($"{host}:{path}", true, request => Verified(request, signedFields, handle)));

    internal void TellRefused(Request request, int code) => RefusedByFault?.Invoke(request, code);

    /// <summary>The route that was added last wins, so a feature can take a part of another's paths.</summary>
    internal Task<Reply> Answer(string call, bool isPost, Request request)
        => m_routes.FindLast(route => route.IsPost == isPost && Faults.Fits(route.Pattern, call)).Handle?.Invoke(request)
            ?? Task.FromResult(Reply.NotFound);

    /// <summary>"time" is not compared with the clock: the sync that corrects a moved clock would be refused.</summary>
    async Task<Reply> Verified(Request request, string[] signedFields, Func<SignedCall, Reply> handle)
    {
        ServiceOptions options = m_services.Options;
        string expected = Signature.OfForm(options.ClientSecret, request.Fields, signedFields);
        if (!Signature.Match(expected, request.Fields.GetValueOrDefault("sign")))
            return Reply.Refuse(Codes.InvalidSignature);
        try
        {
            return await m_services.Database.Ask(sql
                => handle(new SignedCall(request.Fields, sql, m_services.Clock.Now) { ServerSecret = options.ServerSecret }));
        }
        catch (Refusal refusal)
        {
            return Reply.Refuse(refusal.Code);
        }
    }
}
