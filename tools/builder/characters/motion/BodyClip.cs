using System.Numerics;

namespace Farlane.Characters;

/// <summary>What all clips of riders and runners tell in their first line: "clip run .42 loop speed 10".</summary>
public abstract class BodyClip(string[] head)
{
    public string Name { get; } = head[1];
    public float Length { get; } = ClipText.Number(head[2]);
    public bool Loops { get; } = head.Contains("loop");

    /// <summary>Metres a second over the ground; makes the wind and holds the feet.</summary>
    protected float Speed { get; } = head.SkipWhile(word => word != "speed").Skip(1).Select(ClipText.Number).FirstOrDefault();

    /// <summary>Feet hang from the hips instead of standing on the ground.</summary>
    protected bool FeetHang { get; } = head.Contains("hang");

    protected static bool IsSideways(string what) => what is "x" or "yaw" or "roll" or "sway";

    /// <summary>The same part on the other side: "armR" for "armL".</summary>
    protected static string Mirrored(string part) => part[^1] switch
    {
        'L' => part[..^1] + 'R',
        'R' => part[..^1] + 'L',
        _ => part,
    };

    /// <summary>Spreads what little is left between last and first frame over the whole loop.</summary>
    protected static void CloseGap(int last, Func<int, Quaternion> get, Action<int, Quaternion> set)
    {
        var gap = Quaternion.Normalize(get(0) * Quaternion.Inverse(get(last)));
        for (int frame = 1; frame <= last; frame++)
            set(frame, Quaternion.Normalize(Quaternion.Slerp(Quaternion.Identity, gap, frame / (float)last) * get(frame)));
    }
}
