namespace Farlane.Services;

/// <summary>What the platform shows above the whole game: sheets, prompts and adverts. Main thread only.</summary>
public sealed class PlatformWindows(LocalBridge bridge)
{
    /// <summary>Above every canvas of the game.</summary>
    const int LowestOrder = 2000;
    const double ToastSeconds = 3, NoticeSeconds = 5;

    readonly List<PlatformWindow> m_open = [];
    SceneObject? m_toast;
    SceneObject? m_notice;

    /// <summary>Shows a template of prefabs/platform/windows above the others.</summary>
    /// <param name="leavingButton">What the back key presses.</param>
    public PlatformWindow Open(string template, string leavingButton)
    {
        SceneObject root = Assets.Load<SceneObject>($"platform/windows/{template}").Copy();
        root.Need<Canvas>().Order = m_open is [.., var top] ? top.Root.Need<Canvas>().Order + 1 : LowestOrder;
        var window = new PlatformWindow(root, leavingButton, closed => m_open.Remove(closed));
        m_open.Add(window);
        return window;
    }

    /// <summary>A line that goes by itself, where it hides the least. A new one takes the place of the last.</summary>
    public void Toast(string text, Sprite picture)
    {
        m_toast = ShowBriefly("toast", ToastSeconds, inPlaceOf: m_toast);
        m_toast.Need<Text>(Reach.Children).Content = text;
        m_toast.Find("Pill/Picture")!.Need<Image>().Sprite = picture;
        KeepFree(m_toast, null);
    }

    /// <summary>Likewise a card at the head of the screen, as a device shows a notification.</summary>
    public void Notice(string title, string text)
    {
        m_notice = ShowBriefly("notice", NoticeSeconds, inPlaceOf: m_notice);
        new PlatformWindow(m_notice, leavingButton: "", onClosed: _ => { }).Write("Title", title).Write("Text", text);
    }

    /// <summary>Comes before the game's steps, which then no longer see the back key.</summary>
    internal void Step()
    {
        if (m_open is not [.., var top] || !Input.IsReleased(Key.Escape))
            return;
        Input.Use(Key.Escape);
        top.Leave();
    }

    /// <summary>Pages come and go below it.</summary>
    void KeepFree(SceneObject toast, Vector2? place)
    {
        const double SecondsBetweenLooks = .2;
        if (!toast.Exists)
            return;
        place = FreePlace.Take((RectTransform)toast.Find("Pill")!.Transform, place);
        bridge.After(SecondsBetweenLooks, () => KeepFree(toast, place));
    }

    SceneObject ShowBriefly(string template, double seconds, SceneObject? inPlaceOf)
    {
        Remove(inPlaceOf);
        SceneObject shown = Assets.Load<SceneObject>($"platform/windows/{template}").Copy();
        bridge.After(seconds, () => Remove(shown));
        return shown;

        static void Remove(SceneObject? old)
        {
            if (old.Exists)
                old.Destroy();
        }
    }
}
