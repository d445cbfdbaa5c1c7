/*
 * Turns an HTTP request into a reply in a fixed order: host, fields, fault, work, note, send. The
 * fault taken for a call either stands in for the handler (InPlaceOfWork), or lets it run and then
 * damages the reply (Spoil) or its delivery (Send). A request with an unknown host or unreadable
 * fields ends before a fault is taken or the call is noted.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.Primitives;

namespace Farlane.Services;

/// <summary>Serves one request: checks it, has its route answer, plays its fault and sends what is left.</summary>
sealed class Responder(LocalServices services)
{
    const int MostFields = 32, PiecesASecond = 20;

    readonly Setting<int> m_delay = services.Switches.Number("http.delay", services.Switches.ByPlace("0", "50"), "Milliseconds before every answer");

    public async Task Serve(HttpContext context, CancellationToken stopping)
    {
        // A page in the player's browser can reach the port, but cannot set this header.
        if (Hosts.ShortNameOf(context.Request.Host.Host) is not { } host)
        {
            context.Response.StatusCode = StatusCodes.Status421MisdirectedRequest;
            return;
        }
        if (await ReadFields(context.Request) is not { } fields)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        var request = new Request(context.Request.Path.Value ?? "/", fields);
        // Has the shape of the patterns in Routes: host "api" and path "/time" give "api:/time".
        // Faults, routes and the call notes go by this one string.
        string call = $"{host}:{request.Path}";
        Fault? fault = services.Home.Faults.Take(call);
        if (fault?.Kind == Fault.Kinds.Code)
            services.Routes.TellRefused(request, fault.Number);
        Reply reply = fault is { LetsWorkHappen: false }
            ? InPlaceOfWork(fault)
            : Spoil(await Work(call, HttpMethods.IsPost(context.Request.Method), request), fault);
        // Noted before sending, so a call that is held back, cut or given up by the client is on
        // record too. Files and bare statuses have no code and are noted with their HTTP status.
        services.Home.Calls.Note(call, fields, reply.Code ?? reply.Status, fault?.ToString());

        using var ended = CancellationTokenSource.CreateLinkedTokenSource(stopping, context.RequestAborted);
        try
        {
            await Send(context.Response, reply, fault, ended.Token);
        }
        catch (OperationCanceledException)
        {
            // Without the abort, a silent reply ended by the stop would reach the client as an
            // empty success instead of a broken connection.
            context.Abort();
        }
    }

    /// <summary>Null for a form that is broken or too large.</summary>
    static async Task<OrderedDictionary<string, string>?> ReadFields(HttpRequest request)
    {
        // A body over the listener's limit surfaces as an IOException and a form with too many
        // fields as InvalidDataException, and both become null. A field given twice is joined with
        // a comma: a=1&a=2 reads "1,2".
        try
        {
            IEnumerable<KeyValuePair<string, StringValues>> given = request.Query;
            if (request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.OrdinalIgnoreCase) == true)
                given = await request.ReadFormAsync(new FormOptions { ValueCountLimit = MostFields });
            return new(given.Select(field => KeyValuePair.Create(field.Key, field.Value.ToString())));
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            return null;
        }
    }

    async Task<Reply> Work(string call, bool isPost, Request request)
    {
        try
        {
            return await services.Routes.Answer(call, isPost, request);
        }
        catch (Exception fault)
        {
            // A handler's exception ends here as HTTP 500, so the call is still noted and its
            // fault still played.
            ServiceLog.Fault(call, fault);
            return Reply.OfStatus(StatusCodes.Status500InternalServerError);
        }
    }

    static Reply InPlaceOfWork(Fault fault) => fault.Kind switch
    {
        Fault.Kinds.Code => Reply.Refuse(fault.Number, fault.Text),
        Fault.Kinds.Http => Reply.OfStatus(fault.Number),
        Fault.Kinds.Empty => Reply.OfText(""),
        _ => Reply.OfText(fault.Text ?? "busy"),
    };

    static Reply Spoil(Reply reply, Fault? fault)
    {
        // Applies only to a reply that carries a "sign"; others pass unchanged. Forged swaps the
        // first character, so "Q7f" becomes "A7f" and "A7f" becomes "B7f", which differs in either
        // case.
        if (fault?.Kind is Fault.Kinds.Forged or Fault.Kinds.Unsigned && (string?)reply.Data?["sign"] is { } sign)
        {
            // The data already hangs in the first envelope, and a JSON node can have only one
            // parent, so the new envelope needs a copy.
            var data = (JsonObject)reply.Data.DeepClone();
            data.Remove("sign");
            if (fault.Kind == Fault.Kinds.Forged)
                data["sign"] = (sign[0] == 'A' ? 'B' : 'A') + sign[1..];
            return Reply.Ok(data);
        }
        if (fault?.Kind != Fault.Kinds.Wrong || reply.Body.Length == 0)
            return reply;
        // Copied first, because OfFile keeps the array it is given, and flipping a byte there
        // would damage the caller's file as well. A body of 5 bytes changes at index 2.
        byte[] body = [.. reply.Body];
        body[body.Length / 2] ^= 0xFF;
        return reply with { Body = body };
    }

    async Task Send(HttpResponse response, Reply reply, Fault? fault, CancellationToken ended)
    {
        bool isSilent = fault?.Kind == Fault.Kinds.Silent;
        int delay = m_delay.Value + (fault?.Kind == Fault.Kinds.Delay ? fault.Number : 0);
        bool isScripted = services.Home.IsScripted;
        if (isScripted)
        {
            // A script gets the wait and the speed as headers, and the body follows without any
            // sleep.
            response.Headers[ScriptedHeaders.After] = isSilent ? ScriptedHeaders.Never : $"{delay}";
            response.Headers[ScriptedHeaders.Speed] = $"{reply.BytesASecond}";
        }
        else
            await Task.Delay(isSilent ? Timeout.Infinite : delay, ended);

        response.StatusCode = reply.Status;
        response.ContentType = reply.Code is null ? "application/octet-stream" : "application/json";
        response.ContentLength = reply.Body.Length;

        // Kestrel breaks the connection of a reply that ends before its announced length.
        int length = fault?.Kind == Fault.Kinds.Cut ? reply.Body.Length / 2 : reply.Body.Length;
        // At 1000 bytes a second a piece is 50 bytes, sent every 50 ms. Speeds below 20 are raised
        // to one byte a piece, since a step of 0 would never end the loop.
        int piece = isScripted || reply.BytesASecond == 0 ? length : Math.Max(1, reply.BytesASecond / PiecesASecond);
        for (int sent = 0; sent < length; sent += piece)
        {
            if (sent > 0)
                await Task.Delay(1000 / PiecesASecond, ended);
            await response.Body.WriteAsync(reply.Body.AsMemory(sent, Math.Min(piece, length - sent)), ended);
        }
    }
}
