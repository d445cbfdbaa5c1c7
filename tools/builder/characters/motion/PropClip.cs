using System.Numerics;

namespace Farlane.Characters;

/// <summary>
/// A clip for stiff parts, by the names of their objects ("self" is the one that plays it). "JetL,JetR.roll 0:0 1:-90" pulls
/// a string of some parts; "event .5 OnHalfWay left" sends a message, with or without an argument. Times go from 0 to 1.
/// </summary>
public sealed class PropClip
{
    const int FramesPerSecond = 60;

    static readonly string[] s_moves = ["x", "y", "z"];
    static readonly string[] s_turns = ["pitch", "yaw", "roll", "spins", "yawspins"];
    static readonly string[] s_sizes = ["size", "squash"];

    readonly Dictionary<(string Part, string What), Curve> m_curves = [];

    public sealed record Event(float Time, string Message, string Argument);

    public required string Name { get; init; }
    public required float Length { get; init; }
    public required bool Loops { get; init; }
    public List<Event> Events { get; } = [];
    public IEnumerable<string> Parts => m_curves.Keys.Select(key => key.Part).Distinct();

    public static List<PropClip> Load(string file)
    {
        var clips = new List<PropClip>();
        ClipText.Read(file, words =>
        {
            if (words[0] == "clip")
                clips.Add(new() { Name = words[1], Length = ClipText.Number(words[2]), Loops = words.Contains("loop") });
            else if (words[0] == "event")
                clips[^1].Events.Add(new(ClipText.Number(words[1]), words[2], string.Join(' ', words[3..])));
            else
                clips[^1].Read(words);
        });
        return clips;
    }

    public Vector3[] Moves(string part) => Keys(part, s_moves, t => new Vector3(At(part, "x", t), At(part, "y", t), At(part, "z", t)));

    public Quaternion[] Turns(string part) => Keys(part, s_turns, t => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(At(part, "yaw", t) + 360 * At(part, "yawspins", t) * t),
        float.DegreesToRadians(At(part, "pitch", t) + 360 * At(part, "spins", t) * t),
        float.DegreesToRadians(At(part, "roll", t))));

    /// <summary>What is squashed keeps its volume.</summary>
    public Vector3[] Sizes(string part) => Keys(part, s_sizes, t =>
    {
        float tall = 1 + At(part, "squash", t), wide = 1 / MathF.Sqrt(tall);
        return new Vector3(wide, tall, wide) * At(part, "size", t, otherwise: 1);
    });

    void Read(string[] words)
    {
        if (words[0].Split('.') is not [var parts, var what] || !s_moves.Concat(s_turns).Concat(s_sizes).Contains(what))
            throw new FormatException($"no string to pull at '{words[0]}'");
        foreach (string part in parts.Split(','))
            m_curves[(part, what)] = Curve.Parse(words[1..], Loops);
    }

    /// <summary>None when the clip pulls none of the strings.</summary>
    T[] Keys<T>(string part, string[] strings, Func<float, T> at)
    {
        if (!strings.Any(what => m_curves.ContainsKey((part, what))))
            return [];
        int frames = Math.Max(2, (int)MathF.Round(Length * FramesPerSecond));
        return [.. Enumerable.Range(0, frames + 1).Select(frame => at((float)frame / frames))];
    }

    float At(string part, string what, float t, float otherwise = 0)
        => m_curves.TryGetValue((part, what), out Curve? curve) ? curve.At(t) : otherwise;
}
