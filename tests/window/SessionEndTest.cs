using System.Runtime.InteropServices;
using Farlane.Window;

namespace Farlane.Tests;

public class SessionEndTest
{
    /// <summary>Whoever logs off may lose his display before his programs are told. X11 ends them when this handler returns.</summary>
    [Fact]
    public unsafe void A_lost_display_lets_the_game_save()
    {
        if (!NativeLibrary.TryLoad("libX11.so.6", out nint library))
            return;
        bool hasEnded = false;
        SessionEnd.Listen(tell: () => { }, endNow: () => hasEnded = true);
        var replaceHandler = (delegate* unmanaged<nint, delegate* unmanaged<nint, int>>)NativeLibrary.GetExport(library, "XSetIOErrorHandler");
        replaceHandler(0)(0);
        Assert.True(hasEnded);
    }
}
