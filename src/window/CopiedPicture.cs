using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>A picture on the clipboard with a text beside it. SDL asks for either when a program pastes.</summary>
static unsafe class CopiedPicture
{
    const int HeaderOfBmp = 54;

    /// <summary>Paint and the clipboard's history on Windows take no PNG, and SDL offers a single kind of picture there.</summary>
    static readonly string s_kind = OperatingSystem.IsWindows() ? "image/bmp" : "image/png";

    static readonly string[] s_types = [s_kind, "text/plain;charset=utf-8", "text/plain", "UTF8_STRING"];

    static byte[] s_picture = [];
    static byte[] s_text = [];

    public static void Offer(byte[] png, string text)
    {
        s_picture = Pinned(OperatingSystem.IsWindows() ? ToBmp(png) : png);
        s_text = Pinned(Encoding.UTF8.GetBytes(text));
        SDL_SetClipboardData(&Provide, null, 0, s_types);
    }

    /// <summary>Without transparency, which many programs misread in a BMP.</summary>
    static byte[] ToBmp(byte[] png)
    {
        SDL_Surface* picture;
        fixed (byte* start = png)
            picture = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)start, (nuint)png.Length), closeio: true);
        SDL_Surface* opaque = SDL_ConvertSurface(picture, SDL_PixelFormat.SDL_PIXELFORMAT_BGR24);
        byte[] bmp = opaque is null ? [] : new byte[HeaderOfBmp + opaque->pitch * opaque->h];
        fixed (byte* start = bmp)
            SDL_SaveBMP_IO(opaque, SDL_IOFromMem((nint)start, (nuint)bmp.Length), closeio: true);
        SDL_DestroySurface(opaque);
        SDL_DestroySurface(picture);
        return bmp;
    }

    /// <summary>Where another program may read it at any time.</summary>
    static byte[] Pinned(byte[] bytes)
    {
        byte[] pinned = GC.AllocateUninitializedArray<byte>(bytes.Length, pinned: true);
        bytes.CopyTo(pinned, 0);
        return pinned;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Provide(nint userData, byte* type, nuint* size)
    {
        byte[] wanted = Marshal.PtrToStringUTF8((nint)type) == s_kind ? s_picture : s_text;
        *size = (nuint)wanted.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(wanted, 0);
    }
}
