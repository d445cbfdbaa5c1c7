using System.Diagnostics;
using Farlane.Window;

namespace Farlane.Playtest;

/// <summary>The window as a played game has it: events come from the script alone, and only frames that somebody wants are drawn.</summary>
sealed class StagedWindow(IWindow inner) : IWindow, IDisposable
{
    readonly Queue<WindowEvent> m_events = [];

    public int Width => inner.Width;
    public int Height => inner.Height;
    public Area SafeArea => inner.SafeArea;
    public float PixelsPerMillimetre => inner.PixelsPerMillimetre;
    public string Clipboard { get; set; } = "";
    public string Graphics => inner.Graphics;
    public bool HasInstancing => inner.HasInstancing;

    /// <summary>A script gives the same pictures on every machine.</summary>
    public float DrawingSeconds => 0;

    public FrameCost Cost => (inner as GameWindow)?.Cost ?? default;
    public bool HasPictures => inner is GameWindow;

    public string NameOf(Key key) => inner.NameOf(key);

    public void Happen(WindowEvent happening) => m_events.Enqueue(happening);

    public WindowEvent? Next() => m_events.TryDequeue(out WindowEvent? next) ? next : null;

    /// <summary>What the last frame shows. It stays as it is until the next one, so it can be drawn when the frame is over.</summary>
    public DrawList? Drawn { get; private set; }

    public void Draw(DrawList list) => Drawn = list;

    /// <summary>Draws the last frame and waits for the GPU; answers the milliseconds it took.</summary>
    public double Paint()
    {
        if (Drawn is null || inner is not GameWindow window)
            return 0;
        long start = Stopwatch.GetTimestamp();
        window.Draw(Drawn);
        window.Finish();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public void Read(RenderTexture? target, Span<uint> pixels)
    {
        Paint();
        inner.Read(target, pixels);
    }

    public void Resize(WindowSize size)
    {
        if (inner is NoWindow none)
            (none.Width, none.Height) = size;
        (inner as GameWindow)?.Resize(size.Width, size.Height);
        Happen(new WindowEvent.Resized());
    }

    public void Open(Uri address) => Log.Info($"opens {address}");

    public void Copy(byte[] picture, string text) => Clipboard = text;

    public void Dispose() => (inner as IDisposable)?.Dispose();
}
