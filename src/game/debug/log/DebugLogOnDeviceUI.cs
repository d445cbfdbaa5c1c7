/*
 * Rebuilds the whole label text from DebugLogOnDevice whenever that raises Changed, and also on
 * enabling, because messages may have arrived while nothing was subscribed. The font buttons go
 * through Resize, which redraws at once. Clearing needs no redraw call here, since the log's own
 * event brings it about.
 */
namespace Farlane.Game;

/// <summary>The log as coloured text, in which older entries fade, and the buttons of its panel.</summary>
public sealed class DebugLogOnDeviceUI : MonoSingleton<DebugLogOnDeviceUI>
{
    /// <summary>
    /// From 32, steps of 4 lead up to exactly 100 and down to 4: at 8 the size is still above 6, so
    /// one more step is taken.
    /// </summary>
    const int FontStep = 4;
    const int FontGrowsBelow = 100;
    const int FontShrinksAbove = 6;

    public string m_logText = "";

    [Authored] public int m_fontSize = 32;
    [Authored] Colour TimeStampColorBright = new(.75f, .75f, .95f);
    [Authored] Colour TimeStampColorFaded = new(.45f, .45f, .85f);
    [Authored] Colour MessageColorBright = Colour.White;
    [Authored] Colour MessageColorFaded = new(.55f, .55f, .85f);
    [Authored] int m_maxMsgsToFadeOver = 10;
    [Authored] Text m_label = null!;

    public void UpdateLogUI()
    {
        IReadOnlyList<(string Time, string Message)> entries = DebugLogOnDevice.GetLogList;
        // The divisor is never larger than the number of entries, so a short log fades too: three
        // entries get brightness 1, 2/3 and 1/3. The tip keeps the count at one or more.
        float fade = Math.Min(m_maxMsgsToFadeOver, entries.Count);
        m_logText = string.Concat(entries.Select((entry, age) => Line(entry.Time, entry.Message, (fade - age) / fade)));
        m_label.Content = m_logText;
        m_label.Size = m_fontSize;
        m_label.SmallestSize = m_fontSize;
    }

    public void IncreaseFont() => Resize(m_fontSize < FontGrowsBelow ? FontStep : 0);

    public void DecreaseFont() => Resize(m_fontSize > FontShrinksAbove ? -FontStep : 0);

    public void ClearLog() => DebugLogOnDevice.ClearLog();

    public void CopyLogToClipboard() => ZVPlugin.CopyToClipboard(DebugLogOnDevice.GetMultilineLogString);

    protected override void OnEnabled()
    {
        DebugLogOnDevice.Changed += UpdateLogUI;
        UpdateLogUI();
    }

    protected override void OnDisabled() => DebugLogOnDevice.Changed -= UpdateLogUI;

    void Resize(int change)
    {
        m_fontSize += change;
        UpdateLogUI();
    }

    string Line(string time, string message, float brightness)
    {
        string timeColour = Hex(Colour.Lerp(TimeStampColorFaded, TimeStampColorBright, brightness));
        string messageColour = Hex(Colour.Lerp(MessageColorFaded, MessageColorBright, brightness));
        return $"[{timeColour}]{time}:[-] [{messageColour}]{LongWords.MakeBreakable(message)}[-]\n";
    }

    /// <summary>
    /// Two hex digits a channel, fractions cut off: (.75, .75, .95) gives BFBFF2. Channels are
    /// expected within 0 to 1.
    /// </summary>
    static string Hex(Colour colour) => $"{(byte)(colour.R * 255):X2}{(byte)(colour.G * 255):X2}{(byte)(colour.B * 255):X2}";
}
