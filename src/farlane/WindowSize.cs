namespace Farlane;

/// <summary>A size in pixels, as command lines write it: 540x960.</summary>
public readonly record struct WindowSize(int Width, int Height)
{
    public static WindowSize Parse(string text)
        => text.Split('x') is [var across, var up] && int.TryParse(across, out int width) && int.TryParse(up, out int height) && width > 0 && height > 0
            ? new(width, height)
            : throw new FormatException($"\"{text}\" is no size like 540x960.");
}
