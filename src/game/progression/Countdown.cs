namespace Farlane.Game;

/// <summary>Time left, as 07:42:10.</summary>
public static class Countdown
{
    public const int LongestText = 16;

    public static string Format(double seconds) => Format(seconds, stackalloc char[LongestText]).ToString();

    /// <summary>The same without allocating, for the HUD.</summary>
    public static ReadOnlySpan<char> Format(double seconds, Span<char> room)
    {
        int whole = (int)Math.Clamp(seconds, 0, int.MaxValue);
        (whole / 3600).TryFormat(room, out int hourDigits, "D2");
        TimeSpan.FromSeconds(whole % 3600).TryFormat(room[hourDigits..], out int rest, @"\:mm\:ss");
        return room[..(hourDigits + rest)];
    }
}
