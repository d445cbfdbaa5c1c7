namespace Farlane.Playtest;

/// <summary>One line of a script, as words.</summary>
sealed record Line(string File, int Number, string[] Words)
{
    public override string ToString() => $"{File}({Number}): {string.Join(' ', Words)}";
}
