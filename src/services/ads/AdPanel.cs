using static Farlane.Sdks.IEngineAdsListener;

namespace Farlane.Services;

/// <summary>An advert over the whole screen. It counts down and closes by itself; Escape skips it, and Enter too unless it is a video.</summary>
sealed class AdPanel
{
    const double Seconds = 3;
    const double SecondsUntilScriptSkips = .5;
    const double SecondsOfHanging = 120;

    readonly LocalBridge m_bridge;
    readonly PlatformWindow m_window;
    readonly Button m_skip;
    readonly bool m_isVideo;
    readonly Action<Completion> m_ended;
    readonly double m_start;

    public AdPanel(LocalServices services, Advert advert, bool isVideo, Action<Completion> ended)
    {
        m_bridge = services.Bridge;
        m_isVideo = isVideo;
        m_ended = ended;
        m_start = m_bridge.Now;
        m_window = services.Windows.Open("advert", leavingButton: "Skip");
        m_skip = m_window.Part<Button>("Skip");
        m_skip.IsMain = !isVideo;
        m_window.Part<Text>("Promise").Object.Active = isVideo;
        advert.ShowOn(m_window.Root);
    }

    public void Run(bool skipsItself)
    {
        m_skip.OnPress.Add(() => End(Completion.Skipped));
        if (skipsItself)
            m_bridge.After(SecondsUntilScriptSkips, () => End(Completion.Skipped));
        m_bridge.After(Seconds, () => End(Completion.Completed));
        CountDown();
    }

    /// <summary>As a network that has stopped answering: nothing closes it until the platform gives up.</summary>
    public void Hang()
    {
        m_skip.Object.Active = false;
        m_bridge.After(SecondsOfHanging, () => End(Completion.Undetermined));
    }

    void CountDown()
    {
        if (!m_window.Root.Exists)
            return;
        double passed = m_bridge.Now - m_start;
        m_window.Write("Count", $"{Math.Ceiling(Seconds - passed)}");
        m_window.Part<Image>("Progress").Fill = (float)(passed / Seconds);

        // With the focus on Skip, Enter would cost the player the reward.
        if (m_isVideo && Focus.Selected == m_skip.Object)
            Focus.Select(null);
        m_bridge.After(0, CountDown);
    }

    void End(Completion how)
    {
        if (!m_window.Root.Exists)
            return;
        m_window.Close();

        // An Escape that is down now was meant for the advert, and the page below answers to its release.
        Input.Use(Key.Escape);
        m_ended(how);
    }
}
