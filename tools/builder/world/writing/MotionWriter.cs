using System.Xml.Linq;
using Farlane.World;

namespace Farlane.Builder;

/// <summary>Records how the parts of a model are pulled about as clips, and makes the state machine that plays them.</summary>
static class MotionWriter
{
    const int KeysPerSecond = 30;

    /// <param name="Name">Of its state and of the trigger that leads there.</param>
    /// <param name="Then">The state that follows when it is over; null stays.</param>
    public sealed record Motion(string Name, float Seconds, bool Loops, (string Part, Func<float, Pull> At)[] Parts, string? Then = null);

    /// <summary>The first motion is the one it begins with.</summary>
    public static XElement Animator(Output to, string folder, params Motion[] motions)
    {
        foreach (Motion motion in motions)
            ClipWriter.Write(to, $"{folder}/{motion.Name}", motion.Seconds, motion.Loops, [.. motion.Parts.Select(part => Record(part.Part, part.At, motion.Seconds))], []);
        return new XElement("Animator",
            new XElement("states", motions.Select(motion => Xml.Of("state", ("name", motion.Name), ("clip", $"{folder}/{motion.Name}")))),
            new XElement("changes",
                motions.Select(motion => Xml.Of("change", ("to", motion.Name), ("when", motion.Name))),
                motions.Where(motion => motion.Then is not null).Select(motion => Xml.Of("change", ("from", motion.Name), ("to", motion.Then), ("after", 1)))));
    }

    static ClipWriter.Track Record(string part, Func<float, Pull> at, float seconds)
    {
        int steps = (int)MathF.Ceiling(seconds * KeysPerSecond);
        Pull[] keys = [.. Enumerable.Range(0, steps + 1).Select(step => at(seconds * step / steps))];
        return new(part, [.. keys.Select(key => key.Turn)], [.. keys.Select(key => key.Move)], [.. keys.Select(key => key.Size)]);
    }
}
