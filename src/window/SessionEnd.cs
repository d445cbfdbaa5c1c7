using System.Runtime.InteropServices;

namespace Farlane.Window;

/// <summary>
/// Hears that the player logs off or shuts down. Other systems send a signal then. Windows tells it to windows alone, and ends the process
/// once they have answered: so one on a thread of its own keeps it waiting until the game has ended by itself.
/// </summary>
public static unsafe class SessionEnd
{
    const uint Ending = 0x16;
    const int Procedure = -4, SizeOfMessage = 48;

    static Action s_tell = () => { };

    /// <param name="tell">Called on another thread. The process has to end soon after.</param>
    public static void Listen(Action tell)
    {
        if (!OperatingSystem.IsWindows())
            return;
        s_tell = tell;
        new Thread(Listen) { IsBackground = true }.Start();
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
        s_tell();
        Thread.Sleep(Timeout.Infinite);
        return 0;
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
