using System.Globalization;

namespace Farlane.Engine;

/// <summary>Colours inside a text: <c>&lt;color=#FF0000&gt;…&lt;/color&gt;</c> and <c>[FF0000]…[-]</c>. What is neither is shown as it stands.</summary>
static class Markup
{
    const string Opening = "<color=#", Closing = "</color>", ShortClosing = "[-]";
    const int LongestColour = 8;

    /// <summary>The length of the mark that the text begins with, or 0. No colour for a mark that ends one.</summary>
    internal static int Read(ReadOnlySpan<char> text, out Colour? colour)
    {
        colour = null;
        if (text[0] == '<')
            return text.StartsWith(Closing) ? Closing.Length : text.StartsWith(Opening) ? ReadColour(text, Opening.Length, '>', ref colour) : 0;
        if (text[0] == '[')
            return text.StartsWith(ShortClosing) ? ShortClosing.Length : ReadColour(text, 1, ']', ref colour);
        return 0;
    }

    static int ReadColour(ReadOnlySpan<char> text, int start, char end, ref Colour? colour)
    {
        int digits = text[start..].IndexOf(end);
        if (digits is not (6 or LongestColour) || !uint.TryParse(text.Slice(start, digits), NumberStyles.AllowHexSpecifier, null, out uint bits))
            return 0;
        if (digits < LongestColour)
            bits = bits << 8 | 255;
        colour = (Colour)(new Vector4(bits >> 24, bits >> 16 & 255, bits >> 8 & 255, bits & 255) / 255);
        return start + digits + 1;
    }
}
