namespace Farlane.Services;

/// <summary>What a call gets in place of its true answer.</summary>
/// <param name="Number">The code, the status or the milliseconds.</param>
public sealed record Fault(Fault.Kinds Kind, int Number = 0, string? Text = null)
{
    public enum Kinds
    {
        Code,
        Forged,
        Unsigned,
        Silent,
        Delay,
        Http,
        Garbage,
        Empty,
        Cut,
        Wrong,
        Short,
    }

    /// <summary>The server has done what was asked, and only its answer goes wrong.</summary>
    public bool LetsWorkHappen => Kind is Kinds.Forged or Kinds.Unsigned or Kinds.Silent or Kinds.Delay or Kinds.Cut or Kinds.Wrong;

    public override string ToString() => Kind.ToString().ToLowerInvariant();

    /// <summary>Null when the words are no answer.</summary>
    internal static Fault? Read(string[] words) => words switch
    {
        ["code", var code, .. var text] => new(Kinds.Code, Switchboard.ReadNumber(code), Joined(text)),
        ["refuse", .. var text] => new(Kinds.Code, Codes.Refused, Joined(text)),
        ["forged"] => new(Kinds.Forged),
        ["unsigned"] => new(Kinds.Unsigned),
        ["silent"] => new(Kinds.Silent),
        ["delay", var milliseconds] => new(Kinds.Delay, Switchboard.ReadNumber(milliseconds)),
        ["http", var status] when Switchboard.ReadNumber(status) is >= 200 and < 600 and var number => new(Kinds.Http, number),
        ["garbage"] => new(Kinds.Garbage),
        ["empty"] => new(Kinds.Empty),
        ["cut"] => new(Kinds.Cut),
        ["wrong"] => new(Kinds.Wrong),
        ["short", _, ..] => new(Kinds.Short, Text: Joined(words[1..])),
        _ => null,
    };

    static string? Joined(string[] words) => words.Length == 0 ? null : string.Join(' ', words);
}
