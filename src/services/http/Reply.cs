using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>What goes back over the wire: an envelope with a code, or a file.</summary>
public sealed record Reply
{
    static readonly JsonSerializerOptions s_json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static Reply NotFound { get; } = OfStatus(404);

    public int Status { get; private init; } = 200;

    /// <summary>The envelope's; null for a file.</summary>
    public int? Code { get; private init; }
    public byte[] Body { get; internal init; } = [];

    /// <summary>0 is as fast as it goes.</summary>
    public int BytesASecond { get; init; }

    internal JsonObject? Data { get; private init; }

    public static Reply OfStatus(int status) => new() { Status = status };

    public static Reply OfFile(byte[]? bytes) => bytes is null ? NotFound : new() { Body = bytes };

    public static Reply OfText(string? text) => OfFile(text is null ? null : Encoding.UTF8.GetBytes(text));

    /// <summary>Success with the data as it stands; <see cref="SignedCall.Answer"/> signs it first.</summary>
    public static Reply Ok(JsonObject data) => Envelope(0, message: null, data);

    /// <summary>Under HTTP 200, since the game does not read the body of an error status. What the call has written stays.</summary>
    public static Reply Refuse(int code, string? message = null) => Envelope(code, message, data: null);

    static Reply Envelope(int code, string? message, JsonObject? data)
    {
        var envelope = new JsonObject { ["code"] = code, ["message"] = message ?? Codes.MessageOf(code) };
        if (data is not null)
            envelope["data"] = data;
        return new Reply { Code = code, Data = data, Body = Encoding.UTF8.GetBytes(envelope.ToJsonString(s_json)) };
    }
}
