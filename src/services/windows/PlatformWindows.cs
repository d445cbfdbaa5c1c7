namespace Farlane.Services;

/// <summary>What the platform shows above the whole game: sheets, prompts and adverts. Main thread only.</summary>
public sealed class PlatformWindows(LocalBridge bridge)
{
    /// <summary>Above every canvas of the game.</summary>
    const int LowestOrder = 2000;
    const double ToastSeconds = 3;

    readonly List<PlatformWindow> m_open = [];
    SceneObject? m_toast;

    public bool CoversScreen => m_open.Count > 0;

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

    /// <summary>A line at the foot of the screen that goes by itself. A new one takes the place of the last.</summary>
    public void Toast(string text, Sprite? picture = null)
    {
        Remove(m_toast);
        SceneObject toast = m_toast = Assets.Load<SceneObject>("platform/windows/toast").Copy();
        toast.Need<Text>(Reach.Children).Content = text;
        Image icon = toast.Find("Pill/Picture")!.Need<Image>();
        icon.Sprite = picture;
        icon.Object.Active = picture is not null;
        bridge.After(ToastSeconds, () => Remove(toast));

        static void Remove(SceneObject? shown)
        {
            if (shown.Exists)
                shown.Destroy();
        }
    }

    /// <summary>Comes before the game's steps, which then no longer see the back key.</summary>
    internal void Step()
    {
        if (m_open is not [.., var top] || !Input.IsReleased(Key.Escape))
            return;
        Input.Use(Key.Escape);
        top.Leave();
    }
}
