namespace Farlane.Engine;

/// <summary>How far one object is from its rest.</summary>
readonly record struct Posture(Quaternion Turn, Vector3 Move, Vector3 Size)
{
    internal static Posture Rest => new(Quaternion.Identity, Vector3.Zero, Vector3.One);

    internal Posture Towards(in Posture other, float share)
        => new(Mix(Turn, other.Turn, share), Vector3.Lerp(Move, other.Move, share), Vector3.Lerp(Size, other.Size, share));

    /// <summary>The short way round. Not at an even pace, which nobody sees between two poses, and far cheaper.</summary>
    internal static Quaternion Mix(Quaternion from, Quaternion to, float share) => Quaternion.Lerp(from, to, share);
}
