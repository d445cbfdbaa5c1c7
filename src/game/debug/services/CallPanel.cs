/*
 * Rewrites one label from the recorded calls every half second of real time. OnEnabled starts
 * Follow only if there is a switchboard, and Describe turns each call into a line.
 */
namespace Farlane.Game;

/// <summary>The latest calls to servers and SDKs, newest first. Analytics records are among them.</summary>
public sealed class CallPanel : Component
{
    const float RefreshSeconds = .5f;
    const int LongestLine = 240;

    [Authored] Text m_label = null!;

    protected override void OnEnabled()
    {
        if (Loop.Doors.Platform.Sdk<ISwitchboard>() is { } board)
            StartRoutine(Follow(board));
    }

    IEnumerator Follow(ISwitchboard board)
    {
        while (true)
        {
            m_label.Content = string.Join('\n', board.Calls.Reverse().Select(Describe));
            yield return Wait.RealSeconds(RefreshSeconds);
        }
    }

    static string Describe(ServiceCall call)
    {
        string fields = string.Join(' ', call.Fields.Select(field => $"{field.Key}={field.Value.Replace("^|", " ")}"));
        // Only the fields are cut: 300 characters become the first 240 and an ellipsis. Name, code
        // and answer come on top of that.
        string shown = fields.Length > LongestLine ? $"{fields[..LongestLine]}…" : fields;
        return $"[FFC42E]{LongWords.MakeBreakable(call.Name)}[-] {call.Code} [8FB0DC]{LongWords.MakeBreakable($"{call.Answer} {shown}")}[-]";
    }
}
