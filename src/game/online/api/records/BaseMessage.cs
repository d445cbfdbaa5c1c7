using System.Text.Json.Serialization;

namespace Farlane.Game;

/// <summary>The envelope of every reply. Code 0 is success.</summary>
public sealed record BaseMessage<T>([property: JsonRequired] int code, string? message, T? data = null) where T : ResponseData
{
    internal string Text => message ?? "";
}
