using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Farlane.Window;

/// <summary>
/// Hears that the player logs off or shuts down. Most systems send a signal then. Windows tells it to windows alone, and ends the process
/// once they have answered: so one on a thread of its own keeps it waiting until the game has ended by itself. A console that is closed there
/// waits for its answer likewise. On Linux the display may go first, and X11 ends the process of whoever still talks to it.
/// </summary>
public static unsafe class SessionEnd
{
    const uint Ending = 0x16;
    const int Procedure = -4, SizeOfMessage = 48;

    static readonly TimeSpan s_longestEnd = TimeSpan.FromSeconds(10);

    static Action s_tell = () => { }, s_endNow = () => { };
    static int s_mainThread;

    /// <summary>Kept, since its handler goes with it. Never disposed of: Windows would wait for the handler, which does not return.</summary>
    static PosixSignalRegistration? s_closedConsole;

    /// <param name="tell">Called on another thread. The process has to end soon after.</param>
    /// <param name="endNow">Called on this thread in the middle of a call to the window, behind which nothing runs any more.</param>
    public static void Listen(Action tell, Action endNow)
    {
        (s_tell, s_endNow, s_mainThread) = (tell, endNow, Environment.CurrentManagedThreadId);
        if (OperatingSystem.IsWindows())
        {
            new Thread(Listen) { IsBackground = true }.Start();
            s_closedConsole = PosixSignalRegistration.Create(PosixSignal.SIGHUP, _ => TellAndWait());
        }
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out nint library))
            return;
        var setHandler = (delegate* unmanaged<delegate* unmanaged<nint, int>, nint>)NativeLibrary.GetExport(library, "XSetIOErrorHandler");
        setHandler(&LoseDisplay);
    }

    /// <summary>From now on a lost display just ends the process.</summary>
    public static void Forget() => s_endNow = () => { };

    /// <summary>X11 ends the process once this returns.</summary>
    [UnmanagedCallersOnly]
    static int LoseDisplay(nint display)
    {
        // A process that hung here would keep the player's next game off the profile.
        using var patience = new Timer(_ => Process.GetCurrentProcess().Kill(), null, s_longestEnd, Timeout.InfiniteTimeSpan);
        // Graphics drivers have threads of their own, which must not touch the game.
        if (Environment.CurrentManagedThreadId == s_mainThread)
            s_endNow();
        return 0;
    }

    static void Listen()
    {
        nint window = CreateWindowExW(0, "STATIC", GameWindow.Title, 0, 0, 0, 0, 0, 0, 0, 0, 0);
        SetWindowLongPtrW(window, Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Answer);
        byte* message = stackalloc byte[SizeOfMessage];
        while (GetMessageW(message, 0, 0, 0) > 0)
        {
        }
    }

    /// <param name="isCertain">0 when another program has kept the session from ending.</param>
    [UnmanagedCallersOnly]
    static nint Answer(nint window, uint message, nint isCertain, nint details)
    {
        if (message != Ending || isCertain == 0)
            return DefWindowProcW(window, message, isCertain, details);
        TellAndWait();
        return 0;
    }

    static void TellAndWait()
    {
        s_tell();
        Thread.Sleep(Timeout.Infinite);
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern nint CreateWindowExW(
        uint kind, string type, string title, uint style, int x, int y, int width, int height, nint parent, nint menu, nint program, nint data);

    [DllImport("user32")]
    static extern nint SetWindowLongPtrW(nint window, int what, nint value);

    [DllImport("user32")]
    static extern int GetMessageW(byte* message, nint window, uint first, uint last);

    [DllImport("user32")]
    static extern nint DefWindowProcW(nint window, uint message, nint first, nint second);
}
