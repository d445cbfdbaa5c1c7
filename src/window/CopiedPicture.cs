using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>A picture on the clipboard with a text beside it. SDL asks for either when a program pastes.</summary>
static unsafe class CopiedPicture
{
    const string Png = "image/png";

    static readonly string[] s_types = [Png, "text/plain;charset=utf-8", "text/plain", "UTF8_STRING"];

    static byte[] s_picture = [];
    static byte[] s_text = [];

    public static void Offer(byte[] picture, string text)
    {
        s_picture = Pinned(picture);
        s_text = Pinned(Encoding.UTF8.GetBytes(text));
        SDL_SetClipboardData(&Provide, null, 0, s_types);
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
        byte[] wanted = Marshal.PtrToStringUTF8((nint)type) == Png ? s_picture : s_text;
        *size = (nuint)wanted.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(wanted, 0);
    }
}
