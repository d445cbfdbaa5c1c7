using System.Text.Encodings.Web;
using System.Text.Json;

namespace Farlane.Playtest;

/// <summary>What happened, one line of JSON each.</summary>
sealed class Report(Stream output, bool isQuiet) : IDisposable
{
    static readonly JsonSerializerOptions s_form = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        NumberHandling = System.Text.Json.Serialization.JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    readonly StreamWriter m_output = new(output) { AutoFlush = true };

    public int Errors { get; private set; }
    public int Flaws { get; private set; }

    /// <summary>Seconds of the script so far.</summary>
    public double Seconds { get; set; }

    /// <summary>Lines that come by themselves are left out.</summary>
    public bool IsQuiet => isQuiet;

    double Now => Math.Round(Seconds, 3);

    public void Error(string text)
    {
        Errors++;
        Write(new { t = Now, error = text });
    }

    /// <summary>A blemish: it fails the script in the end, but stops nothing.</summary>
    public void Flaw(string text)
    {
        Flaws++;
        Write(new { t = Now, flaw = text });
    }

    public void Logged(LogLine line)
    {
        if (line.How == LogLine.Weight.Error)
            Error(line.Text);
        else if (line.How == LogLine.Weight.Warning)
            Write(new { t = Now, warning = line.Text });
        else if (!isQuiet)
            Write(new { t = Now, info = line.Text });
    }

    public void Event(string name, IEnumerable<object?> arguments) => Write(new { t = Now, frame = Time.FrameNumber, @event = name, args = arguments.Select(Plain) });

    public void Call(ServiceCall call)
    {
        if (!isQuiet)
            Write(new { t = Now, frame = Time.FrameNumber, call = call.Name, fields = call.Fields, code = call.Code, answer = call.Answer });
    }

    /// <summary>One thing under its name: a number, a text, or an anonymous object.</summary>
    public void Value(string name, object? value) => Write(new Dictionary<string, object?> { ["t"] = Now, [name] = Plain(value) });

    public void Dispose() => m_output.Dispose();

    /// <summary>Things of the game are written by their names, not with all that hangs on them.</summary>
    static object? Plain(object? value)
        => value is null or string or Figures || value.GetType() is { IsPrimitive: true } or { Namespace: null } ? value : value.ToString();

    void Write(object line) => m_output.WriteLine(JsonSerializer.Serialize(line, s_form));
}
